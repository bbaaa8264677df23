#pragma once

#include "engine/ui/Graphic.h"

// Two prizes side by side: what the one chest holds that has two.
class RankPrizesView : public Component {
public:
    void Describe(Fields& fields) override;
    void OnEnable() override;

private:
    std::vector<Ref<Image>> Pictures;
    std::vector<Ref<Label>> Amounts;
};

// A ranked chest that bursts open. What it held is shown by the panel of rewards beside it.
class RankChestView : public Component {
public:
    void Show(int key);

    void Describe(Fields& fields) override;

private:
    Ref<Image> Closed;
    Ref<Image> Open;
    Ref<Label> Title;
    Ref<SceneObject> Single;  // the place of a prize that comes alone
};
