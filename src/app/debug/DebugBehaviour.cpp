/*
 * Holds the developers' tools that lie over the game: two panels that share one open state,
 * buttons that change what the player owns, a console, and small components that follow the debug
 * state. Buttons are bound in OnCreate, and a click goes straight to the manager that owns the
 * data. The console panel shows only while RaceState::developmentMode and the DevConsoleEnabled
 * setting are both on, which is checked again in each frame.
 */
#include "app/debug/DebugBehaviour.h"

#include <algorithm>

#include "core/Utils.h"
#include "core/extensions/EngineUiExtensions.h"
#include "data/BikeData.h"
#include "data/BikePartData.h"
#include "data/DataManager.h"
#include "data/GameSettings.h"
#include "data/LevelData.h"
#include "engine/Device.h"
#include "engine/base/Log.h"
#include "engine/base/Random.h"
#include "engine/base/Text.h"
#include "engine/input/Input.h"
#include "engine/scene/Fields.h"
#include "online/MultiplayerManager.h"
#include "race/GameManager.h"
#include "rewards/wheel/SpinManager.h"
#include "ui/TutorialService.h"
#include "ui/UIManager.h"

using EngineUiExtensions::TrySetActive;

template struct Registered<DebugBehaviour>;
template struct Registered<DebugOtherPanelBehaviour>;
template struct Registered<DevelopmentBehaviour>;
template struct Registered<DevToggleBehaviour>;
template struct Registered<ShowOnlyInDebugMode>;

// --- The two panels ---

void DebugBehaviour::OnCreate() {
    fpsDisplayAlsoButton = Object().Find("FPS2")->Get<UIButtonSimpleDelegate>();
    otherDisplayAlsoButton = Object().Find("other")->Get<UIButtonSimpleDelegate>();
    fpsDisplayAlsoButton->buttonDelegate = Action<>(this, &DebugBehaviour::OnClick);
    otherDisplayAlsoButton->buttonDelegate = Action<>(this, &DebugBehaviour::OnClickOther);
    panelOtherDebug = Object().Find("OtherPanelDebug");
    panelLevelsDebug = Object().Find("PanelLevelsDebug");
    TrySetActive(panelOtherDebug, false);
    TrySetActive(panelLevelsDebug, false);
    instance = this;
}

// One flag serves both panels, so the key of the other panel closes and doesn't switch. F1 opens
// the levels, F2 then hides both, and a second F2 opens the other panel.
void DebugBehaviour::Toggle(Ref<SceneObject> panel, Ref<SceneObject> other) {
    StuffBeingDebugged = !StuffBeingDebugged;
    TrySetActive(other, false);
    TrySetActive(panel, StuffBeingDebugged);
}

void DebugBehaviour::OnFrame() {
    if (Input::WasPressed(Key::F1)) OnClick();
    if (Input::WasPressed(Key::F2)) OnClickOther();
}

void DebugBehaviour::OnClick() { Toggle(panelLevelsDebug, panelOtherDebug); }
void DebugBehaviour::OnClickOther() { Toggle(panelOtherDebug, panelLevelsDebug); }

void DebugBehaviour::Minimize() {
    // OnClick will do for either panel: with the flag set it clears the flag and hides both. With
    // nothing open the call must be skipped, or it would open the levels panel.
    if (StuffBeingDebugged && instance) instance->OnClick();
}

// --- What the player has ---

void DebugOtherPanelBehaviour::Describe(Fields& fields) {
    fields("_achievements", _achievements);
    fields("_tutorial", _tutorial);
    fields("_resetSpins", _resetSpins);
    fields("_bikePartAdd", _bikePartAdd);
    fields("_bikePartRemove", _bikePartRemove);
    fields("_bikePartRandomAdd", _bikePartRandomAdd);
    fields("_bikePartClearAll", _bikePartClearAll);
    fields("_bikePartInput", _bikePartInput);
}

void DebugOtherPanelBehaviour::OnCreate() {
    // The act may be a lambda or a method of this class, hence the auto. A button that the scene
    // leaves unset is passed over.
    auto bind = [this](const Ref<Button>& button, auto act) {
        if (button) button->Clicked.Add({this, act});
    };
    bind(_tutorial, [] { TutorialService::ForceFinish(); });
    bind(_resetSpins, [] { SpinManager::Instance().Reset(); });
    bind(_bikePartAdd, &DebugOtherPanelBehaviour::AddPart);
    bind(_bikePartRemove, &DebugOtherPanelBehaviour::RemovePart);
    bind(_bikePartRandomAdd, &DebugOtherPanelBehaviour::AddRandomPart);
    bind(_bikePartClearAll, [] { BikePartManager::data().ClearCache(); });
}

// Dots count as commas, so 2.1.5 and 2,1,5 both give {2, 1, 5}. A field that isn't a number, or
// more or fewer than three fields, gives nothing.
static std::optional<std::vector<int>> ReadPart(const std::string& text) {
    std::vector<int> numbers;
    for (const std::string& field : Split(ReplaceAll(text, ".", ","), ",")) {
        auto number = ParseInt(field);
        if (!number) return {};
        numbers.push_back(*number);
    }
    return numbers.size() == 3 ? std::optional(numbers) : std::nullopt;
}

// The common part of adding and removing: it reads and checks the input, lets change do the work,
// and picks the message by its result. Input that fails a check is logged and changes nothing.
void DebugOtherPanelBehaviour::ChangePart(Change change, const char* done, const char* failed) const {
    auto part = ReadPart(_bikePartInput->Text());
    if (!part) return Log::Error("a part is written TYPE,BIKE,COUNT");
    const auto& numbers = *part;
    // Has to come before the check of the count, which 0,0,0 would fail as well. So 0,0,0 is
    // reported as no such part, and 1,2,0 as a wrong count.
    if (std::ranges::all_of(numbers, [](int number) { return number == 0; }))
        return Log::Error("there is no such part");
    if (numbers[2] == 0) return Log::Error("the count can't be 0");
    if (change(numbers[0], numbers[1], numbers[2])) {
        Log::Info(done);
    } else {
        Log::Error(failed);
    }
}

void DebugOtherPanelBehaviour::AddPart() {
    ChangePart(
        [](int type, int bike, int count) { return BikePartManager::data().AddPart(type, bike, count); },
        "the part is added", "there is no such part");
}
void DebugOtherPanelBehaviour::RemovePart() {
    ChangePart(
        [](int type, int bike, int count) { return BikePartManager::data().RemovePart(type, bike, count); },
        "the part is removed", "the player has no such part");
}

void DebugOtherPanelBehaviour::AddRandomPart() {
    auto type = static_cast<BikeUpgradeType>(Random::Range(0, 4));
    // Bike 0 means a generic part, and bike n means entry n - 1 of the lineup. That is why the
    // range is one longer than the lineup and the lookup below takes one off: bike 3 is named by
    // GetBike(2).
    int bike = Random::Range(0, BikeLineupManager::LengthOfBikes() + 1);
    if (!BikePartManager::data().AddPart(static_cast<int>(type), bike, 1))
        return Log::Error("the part can't be added");
    std::string name =
        bike == 0 ? "Generic" : BikeLineupManager::data().GetBike(bike - 1)->BikeGarageRecord->DisplayName;
    Log::Info("added a part: " + std::string(Utils::GetEnumElementName(type)) + ", " + name);
}

// --- The console ---

void DevelopmentBehaviour::Describe(Fields& fields) {
    fields("ObjectPanel", ObjectPanel);
    fields("ButtonObject", ButtonObject);
    fields("AddCoins", AddCoins);
    fields("RemoveCoins", RemoveCoins);
    fields("AddCups", AddCups);
    fields("RemoveCups", RemoveCups);
    fields("AddStars", AddStars);
    fields("RemoveStars", RemoveStars);
    fields("UnlockLevels", UnlockLevels);
    fields("UnlockBikes", UnlockBikes);
    fields("ResetAll", ResetAll);
    fields("ShowInfo", ShowInfo);
}

void DevelopmentBehaviour::OnCreate() {
    // None of these acts needs the object, so plain function pointers are enough; this is passed
    // only along with them.
    auto bind = [this](const Ref<Button>& button, void (*act)()) {
        if (button) button->Clicked.Add({this, act});
    };
    bind(AddCoins, [] { DataManager::SetCoins(DataManager::Coins() + 10000); });
    // Stops at 0: with 4000 coins the difference is -6000, and the player is left with 0. Cups and
    // stars are held the same way below.
    bind(RemoveCoins, [] { DataManager::SetCoins(std::max(DataManager::Coins() - 10000, 0)); });
    bind(AddCups, [] { MultiplayerManager::SetCups(MultiplayerManager::Cups() + 50); });
    bind(RemoveCups, [] { MultiplayerManager::SetCups(std::max(MultiplayerManager::Cups() - 50, 0)); });
    bind(AddStars, [] { DataManager::SetStars(DataManager::Stars() + 50); });
    bind(RemoveStars, [] { DataManager::SetStars(std::max(DataManager::Stars() - 50, 0)); });
    bind(UnlockLevels, [] { LevelLineupManager::data().UnlockAll(); });
    bind(UnlockBikes, [] { BikeLineupManager::data().UnlockAll(); });
    bind(ResetAll, [] {
        // The data goes first, so that the interface is set up again from what has already been
        // reset.
        DataManager::ResetAllPlayerInfo();
        UIManager::Reinit();
    });
    // StatsMan reads this flag in each frame, so its panel appears or goes without being told.
    bind(ShowInfo, [] { RaceState::developmentStatsMode = !RaceState::developmentStatsMode; });
}

void DevelopmentBehaviour::OnStart() {
    // The button depends on the setting alone and is set once. The panel also follows
    // developmentMode, and the direct call of OnFrame puts it right without waiting for the first
    // frame.
    TrySetActive(ButtonObject, GameSettings::Instance().DevConsoleEnabled);
    OnFrame();
}

void DevelopmentBehaviour::OnFrame() {
    TrySetActive(ObjectPanel, RaceState::developmentMode && GameSettings::Instance().DevConsoleEnabled);
}

void DevToggleBehaviour::OnFrame() {
    // The flag leads and the toggle follows: a toggle that differs is set back to the flag.
    // Comparing first avoids setting it again in every frame.
    if (toggle && toggle->IsOn() != RaceState::developmentMode) toggle->SetIsOn(RaceState::developmentMode);
}

void ShowOnlyInDebugMode::Describe(Fields& fields) { fields("Restriction", Restriction); }

void ShowOnlyInDebugMode::OnEnable() {
    // The restriction that this build breaks. A development build hides objects marked
    // OnlyIfNotDebug, another build those marked OnlyIfDebug, and Whatevs matches neither. As the
    // check runs on enabling, an object that is switched on again is hidden again.
    auto wrong = Device::IsDevelopmentBuild ? DebugModeRestrictionType::OnlyIfNotDebug
                                            : DebugModeRestrictionType::OnlyIfDebug;
    if (Restriction == wrong) Object().SetActive(false);
}
