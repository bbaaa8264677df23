// For developers: how the player does in ranked races, and a way to begin them anew.

#include "core/extensions/EngineUiExtensions.h"
#include "data/DataManager.h"
#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/scene/Fields.h"
#include "engine/ui/Button.h"
#include "online/MultiplayerManager.h"
#include "online/RankManager.h"
#include "online/RankRewardManager.h"

using EngineUiExtensions::TrySetText;

// Reads its values only on being enabled; to see newer ones, the object has to be enabled again.
class RankSectionShow : public Component {
public:
    void Describe(Fields& fields) override {
        fields("section", section);
        fields("winrate", winrate);
        fields("Integral", Integral);
    }
    void OnEnable() override {
        // Outside debug mode the labels keep the text they have.
        if (!MultiplayerManager::useDebug) return;
        const auto& opponent = RankManager::currentOpponent;
        TrySetText(section, ToText(RankManager::requestSection));
        TrySetText(winrate, ToText(RankManager::getWinRate()));
        // With an Integral of 1200 this reads "1200::" and then the opponent's track, or nothing
        // more while there is no opponent.
        TrySetText(Integral, ToText(RankManager::Integral) + "::" + (opponent ? opponent->Track : ""));
    }

private:
    Ref<Label> section;
    Ref<Label> winrate;
    Ref<Label> Integral;
};

class RankReset : public Component {
public:
    // Needs a Button on the same object.
    void OnStart() override { Get<Button>()->Clicked.Add(Action<>(this, &RankReset::ResetRank)); }

private:
    void ResetRank() {
        Log::Info("ranked races begin anew");
        // Both managers are set up anew before the flush, so that it comes after whatever they
        // change in the data.
        RankManager::Init();
        RankRewardManager::Init();
        DataManager::Flush();
    }
};

template struct Registered<RankSectionShow>;
template struct Registered<RankReset>;
