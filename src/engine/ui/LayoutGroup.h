#pragma once

#include "engine/ui/RectTransform.h"

// Places its children, or gives itself a size. It does so in every frame, parents first.
class LayoutController {
public:
    virtual ~LayoutController() = default;
    virtual void Arrange() = 0;
};

// What an object asks of the group that it is in; below 0: as its contents have it.
class LayoutElement : public Component {
public:
    vec2 Least{-1, -1};
    vec2 Preferred{-1, -1};
    float Stretch = 0;  // its share of the room that is left
    bool IsIgnored = false;

    void Describe(Fields& fields) override;
};

// Children beside or below each other.
class LinearGroup : public Component, public LayoutController {
public:
    float Spacing = 8;
    vec4 Padding{0};              // left, top, right, bottom
    vec2 ChildPlace{0.5f, 0.5f};  // of the children in the room that is left, from 0 to 1
    bool FillsAcross = false;     // children are as wide (in a row: as high) as the group
    bool SizesChildren = false;   // children take their preferred size

    void Arrange() override;
    vec2 PreferredSize() const;
    void Describe(Fields& fields) override;

protected:
    explicit LinearGroup(int way) : _way(way) {}

private:
    int _way;  // 0: a row, 1: a column from the top
};

class HorizontalGroup : public LinearGroup {
public:
    HorizontalGroup() : LinearGroup(0) {}
};

class VerticalGroup : public LinearGroup {
public:
    VerticalGroup() : LinearGroup(1) {}
};

class GridGroup : public Component, public LayoutController {
public:
    vec2 CellSize{100, 100};
    vec2 Spacing{8, 8};
    vec4 Padding{0};    // left, top, right, bottom
    int Columns = 0;    // 0: as many as there is room for
    float LastRow = 0;  // where a last row that isn't full stands: 0 left, 0.5 in the middle, 1 right

    void Arrange() override;
    vec2 PreferredSize() const;
    void Describe(Fields& fields) override;

private:
    int ColumnCount() const;
};

// Makes its rectangle as large as its contents want it.
class ContentFitter : public Component, public LayoutController {
public:
    bool Width = false;
    bool Height = true;

    void Arrange() override;
    void Describe(Fields& fields) override;
};

// Children that count in a layout: shown, with a rectangle, not ignored.
std::vector<Ref<RectTransform>> LaidOutChildren(const SceneObject& object);
vec2 PreferredSizeOf(SceneObject& object);
