/*
 * Turns the x positions of the player's bike and his opponent's into the widths of two bars. Init
 * takes the bikes and both ends of the track from the scene by tag. OnFrame waits for the level
 * and for a measured width, then UpdateBars sends each bike through updateBar and shades the head
 * of the one behind. Flags in GameManager ask for a fresh measuring and are cleared once it is
 * done.
 */
#include "screens/online/RacemeterBehavior.h"

#include <cmath>
#include <utility>

#include "data/LevelState.h"
#include "engine/base/Log.h"
#include "engine/scene/Fields.h"
#include "engine/scene/Scene.h"
#include "engine/ui/Graphic.h"
#include "engine/ui/LayoutGroup.h"
#include "engine/ui/RectTransform.h"
#include "race/GameManager.h"

template struct Registered<RacemeterBehavior>;

static vec3 PlaceOf(const Ref<SceneObject>& object) { return object ? object->Position() : vec3(0); }

void RacemeterBehavior::Describe(Fields& fields) {
    fields("barPlayer", barPlayer);
    fields("barAi", barAi);
    fields("headPlayer", headPlayer);
    fields("headAi", headAi);
    fields("imageFinish", imageFinish);
    fields("backwardsSlidingCoefficient", backwardsSlidingCoefficient);
}

void RacemeterBehavior::ForceUpdate(bool player) {
    (player ? GameManager::UpdatePlayerRacemeter : GameManager::UpdateAiRacemeter) = true;
}

void RacemeterBehavior::FindBikes() {
    player = Scene::FindWithTag("Player");
    ai = Scene::FindWithTag("AI");
}

void RacemeterBehavior::Init() {
    FindBikes();
    lastPlayerPos = PlaceOf(player);
    lastAiPos = PlaceOf(ai);
    start = PlaceOf(Scene::FindWithTag("StartZone"));
    finish = PlaceOf(Scene::FindWithTag("Finish"));
    totalDistance = finish.x - start.x;
    _init = true;
}

// The screen is kept for the next race, on another track.
void RacemeterBehavior::OnEnable() {
    // Without a bike to follow, everything is looked up again, the ends of the track included.
    if (!_init || !player) Init();
    ForceUpdate(true);
    ForceUpdate(false);
    OnFrame();
}

void RacemeterBehavior::OnFrame() {
    if (LevelState::IsInLevel && !GameManager::initialized) return;  // the level is still being loaded
    // Taken once and then kept. Half of the finish image is left off: 420 less half of 40 makes
    // 400.
    if (contentWidth < 1) contentWidth = Get<RectTransform>()->Size().x - imageFinish->Size().x / 2;
    if (contentWidth >= 1) UpdateBars();
}

void RacemeterBehavior::UpdateBars() {
    lastPlayerPos = updateBar(barPlayer, player, lastPlayerPos, true, GameManager::UpdatePlayerRacemeter);
    lastAiPos = updateBar(barAi, ai, lastAiPos, false, GameManager::UpdateAiRacemeter);
    ShowLeader();
}

// Two bars of almost the same length don't tell it: who is behind rides in the shade.
void RacemeterBehavior::ShowLeader() const {
    constexpr Color light, shade{0.45f, 0.48f, 0.6f, 1};
    float lead = lastPlayerPos.x - lastAiPos.x;
    if (headPlayer) headPlayer->Tint = lead < 0 ? shade : light;
    if (headAi) headAi->Tint = lead > 0 ? shade : light;
}

vec3 RacemeterBehavior::updateBar(const Ref<LayoutElement>& bar, const Ref<SceneObject>& bike, vec3 lastPos,
                                  bool isPlayer, bool forceUpdate) {
    if (!bar || !bike) {
        // Looked up for the next frame. The flag of a forced measuring stays set on this way out,
        // so it is still obeyed once the bike is there.
        FindBikes();
        if (!std::exchange(_isMissingTold, true)) Log::Error("the race meter lacks a bar or a bike");
        return vec3(0);
    }
    vec3 place = bike->Position();
    float& width = bar->Preferred.x;
    float moved = std::fabs(lastPos.x - place.x);
    bool stands = moved < 0.01f && std::fabs(lastPos.y - place.y) < 0.01f;
    if (!stands) {
        float reached = (place.x - start.x) / totalDistance * contentWidth;
        // On a track from 0 to 200 and a full bar of 400, x = 50 gives 100. Back at 48 it would be
        // 96; with a coefficient of 2 the bar goes on by 2 / 200 * 400 / 2 instead, to 102.
        if (reached < width)
            reached = width + moved / totalDistance * contentWidth / backwardsSlidingCoefficient;
        width = std::min(reached, contentWidth);
    }
    if (forceUpdate) {
        width = contentWidth * MeasuredAnew(place);
        (isPlayer ? GameManager::UpdatePlayerRacemeter : GameManager::UpdateAiRacemeter) = false;
    }
    return stands && place.x == 0 ? lastPos : place;
}

// The straight way left to the finish, height included, against the whole one: 150 of 200 gives
// 0.25.
float RacemeterBehavior::MeasuredAnew(vec3 place) const {
    if (place.x < start.x) return 0;
    if (place.x > finish.x) return 1;
    return 1 - glm::distance(place, finish) / glm::distance(start, finish);
}
