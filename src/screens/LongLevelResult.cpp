/*
 * Shows the checkpoints of a long level as sliders and animates the reached ones in turn. Each
 * slider finds its parts by path and raises animationEnded when its pole has finished. The panel
 * collects the sliders once, queues the reached ones each time it is enabled, and checks the front
 * of the queue on each frame to start the next.
 */
#include "screens/LongLevelResult.h"

#include <algorithm>

#include "core/StartupState.h"
#include "core/extensions/EngineUiExtensions.h"
#include "data/PlayerState.h"
#include "data/RaceState.h"
#include "engine/base/Text.h"
#include "engine/scene/Fields.h"
#include "ui/animations/GenericAnimationEvents.h"

using EngineUiExtensions::TrySetActive;
using EngineUiExtensions::TrySetColor;
using EngineUiExtensions::TrySetSceneObjectActive;
using EngineUiExtensions::TrySetText;

template struct Registered<CheckpointSliderBehaviour>;
template struct Registered<PostGameLongBehaviour>;

// By level; the first one while it is locked.
static const Color barColor[] = {
    Color::Bytes(90, 90, 90),  Color::Bytes(253, 245, 23), Color::Bytes(254, 207, 8),
    Color::Bytes(251, 186, 2), Color::Bytes(252, 165, 2),  Color::Bytes(249, 143, 2),
    Color::Bytes(252, 122, 9), Color::Bytes(250, 107, 3),  Color::Bytes(252, 83, 2),
    Color::Bytes(238, 63, 1),  Color::Bytes(227, 4, 2)};
// Uses the same index as barColor, so both tables need the same length and order.
static const Color levelTextColor[] = {
    Color::Bytes(108, 108, 108), Color::Bytes(253, 245, 23), Color::Bytes(239, 178, 8),
    Color::Bytes(241, 157, 11),  Color::Bytes(249, 141, 2),  Color::Bytes(242, 120, 2),
    Color::Bytes(238, 111, 13),  Color::Bytes(241, 83, 7),   Color::Bytes(206, 56, 1),
    Color::Bytes(215, 3, 4),     Color::Bytes(201, 4, 1)};

void CheckpointSliderBehaviour::Describe(Fields& fields) {
    fields("level", level);
    fields("value", value);
    fields("state", state);
}

void CheckpointSliderBehaviour::Init() {
    // SetState may call this before OnCreate does. The found slider marks the work as done, so the
    // later call returns here.
    if (slider) return;
    auto part = [&]<class T>(const char* name, Ref<T>& found) {
        found = Object().Find<T>(std::string("Fill Area/Fill/") + name);
    };
    tickImage = Object().Find("Fill Area/Fill/TickImage");
    part("LevelText", levelText);
    part("CoinText", coinText);
    part("BarImage", barImage);
    part("Checkpoint/Checkpoint_Pole", checkpointAnim);
    slider = Get<Slider>();
    // PostGameLongBehaviour waits for this flag before it starts the next slider.
    if (checkpointAnim)
        if (Ref<GenericAnimationEvents> events = checkpointAnim->Get<GenericAnimationEvents>())
            events->finishDelegate = Action<>(this, [this] { animationEnded = true; });
    constexpr float RoomForText = 0.2f;
    // On a short bar the text has no room: a value of 0.15 hides it, 0.2 keeps it. This is judged
    // once, with the value that the slider has now.
    if (slider && levelText && slider->Value() < RoomForText) levelText->SetEnabled(false);
    TrySetText(levelText, ToText(level));
    TrySetText(coinText, ToText(value));
}

void CheckpointSliderBehaviour::OnEnable() { TrySetText(coinText, ToText(value)); }

void CheckpointSliderBehaviour::SetState(CheckpointSliderState newState) {
    Init();
    state = newState;
    // Selected is coloured like Unlocked; only Locked is grey.
    Colour(state != CheckpointSliderState::Locked);
    // The tick takes the place of the coins, so exactly one of the two is shown in each state.
    TrySetActive(tickImage, state == CheckpointSliderState::Unlocked);
    TrySetSceneObjectActive(coinText, state != CheckpointSliderState::Unlocked);
}

void CheckpointSliderBehaviour::Colour(bool unlocked) {
    // Index 0 is kept for locked sliders. An unlocked one is held to 1 to 10, so level 12 would
    // take the last colour and level 0 the first unlocked one.
    auto index = static_cast<std::size_t>(unlocked ? std::clamp(level, 1, 10) : 0);
    TrySetColor(coinText, unlocked ? Color::Bytes(24, 238, 17) : Color::Bytes(214, 214, 214));
    TrySetColor(levelText, levelTextColor[index]);
    if (barImage) barImage->Tint = barColor[index];
    if (checkpointAnim) checkpointAnim->SetEnabled(unlocked);
}

void CheckpointSliderBehaviour::SetSliderValue(float normalizedValue) {
    if (slider) slider->SetValue(normalizedValue);
}

void CheckpointSliderBehaviour::PlayAnimation() {
    if (!checkpointAnim) return;
    checkpointAnim->Speed = 1;
    checkpointAnim->Play("Checkpoint");
}

void CheckpointSliderBehaviour::StopAnimation() {
    // Only the speed goes to 0, so the animator stays enabled until PlayAnimation sets it back to
    // 1.
    if (checkpointAnim) checkpointAnim->Speed = 0;
}

// --- All of them ---

void PostGameLongBehaviour::Describe(Fields& fields) {
    fields("bestCheckpoints", bestCheckpoints);
    fields("checkpointsReached", checkpointsReached);
}

void PostGameLongBehaviour::OnCreate() {
    // The names count from 1 and the list from 0: CheckpointSlider3 is at index 2 as long as none
    // before it is missing.
    for (int number = 1; number <= 10; ++number)
        if (Ref<SceneObject> slider = Object().Find("SliderPanel/CheckpointSlider" + ToText(number)))
            sliderList.push_back(slider->Get<CheckpointSliderBehaviour>());
    coinText = Object().Find<Label>("InfoPanel/CoinText");
}

void PostGameLongBehaviour::Actualize() {
    if (RaceState::initialized) TrySetText(coinText, ToText(PlayerState::CoinsInLastLevel));
}

void PostGameLongBehaviour::OnEnable() {
    // Before startup is done, neither the text nor the queue is touched.
    if (!StartupState::Initialized) return;
    Actualize();
    animationQueue.clear();
    for (std::size_t i = 0; i < sliderList.size(); ++i) {
        // Locked sliders are skipped but still count in the index. With checkpointsReached at 3
        // and the second slider locked, the queue holds 0 and 2.
        if (sliderList[i]->State() == CheckpointSliderState::Locked) continue;
        // The flag from the last showing has to go, or OnFrame would take the animation as ended
        // at once.
        sliderList[i]->Reset();
        sliderList[i]->StopAnimation();
        if (static_cast<int>(i) < checkpointsReached) animationQueue.push_back(i);
    }
    if (!animationQueue.empty()) sliderList[animationQueue.front()]->PlayAnimation();
}

void PostGameLongBehaviour::OnFrame() {
    // The front of the queue is the slider now playing; it leaves only when its animation has
    // ended.
    if (animationQueue.empty() || !sliderList[animationQueue.front()]->animationEnded) return;
    animationQueue.pop_front();
    if (!animationQueue.empty()) sliderList[animationQueue.front()]->PlayAnimation();
}
