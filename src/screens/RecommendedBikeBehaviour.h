#pragma once

#include "engine/ui/Button.h"

class BikeRecord;

// Tells a player who doesn't get on which bike this level likes.
class RecommendedBikeBehaviour : public Component {
public:
    void CheckIfShouldShow(bool withCondition);
    void SetState(bool active);
    void SetRecommendedBike();  // and goes to the garage with it

    void Describe(Fields& fields) override;
    void OnCreate() override;

private:
    Ref<SceneObject> _container;
    Ref<Image> _bikeImage;
    Ref<Button> _button;
    std::shared_ptr<BikeRecord> _bike;
};
