/*
 * Fills two kinds of panel: one shows a level's difficulty and coins, the other the goals that a
 * bike still asks for. The bike panel makes a row from a template for each requirement and then
 * chooses between the list, the unlocked sign and nothing. Level panel and rows look up their
 * children on first use, so their setters also work before OnCreate.
 */
#include "screens/home/LevelInfoPanels.h"

#include "core/extensions/EngineUiExtensions.h"
#include "data/BikeData.h"
#include "data/BikeRequirements.h"
#include "data/Localization.h"
#include "engine/base/Text.h"
#include "engine/resources/Resources.h"
#include "engine/scene/Template.h"

using namespace EngineUiExtensions;

template struct Registered<LevelInfoPanelBehaviour>;
template struct Registered<LevelsBikeInfoPanelBehaviour>;
template struct Registered<LevelsBikeRequirementRowBehaviour>;

// --- A level ---

void LevelInfoPanelBehaviour::FindParts() {
    // Besides saving the search, this protects _defaultPosition: read again after SetDifficulty
    // has raised the coins, it would take the raised place as the default, and the next rise would
    // add another 10.
    if (_difficultyText && _coinText) return;
    _difficultyPanel = Object().Find("DifficultyPanel");
    _coinPanel = Object().Find("CoinPanel");
    _difficultyText = _difficultyPanel->Find("Text")->Get<Label>();
    _coinText = _coinPanel->Find("Text")->Get<Label>();
    _defaultPosition = _coinPanel->LocalPosition();
    _regularPosition = {_defaultPosition.x, _defaultPosition.y + 10, 0};
}

void LevelInfoPanelBehaviour::SetDifficulty(RaceDifficultyLevel difficulty) {
    FindParts();
    bool isHard = difficulty == RaceDifficultyLevel::Hard || difficulty == RaceDifficultyLevel::Extreme;
    bool isUsual = difficulty == RaceDifficultyLevel::Easy || difficulty == RaceDifficultyLevel::Medium;
    // Easy and Medium show no text, so the coins move up by 10: from a y of 20 to 30. Hard and
    // Extreme put them back to where the template had them.
    _coinPanel->SetLocalPosition(isUsual ? _regularPosition : _defaultPosition);
    // Hard and Extreme share one text and the red tint; they can't be told apart here.
    _difficultyText->SetText(isHard ? Translated("UI:Extreme") : "");
    _difficultyText->Tint = isHard                                      ? Color{1, 0, 0, 1}
                            : difficulty == RaceDifficultyLevel::Medium ? Color{1, 1, 0, 1}
                                                                        : Color{0, 1, 0, 1};
}

void LevelInfoPanelBehaviour::SetCoint(int coins) {
    FindParts();
    _coinText->SetText(ToText(coins));
}

// --- A bike ---

void LevelsBikeInfoPanelBehaviour::OnCreate() {
    _requirements = Object().Find("RequirementsPanel");
    _unlocked = Object().Find("UnlockedPanel");
    _container = _requirements->Find("ScrollView/Content");
    HideAll();
}

void LevelsBikeInfoPanelBehaviour::HideAll() {
    TrySetActive(_requirements, false);
    TrySetActive(_unlocked, false);
}

void LevelsBikeInfoPanelBehaviour::ShowRequirements() {
    TrySetActive(_requirements, true);
    TrySetActive(_unlocked, false);
}

void LevelsBikeInfoPanelBehaviour::ShowUnlocked() {
    TrySetActive(_requirements, false);
    TrySetActive(_unlocked, true);
}

void LevelsBikeInfoPanelBehaviour::Init(std::shared_ptr<BikeRecord> reqData) {
    // The same record again changes nothing here; Reload is the way to rebuild its rows. A null
    // after a real record does pass, and Reload then hides both panels.
    if (reqData == _bikeRecord) return;
    _initialized = true;
    _bikeRecord = std::move(reqData);
    Reload();
}

void LevelsBikeInfoPanelBehaviour::Reload() {
    // Clear and Load use _container, which OnCreate finds, so a record may be given only after
    // that. The old rows go before the new ones are made; otherwise both bikes' goals would stand
    // in one list.
    if (!_bikeRecord) return HideAll();
    Clear();
    Load();
    Show();
}

void LevelsBikeInfoPanelBehaviour::Clear() {
    for (const auto& row : _container->GetAllInChildren<LevelsBikeRequirementRowBehaviour>(true))
        row->Object().DestroyNow();
}

void LevelsBikeInfoPanelBehaviour::Load() {
    auto record = BikeRequirementService::Instance().GetRecord(_bikeRecord->ID());
    auto row = Resources::Load<Template>("Prefabs/UI/Levels/LevelsBikeRequirements");
    // Without requirements or without the template the list stays empty. Show still runs
    // afterwards and decides what is seen.
    if (!record || !row) return;
    for (const auto& requirement : record->Requirements) {
        SceneObject& made = row->Create(_container.Get());
        made.SetLocalScale(vec3(1));
        made.SetLocalPosition(vec3(0));
        made.Get<LevelsBikeRequirementRowBehaviour>()->Init(requirement);
    }
}

// Asking whether it is locked opens a bike whose goals are all reached.
void LevelsBikeInfoPanelBehaviour::Show() {
    // OnEnable can call this before a bike has been given; the panels then stay as they are.
    if (!_initialized || !_bikeRecord) return;
    auto record = BikeRequirementService::Instance().GetRecord(_bikeRecord->ID());
    if (!_bikeRecord->IsLocked()) return ShowUnlocked();
    if (record && record->HasRequirements()) return ShowRequirements();
    // Locked, but with no goals to list: neither panel would tell the truth, so both are hidden.
    HideAll();
}

void LevelsBikeRequirementRowBehaviour::FindParts() {
    // The flag is set and its old value tested in one step, so the search and the reset of the
    // toggle happen once, whether Init or OnCreate comes first.
    if (std::exchange(_awakeDone, true)) return;
    Ref<SceneObject> toggle = Object().Find("RequirementToggle");
    _toggle = toggle->Get<Toggle>();
    _toggle->SetIsOn(false);
    _label = toggle->Find("Label")->Get<Label>();
}

void LevelsBikeRequirementRowBehaviour::Init(std::shared_ptr<BikeRequirementInfo> req) {
    FindParts();
    if (req != _requirement) {
        _initialized = true;
        _requirement = std::move(req);
    }
    // Also runs for the requirement it already has, since its progress may have changed meanwhile.
    SetUp();
}

void LevelsBikeRequirementRowBehaviour::SetUp() {
    if (!_initialized || !_requirement) return;
    _label->SetText(_requirement->GetStatusInfo());
    _toggle->SetIsOn(_requirement->IsDone());
}
