/*
 * Sets the frame-rate target, picks a first HD setting from the device, and carries the setting
 * over to edge smoothing.
 */
#include "app/QualitySettingsManager.h"

#include "data/PlayerState.h"
#include "data/SettingsData.h"
#include "engine/Device.h"
#include "engine/base/Time.h"
#include "engine/render/Graphics.h"

void QualitySettingsManager::Init() {
    Time::TargetFrameRate = 300;
    // Later starts leave the player's own choice alone. Apart from the model named, a phone with
    // 512 MB begins without HD and one with 1024 MB with it; the memory limit applies to phones
    // alone.
    if (PlayerState::FirstTimer)
        SettingsManager::data().SetHD(Device::Model != "iPhone3,1" &&
                                      !(Device::IsPhone && Device::MemoryMegabytes < 700));
    UpdateQualityLevel();
}

void QualitySettingsManager::UpdateQualityLevel() {
    Graphics::SmoothsEdges = SettingsManager::data().GetHD();
}
