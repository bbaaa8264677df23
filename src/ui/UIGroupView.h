#pragma once

#include <map>
#include <set>

#include "engine/base/Log.h"
#include "engine/scene/Fields.h"
#include "ui/UIView.h"

namespace qvt::core::ui {

template <class T>
class IGroupView {
public:
    virtual ~IGroupView() = default;
    virtual void SetState(const std::vector<T>& viewDatas) = 0;
    virtual bool IsActive() const = 0;
    virtual void SetActive(bool state) = 0;
};

// Gives a state to the view of a group, which must be of that kind.
template <class T>
bool HandState(const Component& group, const Ref<UIView<>>& view, const T& state) {
    Ref<IUIView<T>> typed = view.As<IUIView<T>>();
    if (typed) {
        typed->SetState(state);
    } else {
        Log::Error(group.Object().Path() + ": an element is missing, or is no view of this group's kind");
    }
    return static_cast<bool>(typed);
}

// Shows a list on the views that its template has for it; those without a state are hidden, and an empty list
// hides the group. A feature names its group by a class of its own:
//   class ShopItemRow : public UIGroupView<std::shared_ptr<ShopItemView::ViewData>> {};
template <class T>
class UIGroupView : public Component, public IGroupView<T> {
public:
    std::vector<Ref<UIView<>>> Elements;  // in the order of display

    bool IsActive() const override { return _active; }
    void SetActive(bool state) override {
        _active = state;
        Object().SetActive(state);
    }

    void SetState(const std::vector<T>& viewDatas) override {
        ShowObject(Object(), !viewDatas.empty());
        if (viewDatas.empty()) return;
        for (std::size_t i = viewDatas.size(); i < Elements.size(); ++i)
            if (Elements[i]) Elements[i]->SetActive(false);
        for (std::size_t i = 0; i < std::min(viewDatas.size(), Elements.size()); ++i)
            if (HandState(*this, Elements[i], viewDatas[i])) ShowObject(Elements[i]->Object(), true);
    }

    void Describe(Fields& fields) override { fields("Elements", Elements); }

protected:
    static void ShowObject(SceneObject& object, bool shows) {
        if (object.Active() != shows) object.SetActive(shows);
    }

private:
    bool _active = false;
};

// Keeps those on top that are shown already, known by their `ID`; new ones follow.
template <class T>
class UIIndexedGroupView : public UIGroupView<T> {
public:
    using UIGroupView<T>::Elements;

    void SetState(const std::vector<T>& viewDatas) override {
        this->ShowObject(this->Object(), !viewDatas.empty());
        if (viewDatas.empty()) return;
        std::vector<T> shown = Sort(viewDatas);
        for (std::size_t i = 0; i < Elements.size(); ++i) {
            bool isUsed = i < shown.size() && HandState(*this, Elements[i], shown[i]);
            if (Elements[i]) this->ShowObject(Elements[i]->Object(), isUsed);
        }
    }

private:
    static int IdOf(const T& state) {
        if constexpr (requires { state->ID; }) {
            return state ? state->ID : 0;
        } else {
            return state.ID;
        }
    }

    std::vector<T> Sort(const std::vector<T>& viewDatas) const {
        std::map<int, const T*> incoming;
        for (const T& state : viewDatas) incoming.emplace(IdOf(state), &state);
        std::vector<T> sorted;
        std::set<int> used;
        for (const Ref<UIView<>>& element : Elements) {
            Ref<IUIView<T>> view = element.template As<IUIView<T>>();
            if (!view) continue;
            auto found = incoming.find(IdOf(view->State()));
            if (found != incoming.end() && used.insert(found->first).second) sorted.push_back(*found->second);
        }
        for (const T& state : viewDatas)
            if (sorted.size() < Elements.size() && used.insert(IdOf(state)).second) sorted.push_back(state);
        return sorted;
    }
};

}  // namespace qvt::core::ui
