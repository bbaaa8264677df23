/*
 * Opens each screen in turn and looks for click listeners that no finger can reach. A grid of
 * points is laid over the display, and at each point the foremost hit tells who would get the
 * click. Listeners further up the hierarchy are suspects until some other point reaches them.
 */
#include <gtest/gtest.h>

#include <set>

#include "engine/render/Display.h"
#include "engine/scene/EnumNames.h"
#include "engine/scene/Scene.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/UiEvents.h"
#include "support/Journey.h"
#include "ui/UIManager.h"

// Those that listen for a click, while something within them keeps every finger for itself.
static std::set<SceneObject*> Deaf() {
    constexpr float Grid = 12;  // pixels
    std::set<SceneObject*> deaf, reached;
    vec2 size = Display::Size();
    for (float y = Grid / 2; y < size.y; y += Grid) {
        for (float x = Grid / 2; x < size.x; x += Grid) {
            auto hits = Ui::HitsAt({x, y});
            if (hits.empty()) continue;
            // The nearest listener gets the click; the ones above it, collected in the loop below,
            // go without at this point.
            auto listener = UiEvents::Listener(hits.front(), Callback::PointerClick);
            reached.insert(listener.Get());
            while (listener) {
                listener = UiEvents::Listener(listener->Parent(), Callback::PointerClick);
                deaf.insert(listener.Get());
            }
        }
    }
    // The climb ends with a null entry, which goes too. A panel with a button on it stays out of
    // the result if its free area was hit anywhere.
    std::erase_if(deaf, [&](SceneObject* object) { return !object || reached.contains(object); });
    return deaf;
}

TEST(Buttons, HearAFingerOnEveryScreen) {
    Journey game;
    game.Start();
    for (int i = 0; i < static_cast<int>(std::size(EnumNames<GameScreenType>)); ++i) {
        auto type = static_cast<GameScreenType>(i);
        // Values without a name are gaps in the enum, not screens.
        if (EnumNames<GameScreenType>[i].empty()) continue;
        UIManager::ToggleScreen(type, true);
        game.Wait(1);
        if (Ref<SceneObject> screen = UIManager::GetScreen(type)) {
            for (auto top = UIManager::TopScreen(); top && top != screen; top = UIManager::TopScreen())
                top->SetActive(false);  // it came by itself
            game.Wait(0.1f);
            for (const SceneObject* object : Deaf()) ADD_FAILURE() << object->Path() << " is deaf";
        }
        UIManager::ToggleScreen(type, false);
    }
}
