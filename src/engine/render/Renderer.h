#pragma once

#include "engine/render/DrawList.h"
#include "engine/scene/SceneObject.h"

class Camera;

enum class SortingLayer {
    Default,
    Front,  // over all others, and not hidden by solid surfaces
};
template <>
inline constexpr std::string_view EnumNames<SortingLayer>[] = {"default", "front"};

// What a camera can see of an object.
class Renderer : public Component {
public:
    ::SortingLayer SortingLayer = ::SortingLayer::Default;
    float SortingOrder = 0;  // higher ones lie over lower ones; then the nearer over the farther
    Ref<::Material> Material;

    // Its material as a copy that it shares with nobody.
    ::Material& OwnMaterial();
    virtual ::Bounds WorldBounds() const = 0;
    virtual void Draw(DrawList& list, const Camera& camera) const = 0;
    // Without see-through parts: it hides what is behind it, whatever the sorting order.
    bool IsSolid() const { return Material && Material->IsSolid; }

    static const std::vector<Renderer*>& All();  // in order of creation

    void Describe(Fields& fields) override;
    void OnCreate() override;
    void OnDestroy() override;

private:
    std::unique_ptr<::Material> _own;
};

class SpriteRenderer : public Renderer {
public:
    Ref<::Sprite> Sprite;
    Color Tint;
    bool FlipX = false;
    bool FlipY = false;
    vec2 Stretch{0};  // its size in units, the borders keeping theirs; tiling pictures go on; 0: as it is
    ::Look Look = ::Look::Plain;

    ::Bounds WorldBounds() const override;
    void Draw(DrawList& list, const Camera& camera) const override;
    void Describe(Fields& fields) override;
};

class MeshFilter : public Component {
public:
    Ref<::Mesh> Mesh;
    // The mesh; one of its own, if there is none yet.
    ::Mesh& Own();

private:
    std::unique_ptr<::Mesh> _own;
};

class MeshRenderer : public Renderer {
public:
    Color Tint;

    ::Bounds WorldBounds() const override;
    void Draw(DrawList& list, const Camera& camera) const override;
    void Describe(Fields& fields) override;
};

// A straight band between points of its own space.
class LineRenderer : public Renderer {
public:
    std::vector<vec3> Points;
    float Width = 0.1f;
    Color Tint;
    Ref<::Sprite> Picture;  // lies along the line; without one it is plain
    ::Look Look = ::Look::Plain;

    ::Bounds WorldBounds() const override;
    void Draw(DrawList& list, const Camera& camera) const override;
    void Describe(Fields& fields) override;
};
