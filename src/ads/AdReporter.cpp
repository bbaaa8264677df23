/*
 * Fills in a report for each step of an advertisement and hands it to the Java side. Every Tell
 * method ends in ReportAdmobAd, which picks the table and adds the time. TellRequest and
 * TellShowCalled also change the slot: they leave the time of the call there for the next one to
 * measure from.
 */
#include "ads/AdReporter.h"

#include "engine/Device.h"
#include "engine/base/DateTime.h"
#include "native/JavaClass.h"

static long long Now() { return DateTime::UtcNow().ToUnix(); }
// A time of 0 means never and gives 0, not the whole span since 1970. With 1000 stored and the
// clock at 1030 it gives 30.
static long long Since(long long time) { return time > 0 ? Now() - time : 0; }

void AdReporter::Tell(const AdSlot& slot, AdAction action) const { ReportAdmobAd({slot.scene, action}); }

void AdReporter::TellRequest(AdSlot& slot) const {
    ReportAdmobAd(
        {.scene = slot.scene, .action = AdAction::RequestCalled, .seconds = Since(slot.lastCallRequestTime)});
    // Stamped after the report, which still needs the time of the call before; the other way round
    // it would tell 0 seconds.
    slot.lastCallRequestTime = Now();
}

void AdReporter::TellLoaded(const AdSlot& slot) const {
    ReportAdmobAd({.scene = slot.scene,
                   .action = AdAction::Loaded,
                   .adapterName = slot.AdapterName(),
                   .seconds = Since(slot.requestTime)});
}

void AdReporter::TellLoadFailed(const AdSlot& slot) const {
    // Only the newer implementation names the adapter of a failed load, and never for rewarded
    // videos.
    bool isNamed = _isNewer && slot.kind != AdKind::Rewarded;
    bool isOnline = Device::Network() != Reachability::None;
    ReportAdmobAd({.scene = slot.scene,
                   .action = AdAction::LoadFailed,
                   .adapterName = isNamed ? slot.AdapterName() : "",
                   .failure = isOnline ? AdReport::NotFilled : AdReport::NoNetwork,
                   .seconds = Since(slot.requestTime)});
}

void AdReporter::TellShowCalled(AdSlot& slot) const {
    ReportAdmobAd({.scene = slot.scene,
                   .action = AdAction::ShowCalled,
                   .seconds = Since(slot.lastCallShowTime),
                   .values = slot.values});
    slot.lastCallShowTime = Now();
}

void AdReporter::TellNothingToShow(const AdSlot& slot, bool isLoading) const {
    // Put into reserve2 here as well, because ReportAdmobAd copies the failure there for the newer
    // implementation only.
    int failure = isLoading ? AdReport::WhileLoading : AdReport::NotLoading;
    ReportAdmobAd({.scene = slot.scene,
                   .action = AdAction::NothingToShow,
                   .failure = failure,
                   .reserve2 = failure,
                   .values = slot.values});
}

void AdReporter::TellShown(const AdSlot& slot, AdAction action) const {
    ReportAdmobAd(
        {.scene = slot.scene, .action = action, .adapterName = slot.AdapterName(), .values = slot.values});
}

void AdReporter::ReportAdmobAd(AdReport report) const {
    const JavaClass* utils = LoadJavaClassHelper::getReportUtilsClass();
    if (!utils) return;
    // The report came by value, so this changes a copy. A step without a failure gets 0 here.
    if (_isNewer) report.reserve2 = report.failure;
    // The name is held by reference: one that is set later counts from the next report on, and its
    // owner must outlive the reporter.
    std::string table = _tableName.empty() ? LoadJavaClassHelper::AndroidReportTableName : _tableName;
    utils->CallStatic("reportData", {table, report.Text(Now())});
}
