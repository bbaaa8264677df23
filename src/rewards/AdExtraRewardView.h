#pragma once

#include <optional>

#include "engine/animation/Animator.h"
#include "ui/UIView.h"

class Button;

struct AdExtraRewardData : qvt::core::ui::IViewData {
    vec3 Position{0};  // of the button, when it is pressed; it changes nothing in what is shown
    bool Collected = false;

    bool operator==(const AdExtraRewardData& other) const {
        return Disabled == other.Disabled && Collected == other.Collected;
    }
};

// The button with which the day's prize comes once more, for a video.
class AdExtraRewardView : public qvt::core::ui::UIView<AdExtraRewardData> {
public:
    using ViewData = AdExtraRewardData;
    static constexpr const char* EventPressd = "EXTRA REWARD";

    void Render() override;
    void Describe(Fields& fields) override;
    void OnCreate() override;

private:
    Ref<Button> _button;
    Ref<SceneObject> _collect;  // the mark, once it has been watched
    Ref<SceneObject> _poof;
    Ref<Animator> _animator;
    std::optional<ViewData> _shown;
};
