#pragma once

#include "engine/animation/Animator.h"

// What lives behind the buttons of the home screen: the rider on his bike, the glints on the play button, and
// the backdrop. Rider and glints are only there while the screen is shown.
class MenuBehaviour : public Component {
public:
    void OnCreate() override { FindParts(); }
    void OnEnable() override { MakeMissing(); }
    void OnFrame() override;
    void OnDisable() override;

private:
    void FindParts();
    void MakeMissing();
    void SetSpeed(float speed) const;

    Ref<SceneObject> rider;
    Ref<Animator> riderAnim;
    Ref<Animator> bodyAnim;
    Ref<Animator> bikeAnim;
    Ref<SceneObject> levelsButton;
    Ref<Animator> levelsButtonAnim;
    Ref<SceneObject> background;
    int numUpdate = 0;
    int skpUpdate = 5;  // frames that are lost while the screen appears
};
