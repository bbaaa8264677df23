#pragma once

#include "engine/ui/Graphic.h"
#include "online/LeaderboardList.h"

// A rider in a leaderboard.
class LeaderboardEntryBehaviour : public Component {
public:
    static constexpr int LastPlace = 200;  // beyond it the player's own row stands below the list

    void setData(std::shared_ptr<LeaderboardRecord> record);

    void Describe(Fields& fields) override;

private:
    void SetPosition(int position);
    void ShowPicture(std::string fbid, Ref<Sprite> picture);
    Ref<Sprite> RiderOf(const std::string& name) const;

    std::shared_ptr<LeaderboardRecord> _data;
    Ref<SceneObject> leaderboardPanel;
    Ref<SceneObject> _highlight;
    Ref<Label> _position;
    Ref<Label> _name;
    Ref<Label> _cups;
    Ref<Image> _cupIcon;
    Ref<Image> _integralIcon;

    Ref<Image> _picture;
    Ref<Image> _defaultPicture;
    std::vector<Ref<Sprite>> _riders;  // for those without a picture of their own
    std::vector<Ref<SceneObject>> _frames;

    Ref<Image> _topThree;
    Ref<Sprite> firstPlace;
    Ref<Sprite> secondPlace;
    Ref<Sprite> thirdPlace;
    Color firstColor;
    Color secondColor;
    Color thirdColor;
    Color defaultColor;
};

// The list calls it by the number of the row that its cell is to show.
class LeaderboardScrollIndexCallback : public Component {
public:
    void ScrollCellIndex(int idx);

    void Describe(Fields& fields) override;

private:
    Ref<LeaderboardEntryBehaviour> _entryBehaviour;
};
