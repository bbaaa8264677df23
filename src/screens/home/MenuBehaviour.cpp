/*
 * Finds the rider, the glints and the backdrop below the home screen, or makes them from templates
 * if they aren't there. FindParts looks them up by name and stops their animators; OnFrame starts
 * these again after a few frames. OnDisable destroys the rider and the glints, while the backdrop
 * stays.
 */
#include "screens/home/MenuBehaviour.h"

#include "data/SettingsData.h"
#include "engine/resources/Resources.h"
#include "engine/scene/Template.h"

template struct Registered<MenuBehaviour>;

void MenuBehaviour::FindParts() {
    rider = Object().Find("HomeScreen_Rider3D");
    if (rider) {
        riderAnim = rider->Find<Animator>("animation");
        bodyAnim = rider->Find<Animator>("animation/HomeRider");
        bikeAnim = rider->Find<Animator>("animation/HomeBike");
    }
    // The detailed and the simple backdrop have different names, and either one will do.
    if (!background) background = Object().Find("Backdrop");
    if (!background) background = Object().Find("Background");
    levelsButton = Object().Find("LevelsButton");
    if (levelsButton) levelsButtonAnim = levelsButton->Find<Animator>("SphericPlay");
    // Everything stands still at first. OnFrame counts up to skpUpdate, so with 5 the animators
    // start in the fifth frame counted.
    SetSpeed(0);
}

void MenuBehaviour::SetSpeed(float speed) const {
    // Parts that weren't found are skipped, so this can be called before the rider exists.
    for (const Ref<Animator>& animator : {riderAnim, bodyAnim, bikeAnim, levelsButtonAnim})
        if (animator) animator->Speed = speed;
}

static SceneObject* Make(const std::string& name, const char* path, SceneObject& parent, vec3 place,
                         float scale) {
    Ref<Template> made = Resources::Load<Template>(path);
    if (!made) return nullptr;
    SceneObject& object = made->Create(&parent);
    object.SetName(name);
    object.SetLocalPosition(place);
    object.SetLocalScale(vec3(scale));
    return &object;
}

void MenuBehaviour::MakeMissing() {
    if (!rider) {
        // The name given here must be the one that FindParts looks for, or the new rider would
        // never be found.
        Make("HomeScreen_Rider3D", "Prefabs/UI/HomeScreen_Rider3D", Object(), {-134, -229, -239}, 156.5484f);
        if (levelsButton)
            Make("SphericPlay", "Prefabs/UI/SphericPlay", *levelsButton, {-7.199799f, 4.828719f, -60.00009f},
                 107);
        // Fetches the animators of what has just been made and stops them.
        FindParts();
    }
    if (background) return;
    bool isDetailed = SettingsManager::data().GetHD();
    background = isDetailed ? Make("Backdrop", "Prefabs/UI/MenuBackdrop", Object(), vec3(0), 1)
                            : Make("Background", "Prefabs/UI/MenuBackground", Object(), vec3(0), 1);
    // As the first child it is drawn before its siblings and so lies behind them.
    if (background) background->MoveToFirst();
}

void MenuBehaviour::OnFrame() {
    if (!rider) return MakeMissing();
    if (numUpdate < skpUpdate) ++numUpdate;
    if (numUpdate >= skpUpdate) SetSpeed(1);
}

void MenuBehaviour::OnDisable() {
    if (!rider) return;
    rider->DestroyNow();
    if (levelsButtonAnim) levelsButtonAnim->Object().DestroyNow();
}
