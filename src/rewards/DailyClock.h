#pragma once

#include "core/ServerTime.h"
#include "engine/Device.h"

// By this clock the days of daily prizes begin: the server's, in the player's time zone. In development
// builds it is the device's own, so that a day can be skipped.
inline DateTime DailyNow() { return Device::IsDevelopmentBuild ? DateTime::Now() : ServerTime::LocalNow(); }
