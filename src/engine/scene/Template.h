#pragma once

#include <memory>
#include <string>

#include "engine/resources/Asset.h"
#include "engine/scene/SceneObject.h"

// A packed object tree, copied into the scene with `Create`.
//
//   { "name": "Elevator", "tag": "IntElevator", "layer": 8, "active": false,
//     "at": [0, 1.5], "turn": 30, "scale": 2,        // or [x, y, z] each; "turn" in degrees, about z
//     "use": "parts/solid-plank",                    // begins as a copy of that template
//     "components": { "ElevatorBehaviour": { "Platform": "Platform" }, "AudioSource#2": {} },
//     "children": [ ... ],                           // added to those of the used one
//     "change": { "Lift/Bolt": { ... } } }           // alters what the used one brought
//
// Any component may also be switched off with "enabled": false. A link to an object is a path from the
// record's own object ("..", "Lift/Platform"); one to a component finds it by its type there, or is written
// "Platform:AudioSource#2".
class Template : public Asset {
public:
    ~Template() override;

    // A copy in the scene, shown if the template is active. Under the parent it keeps the template's local
    // pose.
    SceneObject& Create(SceneObject* parent = nullptr) const;
    SceneObject& CreateInactive(SceneObject* parent = nullptr) const;
    const SceneObject& Original() const { return *_original; }

    // Reads a template from its text. Mistakes are logged with file and place, and counted.
    static std::unique_ptr<Template> Read(const std::string& path, const std::string& text);
    static int MistakeCount();

private:
    std::unique_ptr<SceneObject> _original;
};
