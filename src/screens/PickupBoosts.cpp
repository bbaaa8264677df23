/*
 * Shows the boosts a player owns as toggles with a count, and fades them out in the race. The
 * panel collects its toggles, fills them from PlayerState::Boosts and then hides them. A toggle's
 * fade is asked for with FadeOut, which merely sets a flag; OnFrame starts the tweens once time is
 * running.
 */
#include "screens/PickupBoosts.h"

#include "core/StartupState.h"
#include "core/extensions/EngineUiExtensions.h"
#include "data/PlayerState.h"
#include "engine/animation/Tween.h"
#include "engine/base/Text.h"
#include "engine/base/Time.h"
#include "engine/scene/Fields.h"

using EngineUiExtensions::TrySetActive;

template struct Registered<BoostToggleBehaviour>;
template struct Registered<GameBoostToggleBehaviour>;
template struct Registered<GameBoostPanelBehaviour>;

// A count of 3 reads "x3". Templates without the label are passed over.
static void ShowCount(const Ref<Label>& text, int value) {
    if (text) text->SetText("x" + ToText(value));
}

void BoostToggleBehaviour::Describe(Fields& fields) { fields("key", key); }

void BoostToggleBehaviour::OnCreate() {
    countText = Object().Find<Label>("Text");
    toggle = Get<Toggle>();
    cid = Get<UIClickIndexDelegate>();
}

void BoostToggleBehaviour::SetCount(int value) { ShowCount(countText, value); }

// --- In the race ---

constexpr vec2 MinusPlace{52.38f, -46.35011f};
// The minus thus travels 17.62 in x and about 30.35 in y.
constexpr vec2 MinusGoal{70, -16};

void GameBoostToggleBehaviour::Describe(Fields& fields) { fields("key", key); }

// Runs from OnCreate and from the panel, whichever comes first. The toggle marks that it is done;
// without that check the pictures would be added a second time.
void GameBoostToggleBehaviour::Init() {
    if (toggle) return;
    auto child = [&]<class T>(const char* name, Ref<T>& part) { part = Object().Find<T>(name); };
    child("MinusOne", minusText);
    child("Text", countText);
    // Adds an entry for each name, even if the child is missing, which is why SetAlpha tests each
    // picture.
    for (const char* name : {"Off", "On", "Image"}) child(name, pictures.emplace_back());
    if (minusText) minusText->SetEnabled(false);
    toggle = Get<Toggle>();
}

// Null if the player has no entry under this key. The pointer leads into the table itself, so
// callers ask anew instead of keeping it.
const BoostRecord* GameBoostToggleBehaviour::Record() const {
    const auto& boosts = PlayerState::Boosts;
    return boosts.ContainsKey(key) ? &boosts[key] : nullptr;
}

void GameBoostToggleBehaviour::SetCount(int value) { ShowCount(countText, value); }

// Without a record the toggle is off and reads "x0". Needs Init to have run, as the toggle is used
// unchecked.
void GameBoostToggleBehaviour::ShowRecord() {
    const BoostRecord* record = Record();
    toggle->SetIsOn(record && record->Selected);
    SetCount(record ? record->Number : 0);
}

void GameBoostToggleBehaviour::SetAlpha(float alpha) {
    for (const Ref<Image>& picture : pictures)
        if (picture) picture->Tint.a = alpha;
    if (countText) countText->Tint.a = alpha;
}

void GameBoostToggleBehaviour::OnEnable() {
    if (!Record() || !minusText) return;
    toggle->SetIsOn(Record()->Selected);
    // The minus belongs to a boost that is switched on, since that is the one being spent.
    minusText->SetEnabled(toggle->IsOn());
    SetAlpha(1);
    // A tween left over from an earlier fade would overwrite the alpha and the place that are set
    // here.
    if (Time::Scale > 0)
        for (const char* name : {"fade", "minusFade", "minusMove"}) Tween::Stop(Object(), name);
    minusText->Tint.a = 1;
    minusText->Get<RectTransform>()->Position = MinusPlace;
}

void GameBoostToggleBehaviour::OnFrame() {
    // The flag survives while time stands still, so a fade asked for during a stop begins when
    // time goes on. Clearing it then keeps the tweens from starting anew in each frame.
    if (!fadeOut || Time::Scale <= 0) return;
    fadeOut = false;
    // The pictures wait 1 second and fade until 2.5. The minus moves from 0 to 1 second and fades
    // from 0.5 to 1, so it is done just when the rest begins to fade.
    Tween::Run(Object(), "fade", {.From = vec4(1), .Seconds = 1.5f, .Delay = 1, .OnStep = [this](vec4 alpha) {
                                      SetAlpha(alpha.x);
                                  }});
    if (!toggle->IsOn() || !minusText) return;
    Tween::Run(Object(), "minusFade",
               {.From = vec4(1), .Seconds = 0.5f, .Delay = 0.5f, .OnStep = [this](vec4 a) {
                    minusText->Tint.a = a.x;
                }});
    Tween::Run(Object(), "minusMove",
               {.From = vec4(MinusPlace, 0, 0),
                .To = vec4(MinusGoal, 0, 0),
                .Seconds = 1,
                .OnStep = [this](vec4 place) { minusText->Get<RectTransform>()->Position = vec2(place); }});
}

void GameBoostPanelBehaviour::OnCreate() {
    content = Object().Find("ScrollView/Content");
    if (!content) return;
    // Looks for names such as "FreezeBoostToggle"; boosts without a toggle in the template are
    // left out.
    for (const char* boost : {"Freeze", "Magnet", "Shield", "Fuel"})
        if (Ref<SceneObject> toggle = content->Find(std::string(boost) + "BoostToggle"))
            boostToggleBehaviours.push_back(toggle->Get<GameBoostToggleBehaviour>());
    // ShowRecord may be called before a toggle's own OnCreate has run, so its parts are looked up
    // here. A second Init does nothing.
    for (const Ref<GameBoostToggleBehaviour>& toggle : boostToggleBehaviours) toggle->Init();
}

// Nobody finds them any more, so that the race keeps its view free of them.
void GameBoostPanelBehaviour::OnEnable() {
    if (!StartupState::Initialized) return;
    for (const Ref<GameBoostToggleBehaviour>& toggle : boostToggleBehaviours) {
        toggle->ShowRecord();
        toggle->Object().SetActive(false);
    }
    TrySetActive(content, false);
}
