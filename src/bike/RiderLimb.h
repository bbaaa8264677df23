#pragma once

#include <string>

#include "engine/scene/SceneObject.h"

// An arm or a leg of two pieces between a joint of the body and what the hand or foot holds on to.
class RiderLimb : public Component {
public:
    void Describe(Fields& fields) override;
    void OnLateFrame() override;

private:
    Ref<SceneObject> Joint;  // shoulder or hip
    Ref<SceneObject> Hold;
    Ref<SceneObject> Upper;
    Ref<SceneObject> Lower;
    float UpperLength = 0.3f;
    float LowerLength = 0.3f;
    float Side = -1;  // the way the elbow or knee points: -1 back, 1 forward
};

// Paints bike and rider in other colours: takes each picture from a folder of another name.
class RiderColours : public Component {
public:
    void Describe(Fields& fields) override;
    void OnCreate() override;

protected:
    std::string Bike;  // "bikes/Bike/.." in place of "bikes/first/.."
    std::string Rider;
};

// The same in the colours of the bike that the player has chosen.
class ChosenRiderColours : public RiderColours {
public:
    void OnCreate() override;
};
