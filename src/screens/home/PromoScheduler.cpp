/*
 * Keeps the counters for offers in a file, and runs a countdown on the labels of the offers. The
 * scheduler loads its counters when it is first used and saves them after each race that it
 * counts. The timer works apart from it and shares none of its state.
 */
#include "screens/home/PromoScheduler.h"

#include "core/ServerTime.h"
#include "core/StartupState.h"
#include "core/Utils.h"
#include "core/extensions/DateTimeExtensions.h"
#include "core/extensions/EngineUiExtensions.h"
#include "data/DataManager.h"
#include "data/RecordFile.h"

template struct Registered<PromoTimer>;
template struct Registered<PromoButtonBehaviour>;

static std::string CacheFile() { return DataManager::PromoCacheFilePath() + "Promos.qelo"; }

PromoScheduler& PromoScheduler::Instance() {
    static PromoScheduler instance;
    return instance;
}

// One list serves both directions: Load passes keys that read and Save passes keys that write, so
// the names can't drift apart.
void PromoScheduler::ListKeys(RecordKeys file) {
    file.IfPresent("ScheduledPromoOnTop", _scheduledPromoOnTop);
    file.IfPresent("LastScheduledPromoOnTop", LastScheduledPromoOnTop);
    file.IfPresent("LastRaceCheck", _lastRaceCheck);
    file.IfPresent("RegularCounter", _regularCounter);
}

void PromoScheduler::Load() {
    try {
        // Without a record the counters keep their defaults. An error is logged and goes no
        // further, so the scheduler can still be constructed.
        if (JsonNode record = RecordFile::Read(CacheFile())) ListKeys(RecordKeys::Reading(record));
    } catch (const std::exception& error) {
        Utils::LogError("The offers' counters can't be read: " + std::string(error.what()));
    }
}

void PromoScheduler::Save() {
    JsonNode record = JsonNode::Object();
    ListKeys(RecordKeys::Writing(record));
    RecordFile::Write(CacheFile(), record);
}

void PromoScheduler::CheckToShowPromos() {
    // With 59 races nothing happens. The first call at 60 counts, and a second one at 60 returns,
    // since _lastRaceCheck is 60 by then.
    if (DataManager::RaceCount < _firstTimePromoCounter || DataManager::RaceCount == _lastRaceCheck) return;
    _lastRaceCheck = DataManager::RaceCount;
    ++_regularCounter;
    // Written at once, so that the same race isn't counted again after a restart.
    Save();
}

// --- The countdown ---

void PromoTimer::OnCreate() {
    const char* panels[] = {"PopupPromoSaleAllChars", "PopupPromoSaleCoins", "PopupPromoSaleAllCharsNCoins"};
    for (std::size_t i = 0; i < timerTexts.size(); ++i)
        if (auto text = Object().Find("ScrollView/Content/" + std::string(panels[i]) + "/TimerText"))
            timerTexts[i] = text->Get<Label>();
}

void PromoTimer::OnEnable() {
    if (StartupState::Initialized && !started) StartRoutine(CountDown());
}

Routine PromoTimer::CountDown() {
    using qvt::core::extensions::DateTimeExtensions::ToShortTimeString;
    while (true) {
        DateTime now = ServerTime::Now();
        // Once the end has passed, the next one is two hours from now: at 10:00 it becomes 12:00.
        if (endTime < now) endTime = now + TimeSpan::Hours(2);
        for (const Ref<Label>& text : timerTexts)
            EngineUiExtensions::TrySetText(text, ToShortTimeString(endTime - now));
        // Shorter than a second, so the labels follow the clock closely.
        co_await Seconds(0.3);
    }
}
