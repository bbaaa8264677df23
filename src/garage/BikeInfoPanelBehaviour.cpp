/*
 * Shows the facts of one bike and passes on what the player decides about it. Init picks the
 * record by index and LoadInfo hands it to the buttons, the basic info and the upgrade panel. They
 * share that record, so a change in it is there for all of them, but the texts follow only when
 * they are loaded again. Buying, selecting and starting a race are left to the owner's delegates,
 * while videos go through AdService and come back as callbacks.
 */
#include "garage/BikeInfoPanelBehaviour.h"

#include "core/TelemetryManager.h"
#include "core/extensions/EngineUiExtensions.h"
#include "data/BikeData.h"
#include "data/LevelData.h"
#include "data/Localization.h"
#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/resources/Resources.h"
#include "engine/scene/Fields.h"
#include "engine/scene/Template.h"
#include "garage/GarageButtonBehaviour.h"
#include "garage/RequirementRowBehaviour.h"
#include "garage/UpgradePanelBehaviour.h"
#include "rewards/AdService.h"

template struct Registered<BikeAdBehaviour>;
template struct Registered<BikeBasicInfoBehaviour>;
template struct Registered<BikeRequirementsBehaviour>;
template struct Registered<BikeInfoPanelBehaviour>;

using EngineUiExtensions::TrySetActive;

// --- Videos ---

void BikeAdBehaviour::Describe(Fields& fields) {
    fields("_pointerUpHandler", _pointerUpHandler);
    fields("_text", _text);
    fields("_caption", _caption);
}

void BikeAdBehaviour::OnEnable() {
    _pointerUpHandler->Callback = Action<>(this, &BikeAdBehaviour::PressedAd);
}

void BikeAdBehaviour::SetUp(std::shared_ptr<BikeRecord> record) {
    _bikeRecord = std::move(record);
    // The record must not be null here. The video button is for bikes that are still locked and
    // can be had for videos; for others it is switched off.
    TrySetActive(_pointerUpHandler->Object(), _bikeRecord->IsLocked() && _bikeRecord->IsAdBike());
    UpdateText();
}

void BikeAdBehaviour::UpdateText() {
    if (!_bikeRecord) return;
    // With 2 of 5 videos watched the text reads "2 / 5", while the caption gets just the 5 for its
    // gap.
    std::string needed = ToText(_bikeRecord->AdsToWatch);
    _text->SetText(ToText(_bikeRecord->AdsWatched) + " / " + needed);
    EngineUiExtensions::TrySetText(_caption, Fill(Translated("UI:FreeForVideos"), {needed}));
}

void BikeAdBehaviour::PressedAd() {
    // The callback is the one that the panel sets in its OnEnable, so the answer ends in
    // BikeInfoPanelBehaviour::AdWatched.
    if (_bikeRecord) AdService::Instance().WatchBikeAd(_bikeRecord, callback);
}

// --- Name and goals ---

void BikeBasicInfoBehaviour::Describe(Fields& fields) {
    fields("_bikeTitle", _bikeTitle);
    fields("_bikeDescription", _bikeDescription);
    fields("_new", _new);
}

void BikeBasicInfoBehaviour::Init(std::shared_ptr<BikeRecord> record) {
    // Compares the pointers, not the contents. If something within the same record has changed,
    // LoadInfo has to be called directly.
    if (record == _bikeRecord) return;
    _bikeRecord = std::move(record);
    LoadInfo();
}

void BikeBasicInfoBehaviour::LoadInfo() {
    // Without a garage record there is nothing to show, and the texts of the bike before stay as
    // they are.
    if (!_bikeRecord || !_bikeRecord->BikeGarageRecord) return;
    _bikeTitle->SetText(_bikeRecord->BikeGarageRecord->DisplayName);
    _bikeDescription->SetText(Translated(_bikeRecord->BikeGarageRecord->Description));
    TrySetActive(_new, _bikeRecord->IsJustUnlocked());
}

void BikeRequirementsBehaviour::Init(std::shared_ptr<BikeRequirementRecord> reqData) {
    if (reqData == _bikeRequirements) return;
    _bikeRequirements = std::move(reqData);
    Reload();
}

void BikeRequirementsBehaviour::Reload() {
    // Clearing comes before the check for null, so that requirements of null leave an empty list
    // and not the rows of the bike before.
    Clear();
    if (!_bikeRequirements || !_container) return;
    auto pattern = Resources::Load<Template>("Prefabs/UI/Garage/RequirementRow");
    for (const auto& requirement : _bikeRequirements->Requirements)
        pattern->Create(_container.Get()).Get<RequirementRowBehaviour>()->Init(requirement);
}

void BikeRequirementsBehaviour::Clear() {
    // Looked up when first needed and then kept; if it isn't found, the next call tries again.
    if (!_container) _container = Object().Find("ScrollView/Content");
    if (!_container) return;
    std::vector<Ref<SceneObject>> rows;
    // Taking a row from its parent is what lowers ChildCount and ends the loop; the next row then
    // is child 0. The rows are destroyed once the container is empty, so Reload can fill it
    // without old ones in between.
    while (_container->ChildCount() > 0) {
        rows.push_back(_container->Child(0));
        rows.back()->SetParent(nullptr, false);
    }
    for (const auto& row : rows) row->DestroyNow();
}

// --- The panel ---

void BikeInfoPanelBehaviour::Describe(Fields& fields) {
    fields("RacePointer", RacePointer);
    fields("_smallBuyBikeBtn", _smallBuyBikeBtn);
    fields("_largeBuyBikeBtn", _largeBuyBikeBtn);
    fields("_raceBtn", _raceBtn);
    fields("_adRaceBtn", _adRaceBtn);
    fields("_smallBikeAdBehaviour", _smallBikeAdBehaviour);
    fields("_largeBikeAdBehaviour", _largeBikeAdBehaviour);
}

void BikeInfoPanelBehaviour::OnCreate() {
    // Init may come before OnCreate, so whichever is first does the set-up. The button that SetUp
    // finds first serves as the mark that it has run.
    if (!_buyRaceButtonBehaviour) SetUp();
}

void BikeInfoPanelBehaviour::SetUp() {
    _buyRaceButtonBehaviour = Object().Find("BuyRaceButton")->Get<GarageButtonBehaviour>();
    _buyRaceButtonBehaviour->Object().SetActive(true);
    _leftInfoPanel = Object().Find("LeftInfoPanel");
    // Hidden until LoadInfo has a bike to show in it.
    _leftInfoPanel->SetActive(false);
    _upgradePanelBehaviour = Object().Find("UpgradePanel")->Get<UpgradePanelBehaviour>();
    _upgradePanelBehaviour->Object().SetActive(false);
    _smallBuyBikeBtn->Callback = _largeBuyBikeBtn->Callback =
        Action<>(this, &BikeInfoPanelBehaviour::BuyBike);
    _raceBtn->Callback = Action<>(this, &BikeInfoPanelBehaviour::RaceButton);
    _adRaceBtn->Callback = Action<>(this, &BikeInfoPanelBehaviour::AdRaceButton);
}

void BikeInfoPanelBehaviour::Init(int index) {
    if (!_buyRaceButtonBehaviour) SetUp();
    if (!_initialized) {
        // Made once and then reused for whatever bike comes next. It starts inactive, and LoadInfo
        // switches it on.
        _bikeBasicInfoPrefab =
            Resources::Load<Template>("Prefabs/UI/Garage/BikeInfo")->CreateInactive(_leftInfoPanel.Get());
        _bikeBasicInfo = _bikeBasicInfoPrefab->Get<BikeBasicInfoBehaviour>();
        _initialized = true;
    }
    auto bike = BikeLineupManager::data().GetBike(index);
    // The carousel can report the same bike repeatedly, and this saves the redrawing. Whoever has
    // changed the bike on display must call LoadInfo instead.
    if (bike == _bikeRecord) return;
    _bikeRecord = std::move(bike);
    LoadInfo();
}

void BikeInfoPanelBehaviour::LoadInfo() {
    if (!_bikeRecord) return;
    _buyRaceButtonBehaviour->Init(_bikeRecord);
    TrySetActive(_leftInfoPanel, true);
    TrySetActive(_bikeBasicInfoPrefab, true);
    _bikeBasicInfo->Init(_bikeRecord);
    // Init does nothing for a record that it already has, so this call is what brings in a new
    // state of the same bike, such as one just unlocked.
    _bikeBasicInfo->LoadInfo();
    _upgradePanelBehaviour->Set(_bikeRecord);
}

void BikeInfoPanelBehaviour::OnEnable() {
    if (!_initialized) return;
    // The bike may have changed while the panel was off, so it is read again without waiting for
    // another index.
    LoadInfo();
    for (const auto& button : {_smallBikeAdBehaviour, _largeBikeAdBehaviour})
        button->callback = Action<>(this, &BikeInfoPanelBehaviour::AdWatched);
}

// The pointer doesn't come back with the panel; it takes another call of ShowRacePointer.
void BikeInfoPanelBehaviour::OnDisable() { TrySetActive(RacePointer, false); }

void BikeInfoPanelBehaviour::ShowRacePointer() { TrySetActive(RacePointer, true); }

// --- Its buttons ---

void BikeInfoPanelBehaviour::BuyBike() {
    if (!_bikeRecord || !_bikeRecord->IsLocked()) return;
    if (!BuyPanelDelegate) return Log::Info("nobody sells this bike");
    BuyPanelDelegate();
}

void BikeInfoPanelBehaviour::RaceButton() {
    // Both are tested before either is called, so a bike isn't selected for a race that nobody can
    // start.
    if (!SelectPanelDelegate || !LoadLevelDelegate) return Log::Info("nobody starts a race with this bike");
    // The selection has to be made before the level loads, since until then the bike was merely on
    // display.
    SelectPanelDelegate();
    BikeRecord::SetBikesToActive();
    LoadLevelDelegate();
}

// The race begins right after the video. Who came to look at a bike picks its level first.
void BikeInfoPanelBehaviour::AdRaceButton() {
    if (!_bikeRecord) return;
    // With no level selected, no video is asked for and no bike is lent.
    if (!LevelLineupManager::data().SelectedRecord()) return LoadLevelDelegate();
    AdService::Instance().WatchAdForBikeTest(_bikeRecord->ID(),
                                             Action<bool>(this, &BikeInfoPanelBehaviour::OnTried));
}

void BikeInfoPanelBehaviour::OnTried(bool watched) {
    // A video that wasn't watched to its reward lends nothing and starts nothing; the panel stays
    // as it is.
    if (!watched) return;
    if (!LoadLevelDelegate) return Log::Info("nobody starts a race with this bike");
    // Lent before the race is started. This path takes no coins and doesn't call
    // SelectPanelDelegate, unlike RaceButton.
    BikeLineupManager::data().Lend(_bikeRecord);
    TelemetryManager::Event("rewarded_video_try_bike", ToText(_bikeRecord->ID()));
    LoadLevelDelegate();
}

void BikeInfoPanelBehaviour::AdWatched() {
    if (!AdWatchedDelegate) return Log::Info("nobody hears that the video was watched");
    // The owner answers by calling LoadInfo, which brings the new state of the bike back into this
    // panel.
    AdWatchedDelegate();
}
