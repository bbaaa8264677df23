/*
 * Joins app version, device model and system into one line and puts it on the label at the start.
 */
#include "core/VersionTitleBehaviour.h"

#include "engine/Device.h"
#include "engine/ui/Graphic.h"

template struct Registered<VersionTitleBehaviour>;

std::string VersionTitleBehaviour::GenerateVersionString() {
    return "Version: " + Device::AppVersion + ", Device: " + Device::Model + ", OS: " + Device::System;
}

void VersionTitleBehaviour::OnStart() { Get<Label>()->SetText(GenerateVersionString()); }
