/*
 * Keeps the lists of a surface together with what is derived from them. Bounds and edges are
 * worked out when first asked for and kept until `Changed` drops them; `Painter` likewise sends
 * the lists again only after that. Whoever alters a list without calling `Changed` goes on seeing
 * the old results.
 */
#include "engine/render/Mesh.h"

#include <GLES3/gl3.h>

#include <cmath>
#include <map>

#include "engine/render/Display.h"

Mesh::~Mesh() {
    // A mesh that was never drawn has no array, and without an open display there is nothing left
    // to delete it from.
    if (!_array || !Display::IsOpen()) return;
    glDeleteBuffers(2, _buffers);
    glDeleteVertexArrays(1, &_array);
}

void Mesh::Clear() {
    Vertices.clear();
    Triangles.clear();
    Uv.clear();
    Uv2.clear();
    Colours.clear();
    Normals.clear();
    Changed();
}

void Mesh::Changed() {
    _boundsAreKnown = false;
    _isSent = false;
    _edges.clear();
}

const std::vector<Mesh::Edge>& Mesh::Edges() const {
    if (!_edges.empty()) return _edges;
    std::map<std::pair<int, int>, std::size_t> known;
    for (std::size_t i = 0; i + 2 < Triangles.size(); i += 3) {
        for (std::size_t side = 0; side < 3; ++side) {
            int from = Triangles[i + side], to = Triangles[i + (side + 1) % 3];
            int across = Triangles[i + (side + 2) % 3];
            // The smaller corner comes first in the key, so a neighbour that runs along the side
            // the other way finds the same entry. Triangles 0 1 2 and 2 1 3 share the edge from 1
            // to 2, with 0 across and 3 beyond.
            auto [found, isNew] = known.try_emplace(std::minmax(from, to), _edges.size());
            if (!isNew) {
                _edges[found->second].beyond = across;
            } else {
                _edges.push_back({static_cast<std::size_t>(from), static_cast<std::size_t>(to),
                                  static_cast<std::size_t>(across), -1});
            }
        }
    }
    return _edges;
}

void Mesh::RecomputeNormals() {
    Normals.assign(Vertices.size(), vec3(0));
    for (std::size_t i = 0; i + 2 < Triangles.size(); i += 3) {
        auto a = static_cast<std::size_t>(Triangles[i]), b = static_cast<std::size_t>(Triangles[i + 1]),
             c = static_cast<std::size_t>(Triangles[i + 2]);
        // Not yet of length 1: it grows with the triangle's area, so large triangles count for
        // more in the sum.
        vec3 normal = glm::cross(Vertices[b] - Vertices[a], Vertices[c] - Vertices[a]);
        Normals[a] += normal;
        Normals[b] += normal;
        Normals[c] += normal;
    }
    for (vec3& normal : Normals) {
        float length = std::sqrt(glm::dot(normal, normal));
        // Corners without a triangle, or with flat ones only, have a sum of zero, which can't be
        // divided by its length.
        normal = length > 0 ? normal / length : vec3(0, 0, -1);
    }
    Changed();
}

const Bounds& Mesh::Bounds() const {
    if (!_boundsAreKnown) {
        // Begins at a vertex, not at zero, which would pull the origin into the bounds.
        _bounds = Vertices.empty() ? ::Bounds{} : ::Bounds{Vertices[0], Vertices[0]};
        for (vec3 vertex : Vertices) _bounds.Include(vertex);
        _boundsAreKnown = true;
    }
    return _bounds;
}
