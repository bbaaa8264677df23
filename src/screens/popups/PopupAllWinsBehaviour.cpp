/*
 * Shows the bonus for a day of wins and pays it when the player collects. OnEnable writes the
 * fixed sum and resets the rider's extra, so AddExtraCoint has to be called after the popup is
 * enabled; Collect then pays whatever extra was set last.
 */
#include "core/Utils.h"
#include "core/extensions/EngineUiExtensions.h"
#include "data/BikeData.h"
#include "data/DataManager.h"
#include "data/Localization.h"
#include "engine/base/Text.h"
#include "engine/scene/Fields.h"
#include "engine/ui/Button.h"
#include "ui/UIManager.h"

using namespace EngineUiExtensions;

// Pays whoever has won all races of a day. The rider of the last one may add something.
class PopupAllWinsBehaviour : public Component {
public:
    void AddExtraCoint(const std::string& bikeID) {
        auto bike = BikeLineupManager::data().GetBikeByID(Utils::ParseInt(bikeID, -1));
        // A share of the fixed sum, cut to whole coins: a factor of 0.1 on 1500 gives 150. An
        // unknown bike or one without features adds nothing, and the line for it is hidden.
        _extraCoins =
            bike && bike->Features ? static_cast<int>(bike->Features->GetMpWinBonus() * _defCoins) : 0;
        TrySetSceneObjectActive(_extraText, _extraCoins > 0);
        TrySetText(_extraText, Translated("UI:Character Bonus") + " " + ToText(_extraCoins));
    }

    void Describe(Fields& fields) override {
        fields("_subTitleText", _subTitleText);
        fields("_extraText", _extraText);
        fields("CollectButon", CollectButon);
        fields("_defCoins", _defCoins);
        fields.Operation("AddExtraCoint", this, &PopupAllWinsBehaviour::AddExtraCoint);
    }
    void OnCreate() override { CollectButon->Clicked.Add(Action<>(this, &PopupAllWinsBehaviour::Collect)); }
    void OnEnable() override {
        std::string text = Translated("UI:PopupMultiplayerWinBonus:Subtitle");
        TrySetText(_subTitleText, Fill(text, {ToText(_defCoins)}));
        AddExtraCoint("");  // until the rider is known
    }

private:
    void Collect() {
        // Both parts go in as one sum, for instance 1500 + 150 = 1650, before the popup closes.
        DataManager::SetCoins(DataManager::Coins() + _defCoins + _extraCoins);
        UIManager::ToggleScreen(GameScreenType::PopupMultiplayerAllWins, false);
    }

    Ref<Label> _subTitleText;
    Ref<Label> _extraText;
    Ref<Button> CollectButon;
    int _defCoins = 1500;
    int _extraCoins = 0;
};

template struct Registered<PopupAllWinsBehaviour>;
