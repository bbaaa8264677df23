/*
 * Builds and drives the flag with name and picture that hangs over a rider.
 * GameManager::UpdateFlag replaces the old flag under the rider and calls SetData on the new one,
 * which picks the head sprite, takes the name from the data of the current mode and may ask for a
 * portrait. From then on OnLateFrame places the flag, turns it with the camera and hides it on
 * pre-game screens, while the player's own flag also shrinks after a second.
 */
#include "screens/online/RiderFlagBehaviour.h"

#include "data/BikeRecord.h"
#include "data/LevelData.h"
#include "engine/base/Time.h"
#include "engine/render/Camera.h"
#include "engine/resources/Resources.h"
#include "engine/scene/Fields.h"
#include "engine/scene/Template.h"
#include "online/MultiplayerManager.h"
#include "online/RankManager.h"
#include "race/GameManager.h"
#include "screens/online/RaceBikePicture.h"
#include "ui/UIManager.h"

template struct Registered<RiderFlagBehaviour>;

void RiderFlagBehaviour::Describe(Fields& fields) {
    fields("imageSpriteRenderer", imageSpriteRenderer);
    fields("nameTextMesh", nameTextMesh);
    fields("_defaultPlayerSprite", _defaultPlayerSprite);
    fields("_defaultOpponentSprite", _defaultOpponentSprite);
    fields("_flagContainer", _flagContainer);
    fields("_defaultPlayerPosition", _defaultPlayerPosition);
    fields("_defaultOpponentPosition", _defaultOpponentPosition);
    fields("desiredSpriteBoundrySize", desiredSpriteBoundrySize);
    fields("playerFlagDownscaling", playerFlagDownscaling);
}

// The head that he wears on his bike. Who has none of his own looks like the first rider.
Ref<Sprite> RiderFlagBehaviour::HeadOf(bool isPlayer) const {
    auto bike = RaceBikePicture::BikeOf(isPlayer);
    // Without a bike or its garage record there is no icon name to build the path from, so the
    // sprites set in the scene stand in.
    if (!bike || !bike->BikeGarageRecord) return isPlayer ? _defaultPlayerSprite : _defaultOpponentSprite;
    Ref<Sprite> own = Resources::Load<Sprite>("riders/" + bike->BikeGarageRecord->Icon + "/head");
    return own ? own : Resources::Load<Sprite>("riders/first/head");
}

void RiderFlagBehaviour::SetData(bool isPlayer) {
    _isPlayer = isPlayer;
    imageSpriteRenderer->Sprite = HeadOf(isPlayer);
    std::string name, id;
    if (isPlayer) {
        name = MultiplayerManager::PlayerName();
        id = MultiplayerManager::FBID;
        vec3 place = nameTextMesh->Object().Position();
        // The shift adds to the present place, so a second call on the same flag would move the
        // name again and start another Shrink. UpdateFlag avoids that with a fresh flag for each
        // call.
        nameTextMesh->Object().SetPosition(place + vec3(0, 0, 0.1f));
        StartRoutine(Shrink());
    } else if (LevelLineupManager::data().IsSelectedMultiplayer()) {
        if (const auto& opponent = MultiplayerManager::CurrentOpponent) {
            name = opponent->Name;
            id = opponent->FBID;
        }
    } else if (RankManager::currentOpponent) {
        name = RankManager::currentOpponent->Name;
    }
    nameTextMesh->SetText(name);
    UpdateImageSize(true);
    // Only the player and a multiplayer opponent can have an id here; a ranked opponent keeps the
    // head. A portrait may differ in width from the head, hence UpdateImageSize as the callback.
    if (!id.empty())
        MultiplayerManager::GetPicture(id, imageSpriteRenderer, {this, &RiderFlagBehaviour::UpdateImageSize});
}

void RiderFlagBehaviour::UpdateImageSize(bool) {
    if (!imageSpriteRenderer->Sprite) return;
    // One factor for all axes brings the sprite to the desired width: a sprite 2.24 wide gets 1.12
    // / 2.24 = 0.5. The height just follows, and a width of zero is never divided by.
    float width = imageSpriteRenderer->Sprite->Size.x;
    if (width > 0) imageSpriteRenderer->Object().SetLocalScale(vec3(desiredSpriteBoundrySize / width));
}

// The player's own flag gets out of the way.
Routine RiderFlagBehaviour::Shrink() {
    co_await Seconds(1);
    // The same number sets goal and pace: at 1.5 the flag ends at two thirds of its scale, and t
    // reaches 1 after about 0.67 seconds.
    vec3 start = _flagContainer->LocalScale(), goal = start / playerFlagDownscaling;
    for (float t = 0; t < 1;) {
        t += Time::Delta * playerFlagDownscaling;
        _flagContainer->SetLocalScale(glm::mix(start, goal, SmoothStep(0, 1, t)));
        co_await NextFrame();
    }
}

void RiderFlagBehaviour::OnLateFrame() {
    if (!_flagContainer) return;
    _flagContainer->SetLocalPosition(_isPlayer ? _defaultPlayerPosition : _defaultOpponentPosition);
    if (Ref<Camera> camera = Camera::Find("Main Camera")) Object().SetRotation(camera->Object().Rotation());
    if (Ref<SceneObject> screen = UIManager::GetCurrentScreen())
        _flagContainer->SetActive(screen->Name().find("PreGame") == std::string::npos);
}

void GameManager::UpdateFlag(Ref<SceneObject> rider, bool isPlayer) {
    // The old flag goes first, so that the search by name can't meet two of them. If the template
    // is missing, the rider is left without a flag.
    if (Ref<SceneObject> old = rider->Find("RiderFlag")) old->DestroyNow();
    Ref<Template> source = Resources::Load<Template>("Prefabs/UI/Game/RiderFlag");
    if (!source) return;
    SceneObject& flag = source->Create(rider.Get());
    flag.SetName("RiderFlag");
    if (auto behaviour = flag.Get<RiderFlagBehaviour>()) behaviour->SetData(isPlayer);
}
