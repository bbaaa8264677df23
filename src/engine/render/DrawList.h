#pragma once

#include <cstdint>
#include <optional>
#include <vector>

#include "engine/base/Color.h"
#include "engine/base/Math.h"
#include "engine/render/Material.h"

class Font;
class Mesh;

struct DrawVertex {
    vec3 position;
    vec2 uv;
    std::uint32_t colour;
    float mode;  // 0 and above: the edge of a distance field; below: a look
};
constexpr float ModeOf(Look look) { return -1 - static_cast<float>(look); }

// Pictures, signs and surfaces in the order in which they are laid over each other. Neighbours that share a
// texture are drawn in one go.
class DrawList {
public:
    // Corners in the order lower left, lower right, upper right, upper left; the area as a sprite has it.
    void Quad(const Texture& texture, const vec3 corners[4], const Rect& area, Color colour,
              Look look = Look::Plain);
    void Triangles(const Texture& texture, const std::vector<DrawVertex>& vertices,
                   const std::vector<std::uint32_t>& indices);
    // A sign of a font; from `edge` on it is filled, 0.5 being its outline.
    void Sign(const Font& font, const vec3 corners[4], const Rect& area, Color colour, float edge);
    void Surface(const Mesh& mesh, const Material& material, const mat4& world, Color tint);

    // From now on only what lies in this part of the screen, in pixels from the lower left corner; none:
    // everything.
    void SetClip(std::optional<Rect> clip) { _clip = clip; }
    const std::optional<Rect>& Clip() const { return _clip; }

    void Clear();
    bool IsEmpty() const { return _commands.empty(); }

private:
    friend class Painter;
    friend class SoftEdges;
    struct Command {
        const Texture* texture = nullptr;
        const Font* font = nullptr;
        bool isGrey = false;  // some of it
        std::optional<Rect> clip;
        std::uint32_t first = 0;
        std::uint32_t count = 0;
        const Mesh* mesh = nullptr;
        const Material* material = nullptr;
        mat4 world{1};
        Color tint;
    };
    Command& CommandFor(const Texture* texture, const Font* font);

    std::vector<DrawVertex> _vertices;
    std::vector<std::uint32_t> _indices;
    std::vector<Command> _commands;
    std::optional<Rect> _clip;
};
