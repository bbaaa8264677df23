#pragma once

#include "engine/ui/Graphic.h"
#include "ui/UIGroupView.h"

// What the result of a race against another player shows of the two.

struct PostMultiplayerTimeViewData {
    std::string TimeFinal1;  // the player's
    std::string TimeFinal2;
    bool operator==(const PostMultiplayerTimeViewData&) const = default;
};

class PostMultiplayerTimeView : public qvt::core::ui::UIView<PostMultiplayerTimeViewData> {
public:
    using VieData = PostMultiplayerTimeViewData;
    void Render() override;
    void Describe(Fields& fields) override;

private:
    Ref<Label> TimeFinal1Text;
    Ref<Label> TimeFinal2Text;
};

// A trick, and the time that it brought each of them.
struct PostMultiplayerTimeTrickData {
    std::string TrickName;
    std::string Time1;
    Color Color1;
    std::string Time2;
    Color Color2;
    bool operator==(const PostMultiplayerTimeTrickData&) const = default;
};

// No template has it yet.
class PostMultiplayerTimeTrick : public qvt::core::ui::UIView<PostMultiplayerTimeTrickData> {
public:
    using ViewData = PostMultiplayerTimeTrickData;
    void Render() override;
    void Describe(Fields& fields) override;

private:
    Ref<Label> TrickNameText;
    Ref<Label> Time1Text;
    Ref<Label> Time2Text;
};

// A trick, and how often it was done.
struct PostMultiplayerTrickData {
    std::string TrickNameText;
    std::string TrickCountText;
    bool operator==(const PostMultiplayerTrickData&) const = default;
};

// No template has it yet.
class PostMultiplayerTrick : public qvt::core::ui::UIView<PostMultiplayerTrickData> {
public:
    using ViewData = PostMultiplayerTrickData;
    void Render() override;
    void Describe(Fields& fields) override;

private:
    Ref<Label> TrickName;
    Ref<Label> TrickCount;
};

// No template has it yet.
class PostMultiplayerTimeTricks : public qvt::core::ui::UIGroupView<PostMultiplayerTimeTrickData> {};
// No template has it yet.
class PostMultiplayerTricks : public qvt::core::ui::UIGroupView<PostMultiplayerTrickData> {};
