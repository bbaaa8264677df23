#include "objects/StartZone.h"

#include "bike/BikeControl.h"
#include "data/LevelData.h"
#include "data/LocationData.h"
#include "data/RaceState.h"
#include "engine/render/Renderer.h"
#include "objects/BikeParts.h"

template struct Registered<PSStart>;
template struct Registered<TrackStartBehaviour>;

void PSStart::OnTriggerEnter(Collider& other) {
    if (!IsBikeSensor(other) || !RaceState::playerControl) return;
    player = RaceState::playerControl;
    player->UseAccelerationStart = true;
}

void PSStart::OnTriggerExit(Collider& other) {
    if (IsBikeSensor(other) && player) player->UseAccelerationStart = false;
}

void TrackStartBehaviour::OnCreate() {
    for (const Ref<Renderer>& renderer : Object().GetAllInChildren<Renderer>(true))
        if (renderer->Material) allTextures.push_back(renderer->Material);
}

void TrackStartBehaviour::OnStart() {
    const auto& level = LevelLineupManager::data().SelectedRecord();
    if (level) SetData(*LocationManager::locationData.GetLocationRecordByType(level->Location));
}

void TrackStartBehaviour::SetData(const LocationRecord& locationRecord) {
    Ref<Texture> texture = locationRecord.StartTexture();
    if (!texture) return;
    _picture = std::make_unique<Sprite>();
    _picture->Texture = texture;
    _picture->Area = {{0, 0}, {1, 1}};
    _picture->Size = {1, 1};
    for (const Ref<Material>& material : allTextures) material->Picture = *_picture;
}
