/*
 * Copies the version fields into statics when the component is created, so that they can be read
 * without it.
 */
#include "core/GameVersionManager.h"

#include "engine/Device.h"
#include "engine/scene/Fields.h"

template struct Registered<GameVersionManager>;

void GameVersionManager::Describe(Fields& fields) {
    fields("Version", Version);
    fields("VersionMP", VersionMP);
}

void GameVersionManager::OnCreate() {
    V = Version.empty() ? Device::AppVersion : Version;
    VMP = VersionMP;
}
