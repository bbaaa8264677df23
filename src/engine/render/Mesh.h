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

    // Where two triangles meet, or one ends.
    struct Edge {
        std::size_t from, to;
        std::size_t across;     // the third corner of its triangle
        std::ptrdiff_t beyond;  // that of the other one; -1: there is none
    };
    const std::vector<Edge>& Edges() const;

private:
    friend class Painter;
    mutable ::Bounds _bounds;
    mutable bool _boundsAreKnown = false;
    mutable std::vector<Edge> _edges;
    mutable bool _isSent = false;
    mutable unsigned _array = 0;
    mutable unsigned _buffers[2] = {0, 0};
    mutable int _count = 0;
};
