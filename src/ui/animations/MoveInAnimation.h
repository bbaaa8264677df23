/*
 * Lets a caller send an object to either of two places and be told when it has arrived.
 */
#pragma once

#include <optional>

#include "engine/animation/Tween.h"
#include "engine/scene/SceneObject.h"

// A panel that slides in, and back out.
class MoveInAnimation : public Component {
public:
    enum class EaseTypes { Default, OutAndBack };
    // Without a RectTransform, yes works like no and the local position is used.
    enum class AnchorImportant { yes, no };  // are the places counted from its anchors?

    void Move(Action<> completed = {}) { Move(false, std::move(completed)); }
    void MoveReverse(Action<> completed = {}) { Move(true, std::move(completed)); }

    void Describe(Fields& fields) override;
    void OnEnable() override;
    void OnDisable() override;

private:
    void Move(bool reverse, Action<> completed);
    vec3 Place() const;
    void SetPlace(vec3 place) const;

    // Seconds for a slide, however short the way left is.
    float duration = 1;
    vec3 startLocation{0};
    vec3 endLocation{0};
    // Seconds before it moves in; moving out doesn't wait.
    float delay = 0;
    EaseTypes EaseType = EaseTypes::Default;
    AnchorImportant AnchorImportance = AnchorImportant::yes;
    // False: it stays at startLocation until someone calls Move().
    bool moveOnEnable = true;
    std::optional<Sequence> sequence;
};
