/*
 * Starts the engine, at Splash unless the options name a scene; languages must be initialized
 * before the message is translated.
 */
#include "data/Localization.h"
#include "engine/Engine.h"

int main(int argc, char** argv) {
    Engine::Options options = Engine::Options::Parse(argc, argv);
    if (options.scene.empty()) options.scene = "Splash";
    Localization::Instance().Initialize();
    options.isOpenAlready = Translated("App:IsOpenAlready");
    return Engine::Run(options);
}
