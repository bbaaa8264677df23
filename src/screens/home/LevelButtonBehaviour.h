#pragma once

#include <memory>

#include "ui/UIButtonSimpleDelegate.h"
#include "ui/UIView.h"

class Label;
class LevelRecord;

struct LevelButtonData {
    std::shared_ptr<::LevelRecord> LevelRecord;
    bool operator==(const LevelButtonData&) const = default;
};

// One level on the page of its chapter. A press chooses it and goes on to the garage.
class LevelButtonBehaviour : public qvt::core::ui::UIView<LevelButtonData> {
public:
    using ViewData = LevelButtonData;

    const std::shared_ptr<LevelRecord>& Level() const { return Record; }
    void OnClick();

    void Render() override;
    void Describe(Fields& fields) override;
    void OnCreate() override;
    void OnEnable() override;
    void OnFrame() override;

private:
    Ref<SceneObject> LockedPanel;
    Ref<SceneObject> UnlockedPanel;
    Ref<Label> LockedTitle;
    Ref<Label> UnlockedTitle;
    Ref<UIButtonSimpleDelegate> Button;
    std::vector<Ref<SceneObject>> Stars;  // one for each that can be earned
    std::shared_ptr<LevelRecord> Record;
};
