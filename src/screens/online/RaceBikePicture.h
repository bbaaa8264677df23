#pragma once

#include <memory>

#include "engine/ui/Graphic.h"

class BikeRecord;

// Makes an image show who rides in the race against another player: him, or his opponent.
class RaceBikePicture : public Component {
public:
    static std::shared_ptr<BikeRecord> BikeOf(bool isPlayer);  // that he rides; none if there is no opponent
    // The rider's head, or with `isWhole` all of him on his bike.
    static Ref<Sprite> Of(bool isPlayer, bool isWhole);

    void Describe(Fields& fields) override;
    void OnEnable() override;

private:
    bool _player = false;
    bool _whole = false;
};
