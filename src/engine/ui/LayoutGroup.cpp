/*
 * Measures and places the children of rows, columns and grids, and fits rectangles to their
 * contents. Measuring goes down through nested groups: a group asks PreferredSizeOf for a child,
 * which may ask the group on that child in turn. Arranging goes only one level deep: it writes
 * anchors, size and position into each child's RectTransform and has it placed at once.
 */
#include "engine/ui/LayoutGroup.h"

#include <algorithm>
#include <cmath>

#include "engine/scene/Fields.h"
#include "engine/ui/Graphic.h"

template struct Registered<LayoutElement>;
template struct Registered<HorizontalGroup>;
template struct Registered<VerticalGroup>;
template struct Registered<GridGroup>;
template struct Registered<ContentFitter>;

std::vector<Ref<RectTransform>> LaidOutChildren(const SceneObject& object) {
    std::vector<Ref<RectTransform>> children;
    for (int i = 0; i < object.ChildCount(); ++i) {
        SceneObject& child = object.Child(i);
        Ref<LayoutElement> element = child.Get<LayoutElement>();
        if (!child.Active() || child.IsLeaving() || (element && element->IsIgnored)) continue;
        if (Ref<RectTransform> rectangle = child.Get<RectTransform>()) children.push_back(rectangle);
    }
    return children;
}

// The first of row or column, grid and graphic decides, so a group with a background picture is
// sized by its children. Then the LayoutElement has its say on each axis: contents 120 wide with a
// Least of 150 become 150, and a Preferred of 0 counts, too.
vec2 PreferredSizeOf(SceneObject& object) {
    vec2 size(0);
    if (Ref<LinearGroup> group = object.Get<LinearGroup>()) {
        size = group->PreferredSize();
    } else if (Ref<GridGroup> cells = object.Get<GridGroup>()) {
        size = cells->PreferredSize();
    } else if (Ref<Graphic> graphic = object.Get<Graphic>()) {
        size = graphic->PreferredSize();
    }
    if (Ref<LayoutElement> element = object.Get<LayoutElement>()) {
        for (int way = 0; way < 2; ++way) {
            if (element->Preferred[way] >= 0) size[way] = element->Preferred[way];
            if (element->Least[way] >= 0) size[way] = std::max(size[way], element->Least[way]);
        }
    }
    return size;
}

void LayoutElement::Describe(Fields& fields) {
    fields("Least", Least);
    fields("Preferred", Preferred);
    fields("Stretch", Stretch);
    fields("IsIgnored", IsIgnored);
}

// --- Rows and columns ---

void LinearGroup::Describe(Fields& fields) {
    fields("Spacing", Spacing);
    fields("Padding", Padding);
    fields("ChildPlace", ChildPlace);
    fields("FillsAcross", FillsAcross);
    fields("SizesChildren", SizesChildren);
}

// A LayoutElement makes its child take the preferred size even where SizesChildren is off; others
// keep their own size.
static vec2 WantedSize(RectTransform& child, bool sizesChildren) {
    return sizesChildren || child.Get<LayoutElement>() ? PreferredSizeOf(child.Object()) : child.Size();
}

vec2 LinearGroup::PreferredSize() const {
    vec2 size(0);
    int count = 0;
    for (const Ref<RectTransform>& child : LaidOutChildren(Object())) {
        vec2 wanted = WantedSize(*child, SizesChildren) * vec2(child->Object().LocalScale());
        // Spacing goes before each child but the first: three of 50 with 8 between them take 166.
        size[_way] += wanted[_way] + (count++ ? Spacing : 0);
        size[1 - _way] = std::max(size[1 - _way], wanted[1 - _way]);
    }
    return size + vec2(Padding.x + Padding.z, Padding.y + Padding.w);
}

void LinearGroup::Arrange() {
    Ref<RectTransform> own = Get<RectTransform>();
    if (!own) return;
    Rect rect = own->Rect();
    rect = {rect.min + vec2(Padding.x, Padding.w),
            rect.size - vec2(Padding.x + Padding.z, Padding.y + Padding.w)};
    std::vector<Ref<RectTransform>> children = LaidOutChildren(Object());
    std::vector<vec2> sizes;
    float used = 0, stretch = 0;
    for (const Ref<RectTransform>& child : children) {
        vec2 size = WantedSize(*child, SizesChildren);
        if (FillsAcross) size[1 - _way] = rect.size[1 - _way];
        sizes.push_back(size);
        used += size[_way] * child->Object().LocalScale()[_way] + (sizes.size() > 1 ? Spacing : 0);
        if (Ref<LayoutElement> element = child->Get<LayoutElement>()) stretch += element->Stretch;
    }
    float rest = rect.size[_way] - used;
    // Shares the rest by weight: of 90, stretches of 1 and 2 get 30 and 60. Nothing is then left
    // for ChildPlace to shift along the group.
    if (stretch > 0 && rest > 0) {
        for (std::size_t i = 0; i < children.size(); ++i)
            if (Ref<LayoutElement> element = children[i]->Get<LayoutElement>())
                sizes[i][_way] += rest * element->Stretch / stretch;
        rest = 0;
    }
    // The rest is negative when the children are too long; at 0.5 they then stick out equally at
    // both ends. Along a column this counts from the top, but across a row ChildPlace.y counts
    // from the bottom.
    float place = rest * ChildPlace[_way];
    for (std::size_t i = 0; i < children.size(); ++i) {
        RectTransform& child = *children[i];
        vec2 scale(child.Object().LocalScale());
        vec2 size = sizes[i] * scale;
        vec2 corner;
        corner[_way] = _way == 0 ? rect.min.x + place : rect.Max().y - place - size.y;
        corner[1 - _way] = rect.min[1 - _way] + (rect.size[1 - _way] - size[1 - _way]) * ChildPlace[1 - _way];
        vec2 outer = own->Rect().min;
        child.AnchorMin = child.AnchorMax = vec2(0);
        child.SizeDelta = sizes[i];
        // The sizes are before scaling, but the pivot lies within the scaled size, which is what
        // the child takes up here.
        child.Position = corner - outer + child.Pivot * size;
        // Places it at once: during a ParentsFirst pass, its own children may read its stored
        // rectangle without working it out again.
        child.Rect();
        place += size[_way] + Spacing;
    }
}

// --- Grids ---

void GridGroup::Describe(Fields& fields) {
    fields("CellSize", CellSize);
    fields("Spacing", Spacing);
    fields("Padding", Padding);
    fields("Columns", Columns);
    fields("LastRow", LastRow);
}

int GridGroup::ColumnCount() const {
    if (Columns > 0) return Columns;
    float width = Get<RectTransform>()->Size().x - Padding.x - Padding.z;
    // n cells have n - 1 gaps, so one more gap makes the division even: 316 wide with cells of 100
    // and gaps of 8 gives 324.5 / 108, so 3. The 0.5 absorbs rounding, and at least one column
    // keeps the divisions by it valid.
    return std::max(1, static_cast<int>((width + Spacing.x + 0.5f) / (CellSize.x + Spacing.x)));
}

vec2 GridGroup::PreferredSize() const {
    int count = static_cast<int>(LaidOutChildren(Object()).size()), columns = ColumnCount();
    int rows = (count + columns - 1) / columns;
    vec2 cells(std::min(count, columns), rows);
    vec2 gaps(std::max(cells.x - 1, 0.0f), std::max(cells.y - 1, 0.0f));
    return cells * CellSize + gaps * Spacing + vec2(Padding.x + Padding.z, Padding.y + Padding.w);
}

void GridGroup::Arrange() {
    std::vector<Ref<RectTransform>> children = LaidOutChildren(Object());
    int columns = ColumnCount(), index = 0, count = static_cast<int>(children.size());
    // Seven in three columns leave a rest of 1 from index 6 on; a LastRow of 0.5 moves it by (3 -
    // 1) * 0.5, to the middle column. A single row that isn't full stays at the left, as no index
    // reaches count.
    int rest = count % columns, firstOfRest = rest > 0 && count > columns ? count - rest : count;
    for (const Ref<RectTransform>& child : children) {
        vec2 cell(index % columns, index / columns);
        if (index >= firstOfRest) cell.x += static_cast<float>(columns - rest) * LastRow;
        vec2 corner = vec2(Padding.x, -Padding.y) + cell * (CellSize + Spacing) * vec2(1, -1);
        child->AnchorMin = child->AnchorMax = vec2(0, 1);
        child->SizeDelta = CellSize;
        // corner is the upper left one of the cell, so a pivot at half height lies half a cell
        // below it.
        child->Position = corner + vec2(child->Pivot.x, child->Pivot.y - 1) * CellSize;
        child->Rect();
        ++index;
    }
}

// --- Own size ---

void ContentFitter::Describe(Fields& fields) {
    fields("Width", Width);
    fields("Height", Height);
}

// Measures what is on its own object, a group or a graphic. An axis that is switched off keeps its
// present size.
void ContentFitter::Arrange() {
    Ref<RectTransform> rectangle = Get<RectTransform>();
    if (!rectangle) return;
    vec2 wanted = PreferredSizeOf(Object()), size = rectangle->Size();
    if (Width) size.x = wanted.x;
    if (Height) size.y = wanted.y;
    rectangle->SetSize(size);
    rectangle->Rect();
}
