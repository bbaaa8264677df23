#pragma once

#include "engine/ui/Graphic.h"

// What the last season has brought.
class PopupMultiplayerNewSeasonBehaviour : public Component {
public:
    void SetCoins(int value);
    void SetCups(int value);

    void OnCreate() override;

private:
    Ref<Label> cupText;
    Ref<Label> coinText;
};
