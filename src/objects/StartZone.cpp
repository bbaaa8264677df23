/*
 * Has the bike accelerate in its special way while it is in the start zone, and gives the start
 * line the picture of the selected level's location.
 */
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
    // Uses the control kept on entry, so the flag is cleared on the bike that got it, whatever
    // RaceState holds by now.
    if (IsBikeSensor(other) && player) player->UseAccelerationStart = false;
}

void TrackStartBehaviour::OnStart() {
    const auto& level = LevelLineupManager::data().SelectedRecord();
    if (level) SetData(*LocationManager::locationData.GetLocationRecordByType(level->Location));
}

void TrackStartBehaviour::SetData(const LocationRecord& locationRecord) {
    Ref<Sprite> picture = locationRecord.StartTexture();
    // Without a picture the line keeps the sprites it has.
    if (!picture) return;
    for (const Ref<SpriteRenderer>& line : Object().GetAllInChildren<SpriteRenderer>(true))
        line->Sprite = picture;
}
