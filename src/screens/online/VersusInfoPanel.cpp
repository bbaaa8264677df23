/*
 * Fills the two result panels of a race, one for the player and one for the opponent. SetUp does
 * the common part and branches into ShowPlayer or ShowOpponent, which share ShowRider and
 * ShowPicture. The subclasses supply only the opponent's data and the coins on which the bike's
 * bonus is reckoned, so both modes use the same layout. Align compares the two panels and
 * therefore comes after both have been set up.
 */
#include "screens/online/VersusInfoPanel.h"

#include "core/extensions/EngineUiExtensions.h"
#include "data/BikeData.h"
#include "data/GameSettings.h"
#include "data/Localization.h"
#include "engine/base/Text.h"
#include "engine/scene/Fields.h"
#include "objects/PickupManager.h"
#include "online/MultiplayerManager.h"
#include "online/RankManager.h"
#include "screens/RaceHud.h"
#include "screens/online/RaceBikePicture.h"
#include "ui/UIManager.h"

using EngineUiExtensions::TrySetActive;
using EngineUiExtensions::TrySetColor;
using EngineUiExtensions::TrySetSceneObjectActive;
using EngineUiExtensions::TrySetSprite;
using EngineUiExtensions::TrySetText;
using Online = MultiplayerManager;

template struct Registered<MPInfoPanelPlayer>;
template struct Registered<RankInfoPanelPlayer>;

static const Color red = Color::Bytes(255, 88, 88), green = Color::Bytes(0, 247, 8);

// The cast drops the fraction: a factor of 0.25 on 150 coins gives 37, not 38. Without a selected
// bike or its features there is no bonus.
int VersusBonus(int coins) {
    auto bike = BikeLineupManager::data().GetSelected();
    return bike && bike->Features ? static_cast<int>(bike->Features->GetExtraMpCoins() * coins) : 0;
}

void VersusInfoPanel::Describe(Fields& fields) {
    fields("_nameText", _nameText);
    fields("_picture", _picture);
    fields("_leagueIcon", _leagueIcon);
    fields("_leagueNumber", _leagueNumber);
    fields("_coinText", _coinText);
    fields("_timeText", _timeText);
    fields("_cupText", _cupText);
    fields("_extraCoins", _extraCoins);
    fields("_cupImage", _cupImage);
    fields("_coinImage", _coinImage);
    fields("_winnerText", _winnerText);
    fields("_loserText", _loserText);
    fields("_drawText", _drawText);
    fields("BoostersUsed", BoostersUsed);
    fields("_boosterRoom", _boosterRoom);
    fields("_boosterSlot", _boosterSlot);
    fields("character", character);
}

void VersusInfoPanel::SetUp(bool isPlayer, int outcome, const std::string& timeText) {
    if (BoostersUsed) BoostersUsed->SetData(isPlayer);
    TrySetActive(_winnerText, isPlayer && outcome > 0);
    TrySetActive(_loserText, isPlayer && outcome < 0);
    TrySetActive(_drawText, isPlayer && outcome == 0);
    TrySetActive(_coinImage, isPlayer);
    TrySetSceneObjectActive(_coinText, isPlayer);
    // Hidden first for both riders; only ShowPlayer can bring it back, through SetExtraCoins.
    TrySetSceneObjectActive(_extraCoins, false);
    TrySetText(_timeText, timeText);

    const Opponent opponent = CurrentOpponent();
    if (isPlayer) {
        ShowPlayer(outcome);
    } else {
        ShowOpponent(opponent);
    }
    // The outcome is the player's, so the opponent's panel turns it round. With Win 12, Lose 8 and
    // outcome 1, the player's panel reads +12 and the opponent's -8. In a draw neither has won,
    // but the cup image is hidden.
    bool hasWon = isPlayer ? outcome > 0 : outcome < 0;
    TrySetActive(_cupImage, outcome != 0);
    TrySetText(_cupText, hasWon ? "+" + ToText(opponent.Win) : "-" + ToText(opponent.Lose));
    TrySetColor(_cupText, hasWon ? green : red);
}

void VersusInfoPanel::ShowPlayer(int outcome) {
    auto bike = BikeLineupManager::data().GetSelected();
    ShowRider(Online::PlayerName(), bike ? bike->ID() : -1, Online::GetCurrentMPLevel());
    ShowPicture(Online::FBID, true);
    // Coins picked up on the track are added only to a win: with 100 per win and 20 collected it
    // shows +120. A draw counts like a defeat.
    int coins = outcome > 0 ? Online::CoinsPerWin + PickupManager::CoinsCollected : Online::CoinsPerLose;
    TrySetText(_coinText, "+" + ToText(coins));
    TrySetColor(_coinText, green);
    SetExtraCoins(outcome);
}

void VersusInfoPanel::ShowOpponent(const Opponent& opponent) {
    ShowRider(opponent.Name, opponent.BikeID, Online::RandomLevel);
    ShowPicture(opponent.FBID, false);
}

void VersusInfoPanel::ShowRider(const std::string& name, int bikeID, int league) {
    TrySetText(_nameText, name);
    TrySetSprite(character, BikeLineupManager::data().GetBikeImageByID(bikeID));
    TrySetSprite(_leagueIcon, UIManager::GetLevelBadgeSprite(league, false));
    TrySetSprite(_leagueNumber, UIManager::GetLevelNumberSprite(league, false));
}

// Whoever has no portrait shows his rider's head.
void VersusInfoPanel::ShowPicture(const std::string& fbid, bool isPlayer) {
    if (!_picture) return;
    const UiSettings& settings = GameSettings::Instance().UiSettings;
    // From the general to the particular: the default image, then the rider's head, then the
    // portrait. The portrait has to be asked for last, or the two others would cover it.
    TrySetSprite(_picture, isPlayer ? settings.DefaultLeaderboardImage : settings.DefaultOpponentImage);
    TrySetSprite(_picture, RaceBikePicture::Of(isPlayer, false));
    Online::GetPicture("", fbid, _picture);
}

void VersusInfoPanel::SetExtraCoins(int outcome) {
    // The base is not the sum that ShowPlayer writes, but what the mode's CoinsWithBonus returns
    // for this outcome.
    int bonus = VersusBonus(CoinsWithBonus(outcome));
    TrySetSceneObjectActive(_extraCoins, bonus > 0);
    TrySetText(_extraCoins,
               Translated("UI:Character Bonus") + " +" + ToText(bonus) + " <size=150%><sprite name=COIN>");
}

void VersusInfoPanel::Align(const VersusInfoPanel& one, const VersusInfoPanel& other) {
    // Either slot is enough to open the room in both panels. The slots and rooms of both must be
    // set in the scene, since they are used unchecked here.
    bool hasBoosters = one._boosterSlot->Active() || other._boosterSlot->Active();
    one._boosterRoom->SetActive(hasBoosters);
    other._boosterRoom->SetActive(hasBoosters);
}

// --- The two modes ---

static int CoinsFor(int outcome) { return outcome > 0 ? Online::CoinsPerWin : Online::CoinsPerLose; }

VersusInfoPanel::Opponent MPInfoPanelPlayer::CurrentOpponent() const {
    const auto& opponent = Online::CurrentOpponent;
    // Without an opponent the defaults of the record hold: no name, bike -1, and zero to win or
    // lose.
    if (!opponent) return {};
    return {opponent->Name, opponent->FBID, opponent->BikeID, opponent->CupsTrackWin,
            opponent->CupsTrackLose};
}

int MPInfoPanelPlayer::CoinsWithBonus(int outcome) const { return CoinsFor(outcome); }

VersusInfoPanel::Opponent RankInfoPanelPlayer::CurrentOpponent() const {
    const auto& opponent = RankManager::currentOpponent;
    if (!opponent) return {};
    // A ranked opponent comes without an id for a portrait, and his integral values take the place
    // of the cups.
    return {opponent->Name, "", opponent->BikeID, opponent->IntegralWin, opponent->IntegralLose};
}

int RankInfoPanelPlayer::CoinsWithBonus(int outcome) const {
    // Unlike in the other mode, collected coins count here whatever the outcome: 20 for a defeat
    // and 15 collected make a base of 35.
    return CoinsFor(outcome) + PickupManager::CoinsCollected;
}
