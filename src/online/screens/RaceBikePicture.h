#pragma once

#include "engine/ui/Graphic.h"

// Makes an image show who rides in the race against another player: him, or his opponent.
class RaceBikePicture : public Component {
public:
    // The rider's head, or with `isWhole` all of him on his bike. None if there is no such rider.
    static Ref<Sprite> Of(bool isPlayer, bool isWhole);

    void Describe(Fields& fields) override;
    void OnEnable() override;

private:
    bool _player = false;
    bool _whole = false;
};
