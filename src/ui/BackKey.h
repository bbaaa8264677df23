#pragma once

#include <optional>

#include "engine/input/Input.h"
#include "engine/scene/SceneObject.h"

// Keys belong to the topmost screen, and to none while the game is loading.
class BackKey {
public:
    // Was it pressed in this frame, on the screen that holds the object? Everything on that screen hears it,
    // but not the screen that comes out when one of them closes it.
    static bool WasPressedOn(const SceneObject& object);
    static bool IsOnTop(const SceneObject& object);
};

// For those who play with the keyboard: a key that does what a finger on the object would do.
class KeyShortcut : public Component {
public:
    void Describe(Fields& fields) override;
    void OnFrame() override;
    void OnDisable() override { _held.reset(); }

private:
    bool IsWithinReach() const;
    void Press(Key key);
    void Release();

    std::vector<Key> Keys;
    std::optional<Key> _held;
    static inline int _usedIn = 0;  // each press is for one of them: the number of its frame
};
