#pragma once

#include <cstdint>
#include <vector>

#include "engine/base/Math.h"
#include "engine/resources/Asset.h"

// A surface of triangles, made while the game runs. Call `Changed` after working on its lists.
class Mesh : public Asset {
public:
    ~Mesh() override;

    std::vector<vec3> Vertices;
    std::vector<int> Triangles;
    std::vector<vec2> Uv;  // y counts upwards, as surfaces are laid out
    std::vector<vec2> Uv2;
    std::vector<std::uint32_t> Colours;  // as `Color::Packed`; none: white
    std::vector<vec3> Normals;

    void Clear();
    void Changed();
    void RecomputeNormals();
    const ::Bounds& Bounds() const;

private:
    friend class Graphics;
    mutable ::Bounds _bounds;
    mutable bool _boundsAreKnown = false;
    mutable bool _isSent = false;
    mutable unsigned _array = 0;
    mutable unsigned _buffers[2] = {0, 0};
    mutable int _count = 0;
};
