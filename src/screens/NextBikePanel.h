#pragma once

#include "data/BikeRequirements.h"
#include "engine/animation/Animator.h"
#include "engine/ui/Graphic.h"
#include "screens/PostGameCoinBehaviour.h"
#include "screens/StarsPanel.h"
#include "ui/UIButtonSimpleDelegate.h"

class BikeRecord;

// After a race: the stars that it earned, and what is missing for the next rider.

// One of his goals, as a bar that fills.
class BikeRequirementRowBehaviour : public Component {
public:
    enum class Status { None, Enabled, Disabled };
    void Setup(const std::string& text, Status status);
    void SetType(AchievementType type);
    void Fill(float before, float now);  // from its part before the race to that after it

    void Describe(Fields& fields) override;

private:
    Ref<Image> _icon;
    Ref<Label> _text;
    Ref<Image> _fill;
    Ref<Image> _enabled;
    Ref<Image> _disabled;
    Ref<SceneObject> _newStars;  // only stars fly into it
};

class PostGameBikeRequirementsBehaviour : public Component {
public:
    void SetRequirements(const std::vector<std::shared_ptr<BikeRequirementInfo>>& requirements);

    void Describe(Fields& fields) override;

private:
    std::vector<Ref<BikeRequirementRowBehaviour>> _requirements;
};

class PostGameNextBikeBehaviour : public Component {
public:
    static std::shared_ptr<BikeRecord> GetBikeForPostGame();  // none if all riders are there
    static bool CanGoToNextLevel();                           // within the chapter
    void Hide();

    void Describe(Fields& fields) override;
    void OnEnable() override;

private:
    void ShowButton();
    void ShowRequirementInfo();
    void PressedButton();

    Ref<SceneObject> _panel;
    Ref<PostGameBikeRequirementsBehaviour> _requirements;
    Ref<UIButtonSimpleDelegate> _button;
    Ref<Label> _completedText;
    Ref<SceneObject> _nextBikeText;
    Ref<SceneObject> _glow;
    std::shared_ptr<BikeRecord> _bike;
};

// The picture of the next rider.
class PostCharacterBehaviour : public Component {
public:
    void Describe(Fields& fields) override;
    void OnCreate() override;
    void OnEnable() override;

private:
    void Show(const std::shared_ptr<BikeRecord>& bike) const;

    Ref<Image> BikeImage;
    Ref<SceneObject> _lock;
};

// Lets the stars land one after another.
class FinishTierPanelBehaviour : public PostGameCoinBehaviour {
public:
    void StartStar(std::size_t index) { SetSpeed(index, 1); }
    void StopStar(std::size_t index) { SetSpeed(index, 0); }
    void OnStarFinish(int starIndex);

    void Describe(Fields& fields) override;
    void OnEnable() override;

private:
    static int StarsEarned();
    void SetSpeed(std::size_t index, float speed);
    void LetFly(std::size_t index) const;

    std::vector<Ref<StarAnimationEvents>> _stars;
    std::vector<Ref<Animator>> _smallStars;  // they fly from there into the next rider's progress
    Ref<SceneObject> _glow;                  // behind them, if there are any
    bool _canShowSmallStars = false;
};
