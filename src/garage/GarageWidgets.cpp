/*
 * Fills two small garage labels, the star count each time its panel is enabled and a switch's text
 * on request, both found by their paths in the scene.
 */
#include "garage/GarageWidgets.h"

#include "core/extensions/EngineUiExtensions.h"
#include "data/DataManager.h"
#include "engine/base/Text.h"

template struct Registered<GarageStarsBehaviour>;
template struct Registered<GarageToggleBehaviour>;

void GarageStarsBehaviour::OnCreate() {
    _starsCount = Object().Find<Label>("StarsBasePanel/StarsPanel/StarsCount");
}

void GarageStarsBehaviour::SetStars() {
    // Can be called before OnCreate has found the label, so it is looked up here if needed.
    if (!_starsCount) OnCreate();
    EngineUiExtensions::TrySetText(_starsCount, ToText(DataManager::Stars()));
}

void GarageToggleBehaviour::OnCreate() {
    _on = Object().Find<Label>("Off/On/Text");
    _off = Object().Find<Label>("Off/Text");
}

void GarageToggleBehaviour::SetLabels(const std::string& text) {
    EngineUiExtensions::TrySetText(_on, text);
    EngineUiExtensions::TrySetText(_off, text);
}
