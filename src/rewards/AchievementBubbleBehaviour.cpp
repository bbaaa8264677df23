/*
 * Shows how many achievements wait to be claimed and hides itself when there are none. It counts
 * on being enabled and again whenever AchievementData reports a change, and a press sets the row
 * at which the list is to open.
 */
#include "core/extensions/EngineUiExtensions.h"
#include "data/AchievementData.h"
#include "engine/base/Text.h"
#include "engine/scene/Fields.h"

// The badge that counts the achievements that can be claimed.
class AchievementBubbleBehaviour : public Component, public IAchievementDataCallback {
public:
    void Check() const {
        using namespace EngineUiExtensions;
        std::size_t count = AchievementData::Instance().UnclaimedAchievements().size();
        // At zero the old text stays, which doesn't matter as the number is hidden below.
        if (count > 0) TrySetText(_number, ToText(static_cast<int>(count)));
        TrySetSceneObjectActive(_number, count > 0);
        TrySetActive(_bubble, count > 0);
    }
    // The type is ignored, since a change in any of them can alter the count.
    void Incremented(AchievementType) override { Check(); }
    // The list is long: whoever presses the badge wants to see what it counts.
    void OpenAtFirst() {
        const AchievementData& achievements = AchievementData::Instance();
        std::vector<AchievementType> types = achievements.UnclaimedAchievements();
        // Takes the first type waiting and turns it into its row. With none waiting, the place to
        // open at is left as it was.
        if (!types.empty()) AchievementService::SetOpenAt(achievements.IndexOfType(types.front()));
    }

    void Describe(Fields& fields) override {
        fields("_number", _number);
        fields("_bubble", _bubble);
        fields.Operation("OpenAtFirst", this, &AchievementBubbleBehaviour::OpenAtFirst);
    }
    void OnEnable() override {
        // Counts at once, because changes made while the badge was off were not reported to it.
        Check();
        AchievementData::Instance().AddListener(this);
    }
    void OnDisable() override { AchievementData::Instance().RemoveListener(this); }

private:
    Ref<Label> _number;
    Ref<SceneObject> _bubble;
};

template struct Registered<AchievementBubbleBehaviour>;
