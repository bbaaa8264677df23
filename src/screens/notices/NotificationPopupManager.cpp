/*
 * Offers advice about the selected level in a sliding notice and carries it out on a tap. AddPopup
 * keeps the type, finds or creates the slider and fills it from GetData, which also sets
 * _dataReady to say whether there is anything to show. HandleTap relies on the _type and _bike
 * left by that call, so they must not change while the notice is up.
 */
#include "screens/notices/NotificationPopupManager.h"

#include "data/BikeData.h"
#include "data/LevelData.h"
#include "data/Localization.h"
#include "engine/base/Text.h"
#include "engine/resources/Resources.h"
#include "engine/scene/Template.h"
#include "race/GameManager.h"
#include "screens/LeavingGate.h"
#include "ui/UIManager.h"

template struct Registered<NotificationPopupManager>;

void NotificationPopupManager::AddPopup(NotificationPopupType type, const std::string& /*meta*/) {
    _type = type;
    // PopupSliderBehaviour::Init gives its object this name, so a later call finds the same slider
    // and fills it anew.
    Ref<SceneObject> notice = Object().Find("Notification");
    if (!notice) notice = Resources::Load<Template>("Prefabs/UI/Popup/PopupSlider")->Create(&Object());
    PopupSliderBehaviour& slider = notice->GetOrAdd<PopupSliderBehaviour>();
    slider.Init();
    slider.SetData(GetData(), type);
    // With no level selected, or no bike to suggest, the slider gets no delegate and isn't told to
    // show.
    if (!_dataReady) return;
    slider.SetDelegate({this, &NotificationPopupManager::HandleTap});
    slider.Show(true);
}

std::vector<std::string> NotificationPopupManager::GetData() {
    _dataReady = false;
    // The order is that of SetData: title, message, seconds, text beside the arrow. The "8" below
    // therefore keeps the notice up for eight seconds, the "3" for three.
    std::vector<std::string> data(4);
    const auto& level = LevelLineupManager::data().SelectedRecord();
    if (_type == NotificationPopupType::PERFORMANCE && level) {
        data = {Translated("UI:PopupSlider:Recommended Power"), ToText(level->RecomPerformance), "8",
                Translated("UI:PopupSlider:Upgrade")};
        _dataReady = true;
    } else if (_type == NotificationPopupType::RECBIKE && level) {
        _bike = BikeLineupManager::data().GetPreferedBikeByLevel();
        // _dataReady is still false here, which keeps AddPopup from showing the notice.
        if (!_bike) return data;
        std::string name = _bike->BikeGarageRecord ? _bike->BikeGarageRecord->DisplayName : "";
        data = {Translated("Maybe Try This Bike!"), Fill(Translated("Try the {0}"), {name}), "3", ""};
        _dataReady = true;
    }
    return data;
}

static void GoToGarage(const std::shared_ptr<BikeRecord>& bike) {
    LeavingGate::EndRace([&] { UIManager::ShowGarageWithSelectedBike(bike, false); });
}

void NotificationPopupManager::HandleTap() {
    if (_type == NotificationPopupType::PERFORMANCE) GoToGarage(BikeLineupManager::data().GetSelected());
    if (_type == NotificationPopupType::RECBIKE && _bike) {
        // A locked bike can't be ridden now, so the tap leads to it in the garage. One that is
        // unlocked becomes the selected bike, and the race starts over.
        if (_bike->IsLocked()) {
            GoToGarage(_bike);
        } else {
            BikeLineupManager::data().SetSelectedByBike(_bike);
            GameManager::ExecuteCommand(GameCommand::HardReset);
        }
    }
    Destroy();  // the next one has a manager of its own
}

// The screen that holds such notices. It waits until somebody needs it.
class PopupSliderContainerBehaviour : public Component {
public:
    void OnStart() override {
        // Asked first, because a toggle would open the screen if it were closed.
        if (UIManager::IsScreenActive(GameScreenType::PopupSliderContainer))
            UIManager::ToggleScreen(GameScreenType::PopupSliderContainer);
    }
};

template struct Registered<PopupSliderContainerBehaviour>;
