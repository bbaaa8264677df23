#include "garage/GarageWidgets.h"

#include "core/extensions/EngineUiExtensions.h"
#include "data/DataManager.h"
#include "engine/base/Text.h"

template struct Registered<GarageStarsBehaviour>;
template struct Registered<GarageToggleBehaviour>;

void GarageStarsBehaviour::OnCreate() {
    if (Ref<SceneObject> count = Object().Find("StarsBasePanel/StarsPanel/StarsCount"))
        _starsCount = count->Get<Label>();
}

void GarageStarsBehaviour::SetStars() {
    if (!_starsCount) OnCreate();
    EngineUiExtensions::TrySetText(_starsCount, ToText(DataManager::Stars()));
}

void GarageToggleBehaviour::OnCreate() {
    if (Ref<SceneObject> text = Object().Find("Off/On/Text")) _on = text->Get<Label>();
    if (Ref<SceneObject> text = Object().Find("Off/Text")) _off = text->Get<Label>();
}

void GarageToggleBehaviour::SetLabels(const std::string& text) {
    EngineUiExtensions::TrySetText(_on, text);
    EngineUiExtensions::TrySetText(_off, text);
}
