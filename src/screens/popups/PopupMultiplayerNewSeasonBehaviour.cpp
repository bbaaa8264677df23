/*
 * Shows two amounts with a plus sign, so 50 reads "+50". OnCreate finds the labels and empties
 * them, so it must have run before either setter is called.
 */
#include "screens/popups/PopupMultiplayerNewSeasonBehaviour.h"

#include "engine/base/Text.h"

template struct Registered<PopupMultiplayerNewSeasonBehaviour>;

void PopupMultiplayerNewSeasonBehaviour::OnCreate() {
    cupText = Object().Find("CupText")->Get<Label>();
    coinText = Object().Find("CoinText")->Get<Label>();
    cupText->SetText("");
    coinText->SetText("");
}

void PopupMultiplayerNewSeasonBehaviour::SetCoins(int value) { coinText->SetText("+" + ToText(value)); }
void PopupMultiplayerNewSeasonBehaviour::SetCups(int value) { cupText->SetText("+" + ToText(value)); }
