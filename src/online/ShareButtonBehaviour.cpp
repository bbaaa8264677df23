#include "engine/scene/Component.h"
#include "engine/scene/Fields.h"
#include "online/ShareManager.h"

// What a button for sharing has to know. No template has it yet.
class ShareButtonBehaviour : public Component {
public:
    int Coins = ShareManager::ShareCoinReward;
    bool ThisTotallyIsMultiplayerBelieveMe = false;
    bool visible = true;
    bool updatePointerOnce = true;

    void Describe(Fields& fields) override {
        fields("Coins", Coins);
        fields("ThisTotallyIsMultiplayerBelieveMe", ThisTotallyIsMultiplayerBelieveMe);
        fields("visible", visible);
        fields("updatePointerOnce", updatePointerOnce);
    }
};

template struct Registered<ShareButtonBehaviour>;
