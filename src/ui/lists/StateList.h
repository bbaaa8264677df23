#pragma once

#include <algorithm>

#include "engine/scene/Fields.h"
#include "engine/ui/ScrollView.h"
#include "ui/UIView.h"

namespace qvt::core::ui {

class IStateList {
public:
    virtual ~IStateList() = default;
    virtual void FillCell(int index, SceneObject& cell) = 0;
};

// Asks the list above it what to show. The list puts it on its cells.
class StateListCell : public Component {
public:
    void ScrollCellIndex(int index) {
        if (Ref<IStateList> list = GetInParents<IStateList>()) list->FillCell(index, Object());
    }
    void Describe(Fields& fields) override {
        fields.Operation("ScrollCellIndex", this, &StateListCell::ScrollCellIndex);
    }
};

// Shows one state after the other on the cells of the `RecyclingList` beside it, whose pattern carries a view
// of that kind. A feature names its list by a class of its own:
//   class UpgradeStorageScroll : public StateList<UpgradeStorageItemData> {};
template <class T>
class StateList : public Component, public IStateList {
public:
    // Keeps its place, unless there are more or fewer of them now.
    void SetState(std::vector<T> states) {
        Prepare();
        bool isSameLength = _states.size() == states.size();
        _states = std::move(states);
        if (isSameLength) {
            _cells->RefreshCells();
        } else {
            Focus(0);
        }
    }
    // The same from left to right: a few stand in the middle, many can be scrolled.
    void SetRow(std::vector<T> states, float mostWidth) {
        Prepare();
        float cell = _cells->Cell->template Get<RectTransform>()->SizeDelta.x + _cells->Spacing;
        float width = cell * static_cast<float>(states.size()) - _cells->Spacing;
        Ref<RectTransform> view = Get<RectTransform>();
        view->SetSize({std::min(mostWidth, width), view->Size().y});
        SetState(std::move(states));
    }
    const std::vector<T>& States() const { return _states; }

    // Scrolls so that this one comes first.
    void Focus(int index) {
        Prepare();
        _cells->RefillCellsWithStartIndexAndItemCount(index, static_cast<int>(_states.size()));
    }

    void FillCell(int index, SceneObject& cell) override {
        Ref<IUIView<T>> view = cell.GetInChildren<IUIView<T>>(true);
        if (view && index >= 0 && index < static_cast<int>(_states.size()))
            view->SetState(_states[static_cast<std::size_t>(index)]);
    }

    void OnCreate() override { Prepare(); }

private:
    void Prepare() {
        if (_cells) return;
        _cells = Get<RecyclingList>();
        _cells->Cell->SetActive(false);
        _cells->Cell->GetOrAdd<StateListCell>();
    }

    Ref<RecyclingList> _cells;
    std::vector<T> _states;
};

}  // namespace qvt::core::ui
