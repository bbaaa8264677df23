#pragma once

#include <memory>

#include "engine/ui/ScrollView.h"
#include "ui/TrelWindow.h"

struct AchievementsTabData {
    int OpenAt = 0;  // the row that comes first
    int Count = 0;
};

// The screen of achievements. `AchievementsScrollIndexCallback` fills the cells of its list.
class AchievementsTabBehaviour : public qvt::core::ui::TrelWindow<AchievementsTabData> {
public:
    GameScreenType ScreenType() const override { return GameScreenType::Achievements; }
    void SetState(const AchievementsTabData& state) override;
    void Describe(Fields& fields) override;

protected:
    NewController MakeController() const override;

private:
    Ref<RecyclingList> loopVerticalScrollRect;
};

class AchievementsTabController : public qvt::core::ui::TrelController<AchievementsTabData> {
public:
    void OnWindowBound() override;
    void OnOpen() override;
    void PlayAnimation(int boosterIndex, int amount);  // a booster that was claimed
};
