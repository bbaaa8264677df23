/*
 * Builds a level's backdrop from a settings file and moves it with the bike. Loading sets the two
 * height marks, picks a backdrop by the level's location and creates its layers; until that has
 * worked, the frame methods do nothing. From then on the late frame scrolls the layers that have
 * tiles and shifts them up or down, while the step before drawing fits the layers without tiles to
 * the camera's view. A reset puts the tiles back where they began.
 */
#include "level/ParallaxBehaviour.h"

#include <cmath>

#include "bike/BikeControl.h"
#include "bike/BikeStateData.h"
#include "bike/RagdollBehaviour.h"
#include "core/persistance/Settings.h"
#include "core/resources/AtlasHelper.h"
#include "core/serialization/JSONHelper.h"
#include "data/LevelData.h"
#include "data/LevelState.h"
#include "data/RaceState.h"
#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/base/Time.h"
#include "engine/render/Display.h"
#include "engine/render/Renderer.h"
#include "engine/scene/Fields.h"
#include "engine/scene/Scene.h"
#include "level/ScreenPicture.h"

template struct Registered<ParallaxScrollObject>;
template struct Registered<ParallaxBehaviour>;
template struct Registered<BackdropCamera>;

// --- Settings ---

void ParallaxLayer::Describe(Fields& fields) {
    fields("Name", Name);
    fields("Sprite", Sprite);
    fields("DefaultPosition", DefaultPosition);
    fields("DefaultSize", DefaultSize);
    fields("Speed", Speed);
    fields("MinMaxDistance", MinMaxDistance);
    fields("DefaultSpeed", DefaultSpeed);
    fields("Start", Start);
}

void ParallaxSunlight::Describe(Fields& fields) {
    fields("Middle", Middle);
    fields("Height", Height);
    fields("Tint", Tint);
}

void ParallaxType::Describe(Fields& fields) {
    fields("ParallaxLayers", ParallaxLayers);
    fields("Offset", Offset);
    fields("Sunlight", Sunlight);
    fields("NotYetUsed", NotYetUsed);
}

void ParallaxInfo::Describe(Fields& fields) {
    fields("ParallaxTypes", ParallaxTypes);
    fields("FallbackType", FallbackType);
}

// --- One picture ---

void ParallaxScrollObject::SetUp(vec3 place, float start) {
    Object().SetLocalPosition(place);
    // The start shift goes through the wrapping before the place is kept, so a reset returns the
    // tile to its shifted start and not to its bare slot in the row.
    UpdateMovement(start);
    _originalPos = Object().LocalPosition();
}

void ParallaxScrollObject::UpdateMovement(float speed) {
    vec3 place = Object().LocalPosition();
    // The step is in widths of the layer. One turn is made per call, so a step has to stay below
    // 2: from -0.95, a step of -0.1 gives -1.05 and then 0.95.
    place.x += speed;
    // All pictures stand there twice, so they come round again after two widths of the layer.
    if (place.x < -1) place.x += 2;
    if (place.x > 1) place.x -= 2;
    Object().SetLocalPosition(place);
}

// --- The backdrop ---

void ParallaxBehaviour::Describe(Fields& fields) {
    fields("_layers", _layers);
    fields("_highPoint", _highPoint);
    fields("_lowPoint", _lowPoint);
}

void ParallaxBehaviour::Load(const JsonNode& node) {
    const JsonNode& heights = node["gameobjects"][0]["prefabScripts"][0];
    _lowPoint->SetLocalPosition(JSONHelper::Vector3FromJSONString(heights["low"].AsText(), {0, -40, 0}));
    _highPoint->SetLocalPosition(JSONHelper::Vector3FromJSONString(heights["high"].AsText(), {0, 40, 0}));
    NewParallax();
}

JsonNode ParallaxBehaviour::Save() {
    JsonNode node;
    node.Set("low", JSONHelper::Vector3ToJSONString(_lowPoint->LocalPosition()));
    node.Set("high", JSONHelper::Vector3ToJSONString(_highPoint->LocalPosition()));
    return node;
}

void ParallaxBehaviour::NewParallax() {
    ParallaxInfo info;
    qvt::core::persistance::LoadSettings("Data/ParallaxLayers", info);
    const auto& level = LevelLineupManager::data().SelectedRecord();
    // Locations count from 1, so location 3 picks entry 2; without a chosen level it is the first
    // entry. The fallback's index comes from the settings too, so the range is checked a second
    // time.
    int index = level ? level->Location - 1 : 0, count = static_cast<int>(info.ParallaxTypes.size());
    if (index < 0 || index >= count || info.ParallaxTypes[static_cast<std::size_t>(index)].NotYetUsed)
        index = info.FallbackType;
    if (index < 0 || index >= count)
        return Log::Error("there is no backdrop for the place of the level " + LevelState::CurrentLevelName);
    const ParallaxType& type = info.ParallaxTypes[static_cast<std::size_t>(index)];
    // The levels of a place begin at different stretches of it.
    float start = level ? static_cast<float>(level->IndexInChapter * 3 % 8) / 16 : 0;
    // IndexInChapter 1 gives a start of 3/16, and 3 gives 9 % 8 / 16 = 1/16. As 3 and 8 share no
    // factor, eight levels in a row get eight different starts. The layer is copied because its
    // Start is changed.
    for (ParallaxLayer layer : type.ParallaxLayers) {
        if (layer.Speed > 0) layer.Start += start;
        AddLayer(layer);
    }
    SetSunlight(type.Sunlight);
    _offset = type.Offset;
    _initialized = true;
}

void ParallaxBehaviour::AddLayer(const ParallaxLayer& settings) {
    SceneObject& object = SceneObject::Create(settings.Name, _layers.Get());
    object.SetLayer(_layers->Layer());
    Layer layer{object,
                {},
                settings.Speed,
                settings.DefaultSpeed,
                settings.MinMaxDistance,
                settings.DefaultPosition.y,
                settings.DefaultPosition,
                settings.DefaultSize};
    // Taken before the layer joins the list, so the first layer gets order 0 and later ones a
    // higher order.
    int order = static_cast<int>(_layersAll.size()), count = static_cast<int>(settings.Sprite.size());
    for (bool isCopy : {false, true})
        for (int k = 0; k < count && (count > 1 || !isCopy); ++k)
            layer.Tiles.push_back(AddSpritesToLayer(settings, object, k, isCopy, order));
    // An empty tile list marks a layer that stands still: NewUpdateParallax passes it over and
    // FillView takes it. The picture itself stays as a child of the layer's object.
    if (count == 1) layer.Tiles.clear();
    object.SetLocalPosition(settings.DefaultPosition);
    object.SetLocalScale(settings.DefaultSize);
    _layersAll.push_back(std::move(layer));
}

// The copies stand at both sides, so that the row goes on there.
Ref<ParallaxScrollObject> ParallaxBehaviour::AddSpritesToLayer(const ParallaxLayer& settings,
                                                               SceneObject& layer, int index, bool isCopy,
                                                               int order) {
    std::vector<std::string> path = Split(settings.Sprite[static_cast<std::size_t>(index)], "&&");
    // The row spans -0.5 to 0.5. With 4 pictures the first stands at 0.125 - 0.5 = -0.375 and its
    // copy at 0.625, the last at 0.375 and its copy at -0.625, so that originals and copies
    // together cover -1 to 1 without a gap.
    float count = static_cast<float>(settings.Sprite.size()), width = 1 / count;
    float place = static_cast<float>(index) * width + width / 2 - 0.5f;
    if (isCopy) place += place <= 0 ? 1.0f : -1.0f;

    SceneObject& object = SceneObject::Create(settings.Name, &layer);
    object.SetTag("Parallax");
    object.SetLayer(layer.Layer());
    SceneObject& middle = SceneObject::Create("Picture", &object);
    middle.SetLayer(layer.Layer());
    SpriteRenderer& picture = middle.Add<SpriteRenderer>();
    picture.Stretch = {width, 1};
    picture.SortingOrder = order;
    if (path.size() == 2) picture.Sprite = AtlasHelper::GetSprite(path[0], path[1]);
    if (picture.Sprite) {  // wherever its origin lies; upwards it counts
        // Brings the middle of the picture onto the tile. With the origin at its left edge min.x
        // is 0 and the shift is -0.5 * width; with the origin in the middle the shift is 0.
        Rect bounds = picture.Sprite->Bounds();
        middle.SetLocalPosition({-(bounds.min.x / bounds.size.x + 0.5f) * width, 0, 0});
    }
    ParallaxScrollObject& tile = object.Add<ParallaxScrollObject>();
    tile.SetUp({place, 0, 0}, settings.Start);
    return tile;
}

// It lies over the road too, so it belongs to the main camera.
void ParallaxBehaviour::SetSunlight(const ParallaxSunlight& settings) {
    Ref<SceneObject> light = Scene::Find("Main Camera/Sunlight");
    if (!light) return;
    light->Get<ScreenPicture>()->Place(settings.Middle, settings.Height);
    light->Get<SpriteRenderer>()->Tint = settings.Tint;
}

void ParallaxBehaviour::Reset() {
    for (const Layer& layer : _layersAll)
        for (const Ref<ParallaxScrollObject>& tile : layer.Tiles)
            if (tile) tile->Reset();
}

void ParallaxBehaviour::OnLateFrame() {
    if (_initialized) NewUpdateParallax();
}

void ParallaxBehaviour::OnBeforeDraw() {
    if (_initialized) FillView();
}

void ParallaxBehaviour::NewUpdateParallax() {
    if (Ref<Camera> camera = Camera::Find("ParallaxCamera")) {
        const SceneObject& eye = camera->Object();
        _layers->SetPosition(eye.Position() + eye.DirectionToWorld({0, 0, 10}) + _offset);
    }
    if (!RaceState::initialized) return;
    if (!_bike) {
        Ref<SceneObject> player = Scene::FindWithTag("Player");
        if (player) _bike = player->Get<BikeControl>();
        if (!_bike) return;
    }
    // Once the rider is dead, height and speed come from the ragdoll's body, provided that there
    // is one.
    bool isDead =
        RaceState::playerState && RaceState::playerState->dead && _bike->Ragdoll && _bike->Ragdoll->RBody;
    float height = isDead ? _bike->Ragdoll->RBody->Object().Position().y : _bike->Object().Position().y;
    float speed = isDead ? _bike->Ragdoll->RBody->Velocity().x : _bike->BodyVelocityX;
    float top = _bike->BikeSettings.SpeedSetting.MaxVelocityX;
    float low = _lowPoint->Position().y, range = _highPoint->Position().y - low;
    // With the marks at -40 and 40, a bike at 20 gives (20 + 40) / 80 = 0.75. Marks at the same
    // height would divide by zero, so they give 0.
    float share = range == 0 ? 0 : (height - low) / range;
    for (const Layer& layer : _layersAll) {
        if (!layer.Object || layer.Tiles.empty()) continue;
        // At half the top speed, DefaultSpeed 0.01 and Speed 0.1 give 0.06 widths a second. Riding
        // right moves the tiles left, hence the minus below.
        float step = (layer.DefaultSpeed + (top > 0 ? speed / top : 0) * layer.Speed) * Time::Delta;
        for (const Ref<ParallaxScrollObject>& tile : layer.Tiles) tile->UpdateMovement(-step);
        vec3 place = layer.Object->LocalPosition();
        layer.Object->SetLocalPosition(
            {place.x, layer.Height + Lerp(layer.MinMax.x, layer.MinMax.y, share), place.z});
    }
}

// A layer that stands still, such as the sky, always fills the picture.
void ParallaxBehaviour::FillView() const {
    Ref<Camera> camera = Camera::Find("ParallaxCamera");
    if (!camera) return;
    constexpr float PictureReach = 2.2f;  // the widest display that it covers as it is
    float share = camera->HalfHeight / BackdropCamera::UsualHalfHeight;
    // An aspect of 2.75 widens the picture by 1.25; at 2.2 or less it keeps its width.
    float wide = std::max(1.0f, Display::Aspect() / PictureReach);
    for (const Layer& layer : _layersAll) {
        if (!layer.Tiles.empty()) continue;
        // The parent already stands at _offset from the camera, so _offset joins in the scaling
        // and is taken off again. With share 1.5, Place.y 20 and _offset.y 10 this gives 35, and
        // with the parent's 10 it is 45 = 30 * 1.5.
        layer.Object->SetLocalPosition((layer.Place + _offset) * share - _offset);
        layer.Object->SetLocalScale(layer.Size * vec3(share * wide, share, 1));
    }
}

void BackdropCamera::OnBeforeDraw() {
    // What a camera sees at a distance grows with the tangent of half its angle, not with the
    // angle. At 85 degrees the half height is 360; at 60 it is 360 * 0.577 / 0.916, about 227.
    Ref<Camera> main = Camera::Find("Main Camera"), own = Get<Camera>();
    if (main && own)
        own->HalfHeight = UsualHalfHeight * std::tan(main->View * 0.5f * DegreesToRadians) /
                          std::tan(UsualView * 0.5f * DegreesToRadians);
}
