#pragma once

#include <string>
#include <vector>

#include "engine/render/Camera.h"
#include "level/IResettable.h"
#include "level/ISaveable.h"

class BikeControl;

// One layer of a backdrop. Its pictures stand side by side and come round again.
struct ParallaxLayer {
    std::string Name;
    std::vector<std::string> Sprite;  // "sheet&&name"
    vec3 DefaultPosition;
    vec3 DefaultSize{1};
    float Speed = 0;         // with the bike at its top speed: widths a second
    vec2 MinMaxDistance{0};  // its height with the bike lowest, and highest
    float DefaultSpeed = 0;  // with the bike standing
    float Start = 0;         // widths that it stands further right as a race begins

    void Describe(Fields& fields);
};

// The wash of light round the sun, over backdrop and road.
struct ParallaxSunlight {
    vec2 Middle{0};  // on the screen, from -1 to 1, in half heights
    float Height = 0;
    Color Tint{1, 1, 1, 0};

    void Describe(Fields& fields);
};

struct ParallaxType {
    std::vector<ParallaxLayer> ParallaxLayers;  // back to front
    vec3 Offset;
    ParallaxSunlight Sunlight;
    bool NotYetUsed = false;

    void Describe(Fields& fields);
};

struct ParallaxInfo {
    std::vector<ParallaxType> ParallaxTypes;  // by location
    int FallbackType = 0;

    void Describe(Fields& fields);
};

// A picture of a layer.
class ParallaxScrollObject : public Component {
public:
    void SetUp(vec3 place, float start);
    void UpdateMovement(float speed);
    void Reset() { Object().SetLocalPosition(_originalPos); }

private:
    vec3 _originalPos;
};

// The backdrop of a level: layers that move against the ride, each at its own pace.
class ParallaxBehaviour : public Component, public ISaveable, public IResettable {
public:
    void Load(const JsonNode& node) override;
    JsonNode Save() override;
    void Reset() override;

    void Describe(Fields& fields) override;
    void OnLateFrame() override;
    void OnBeforeDraw() override;

private:
    struct Layer {
        Ref<SceneObject> Object;
        std::vector<Ref<ParallaxScrollObject>> Tiles;  // none if it stands still
        float Speed;
        float DefaultSpeed;
        vec2 MinMax;
        float Height;
        vec3 Place;
        vec3 Size;
    };
    void NewParallax();
    void AddLayer(const ParallaxLayer& settings);
    Ref<ParallaxScrollObject> AddSpritesToLayer(const ParallaxLayer& settings, SceneObject& layer, int index,
                                                bool isCopy, int order);
    static void SetSunlight(const ParallaxSunlight& settings);
    void NewUpdateParallax();
    void FillView() const;

    Ref<SceneObject> _layers;
    Ref<SceneObject> _highPoint;
    Ref<SceneObject> _lowPoint;
    std::vector<Layer> _layersAll;
    vec3 _offset;
    Ref<BikeControl> _bike;
    bool _initialized = false;
};

// The camera of the backdrop opens its view with the main one, so that the horizon stays where it is.
class BackdropCamera : public Component {
public:
    static constexpr float UsualHalfHeight = 360;  // in pixels; backdrops are drawn for this
    static constexpr float UsualView = 85;         // and for this view of the main camera

    void OnBeforeDraw() override;
};
