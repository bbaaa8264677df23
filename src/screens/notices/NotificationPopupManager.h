#pragma once

#include <memory>

#include "screens/notices/PopupSliderBehaviour.h"

class BikeRecord;

// Suggests another bike, or an upgrade, for the level that is ridden. No template has it yet.
class NotificationPopupManager : public Component {
public:
    void AddPopup(NotificationPopupType type, const std::string& meta);

private:
    std::vector<std::string> GetData();
    void HandleTap();

    NotificationPopupType _type = NotificationPopupType::DEFAULT;
    bool _dataReady = false;
    std::shared_ptr<BikeRecord> _bike;
};
