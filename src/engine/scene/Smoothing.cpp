/*
 * Draws moving objects between the world poses they had at the start and end of the last physics
 * step. BeforeStep and AfterStep record those poses, BeginDrawing puts the objects in between, and
 * EndDrawing gives them back their local poses. Without that last call the in-between poses would
 * stay and feed into the next step.
 */
#include "engine/scene/Smoothing.h"

#include <algorithm>
#include <vector>

namespace {

struct Pose {
    vec3 position{0};
    quat rotation{1, 0, 0, 0};
};

struct Smoothed {
    Ref<SceneObject> object;
    Pose before;  // in the world, at the last step's start and end
    Pose after;
    std::uint64_t stamp = 0;  // of the pose after the step; 0 if it hasn't been through one
    vec3 localPosition{0};    // what drawing covers up
    quat localRotation{1, 0, 0, 0};
    bool isMoved = false;
};

// Nothing rides that far in one step: whoever did was put there, and isn't drawn on the way.
constexpr float LongestWay = 4;

std::vector<Smoothed> all;

Pose PoseOf(const SceneObject& object) { return {object.Position(), object.Rotation()}; }

void DropGone() {
    std::erase_if(all, [](const Smoothed& smoothed) { return !smoothed.object; });
}

}  // namespace

// Removing an older entry first keeps one record per object, and the new one starts afresh.
void Smoothing::Add(SceneObject& object) {
    Remove(object);
    all.push_back({.object = object});
}

void Smoothing::Remove(SceneObject& object) {
    std::erase_if(all, [&](const Smoothed& smoothed) { return smoothed.object == &object; });
}

void Smoothing::BeforeStep() {
    DropGone();
    for (Smoothed& smoothed : all) smoothed.before = PoseOf(*smoothed.object);
}

void Smoothing::AfterStep() {
    DropGone();
    for (Smoothed& smoothed : all) {
        smoothed.after = PoseOf(*smoothed.object);
        smoothed.stamp = smoothed.object->PoseStamp();
        // After a jump from x = 0 to x = 5, both ends become 5, so every share draws the object at
        // its new place.
        if (glm::distance(smoothed.before.position, smoothed.after.position) > LongestWay)
            smoothed.before = smoothed.after;
    }
}

void Smoothing::BeginDrawing(float share) {
    DropGone();
    _isDrawing = true;
    // While stamps are held, the moves below don't count. Otherwise a second frame before the next
    // step would take them for moves by code and stop smoothing.
    SceneObject::_stampsAreHeld = true;
    for (Smoothed& smoothed : all) {
        smoothed.isMoved = smoothed.stamp == smoothed.object->PoseStamp() && smoothed.object->IsShown();
        smoothed.localPosition = smoothed.object->LocalPosition();
        smoothed.localRotation = smoothed.object->LocalRotation();
    }
    for (Smoothed& smoothed : all) {
        if (!smoothed.isMoved) continue;
        vec3 way = smoothed.after.position - smoothed.before.position;
        // From x = 2 to x = 3 with a share of 0.25, it is drawn at 2.25.
        smoothed.object->SetPose(smoothed.before.position + way * share,
                                 glm::slerp(smoothed.before.rotation, smoothed.after.rotation, share));
    }
    SceneObject::_stampsAreHeld = false;
}

void Smoothing::EndDrawing() {
    _isDrawing = false;
    SceneObject::_stampsAreHeld = true;
    for (Smoothed& smoothed : all) {
        // An object may have gone since BeginDrawing, and one added since then has nothing to
        // restore.
        if (!smoothed.isMoved || !smoothed.object) continue;
        smoothed.object->SetLocalPose(smoothed.localPosition, smoothed.localRotation,
                                      smoothed.object->LocalScale());
    }
    SceneObject::_stampsAreHeld = false;
}
