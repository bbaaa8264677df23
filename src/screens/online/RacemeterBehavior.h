#pragma once

#include "engine/scene/SceneObject.h"

class Image;
class LayoutElement;
class RectTransform;

// How far the player and his opponent have come, side by side. The bars don't shrink while somebody rolls
// back: only who is put back onto the track sees his shrink.
class RacemeterBehavior : public Component {
public:
    void Init();
    static void ForceUpdate(bool player);  // measures a bar anew, the player's or his opponent's
    // The bike's place: the last one of the next call.
    vec3 updateBar(const Ref<LayoutElement>& bar, const Ref<SceneObject>& bike, vec3 lastPos, bool isPlayer,
                   bool forceUpdate);

    void Describe(Fields& fields) override;
    void OnEnable() override;
    void OnFrame() override;

private:
    void UpdateBars();
    void ShowLeader() const;
    void FindBikes();
    float MeasuredAnew(vec3 place) const;

    Ref<LayoutElement> barPlayer;
    Ref<LayoutElement> barAi;
    Ref<Image> headPlayer;
    Ref<Image> headAi;
    Ref<RectTransform> imageFinish;
    float backwardsSlidingCoefficient = 1;
    Ref<SceneObject> player;
    Ref<SceneObject> ai;
    vec3 start{0};
    vec3 finish{0};
    vec3 lastPlayerPos{0};
    vec3 lastAiPos{0};
    float totalDistance = 0;
    float contentWidth = 0;  // of a full bar; below 1: not measured yet
    bool _init = false;
    bool _isMissingTold = false;
};
