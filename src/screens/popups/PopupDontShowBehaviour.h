/*
 * Pairs a state of one flag with the view that draws it. The view only reads the flag; a press is
 * reported as an event, and whoever handles that must supply the new state.
 */
#pragma once

#include "engine/ui/Button.h"
#include "ui/UIView.h"

struct PopupDontShowData : qvt::core::ui::IViewData {
    bool ShouldShow = false;
    bool operator==(const PopupDontShowData&) const = default;
};

// "Don't show this again." No template has it yet.
class PopupDontShowBehaviour : public qvt::core::ui::UIView<PopupDontShowData> {
public:
    using ViewData = PopupDontShowData;
    static constexpr const char* EventCheckmarkPressed = "CHECKMARK PRESSED";

    void Render() override;
    void Describe(Fields& fields) override;
    void OnCreate() override;

private:
    Ref<Button> _button;
    Ref<SceneObject> _checkmark;
};
