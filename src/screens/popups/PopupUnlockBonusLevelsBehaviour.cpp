/*
 * Sets the title and the button's command from the selected level's name, at each enabling. With
 * no level selected, or a name of fewer than three words, both stay as they were.
 */
#include "core/Utils.h"
#include "core/extensions/EngineUiExtensions.h"
#include "data/LevelData.h"
#include "data/Localization.h"
#include "engine/base/Text.h"
#include "engine/scene/Fields.h"
#include "screens/GameButtons.h"

// Tells how to open a bonus level: by sharing the game, or by inviting friends. The third word of the level's
// name decides.
class PopupUnlockBonusLevelsBehaviour : public Component {
public:
    void Describe(Fields& fields) override {
        fields("_fbTitle", _fbTitle);
        fields("_fbBtn", _fbBtn);
    }
    void OnCreate() override { defaultPanel = Object().Find("DefaultPanel"); }
    void OnEnable() override {
        const auto& level = LevelLineupManager::data().SelectedRecord();
        std::vector<std::string> words = level ? Split(level->Name, " ") : std::vector<std::string>();
        if (words.size() >= 3) {
            // An odd number asks for a post, an even one for an invitation: "Bonus Level 3" leaves
            // 1, "Bonus Level 4" leaves 0. Comparing with 0 and not with 1 covers negative odd
            // numbers too, as -3 % 2 is -1.
            bool isPost = Utils::ParseInt(words[2], 0) % 2 != 0;
            EngineUiExtensions::TrySetText(_fbTitle,
                                           Translated(isPost ? "UI:OpenWithPost" : "UI:OpenWithInvite"));
            if (_fbBtn) _fbBtn->command = isPost ? GameCommand::ShareFB : GameCommand::InviteFBFriends;
        }
        EngineUiExtensions::TrySetActive(defaultPanel, true);
    }

private:
    Ref<SceneObject> defaultPanel;
    Ref<Label> _fbTitle;
    Ref<UIButtonGameCommand> _fbBtn;
};

template struct Registered<PopupUnlockBonusLevelsBehaviour>;
