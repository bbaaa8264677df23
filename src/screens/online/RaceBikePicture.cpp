/*
 * Finds the bike of the player or his opponent in the selected kind of race, and puts its picture
 * on this object's image when enabled. Other screens use the static lookups directly.
 */
#include "screens/online/RaceBikePicture.h"

#include "core/extensions/EngineUiExtensions.h"
#include "data/BikeData.h"
#include "data/LevelData.h"
#include "data/RaceState.h"
#include "engine/scene/Fields.h"
#include "online/MultiplayerManager.h"
#include "online/RankManager.h"

template struct Registered<RaceBikePicture>;

std::shared_ptr<BikeRecord> RaceBikePicture::BikeOf(bool isPlayer) {
    const BikeData& bikes = BikeLineupManager::data();
    // Once a race is set up its own bike counts; before that, the one chosen for racing.
    if (isPlayer)
        return RaceState::initialized && RaceState::RaceBike ? RaceState::RaceBike : bikes.GetForRace();
    const auto& opponent = MultiplayerManager::CurrentOpponent;
    const auto& ranked = RankManager::currentOpponent;
    if (LevelLineupManager::data().IsSelectedMultiplayer())
        return opponent ? bikes.GetBikeByID(opponent->BikeID) : nullptr;
    // Any race that isn't for cups is looked up as a ranked one.
    return ranked ? bikes.GetBikeByID(ranked->BikeID) : nullptr;
}

Ref<Sprite> RaceBikePicture::Of(bool isPlayer, bool isWhole) {
    auto bike = BikeOf(isPlayer);
    // An unknown bike, or one without a garage record, gives an empty sprite.
    if (!bike || !bike->BikeGarageRecord) return {};
    return isWhole ? bike->BikeGarageRecord->GetGarageImageSprite()
                   : bike->BikeGarageRecord->GetIconSprite(nullptr);
}

void RaceBikePicture::Describe(Fields& fields) {
    fields("_player", _player);
    fields("_whole", _whole);
}

void RaceBikePicture::OnEnable() { EngineUiExtensions::TrySetSprite(Get<Image>(), Of(_player, _whole)); }
