#pragma once

#include <string>

#include "engine/scene/Component.h"

// The game's version, as requests to the game server name it.
class GameVersionManager : public Component {
public:
    std::string Version;  // empty: the application's
    std::string VersionMP;

    static inline std::string V;
    static inline std::string VMP;

    void Describe(Fields& fields) override;
    void OnCreate() override;  // the first request goes out as the scene starts
};
