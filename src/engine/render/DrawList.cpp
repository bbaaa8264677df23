/*
 * Gathers what is to be drawn into one array of vertices, one of indices and a row of commands,
 * each covering a range of indices or a mesh. Only the last command is ever extended, so things
 * stay in the order in which they were added.
 */
#include "engine/render/DrawList.h"

// A command can hold one texture and one font together, as the mode of each vertex tells which is
// meant. A picture, a sign and the same picture again make one command; another texture starts the
// next. The reference holds only until a further command is added.
DrawList::Command& DrawList::CommandFor(const Texture* texture, const Font* font) {
    if (!_commands.empty()) {
        Command& last = _commands.back();
        bool fits = !last.mesh && last.clip == _clip &&
                    (!texture || !last.texture || last.texture == texture) &&
                    (!font || !last.font || last.font == font);
        if (fits) {
            if (texture) last.texture = texture;
            if (font) last.font = font;
            return last;
        }
    }
    Command command;
    command.texture = texture;
    command.font = font;
    command.clip = _clip;
    // The range begins at the present end of the indices, so callers ask for the command before
    // they add any, and raise its count by as many as they add.
    command.first = static_cast<std::uint32_t>(_indices.size());
    _commands.push_back(command);
    return _commands.back();
}

namespace {

constexpr std::uint32_t QuadIndices[] = {0, 1, 2, 0, 2, 3};

void AddQuad(std::vector<DrawVertex>& vertices, std::vector<std::uint32_t>& indices, const vec3 corners[4],
             const Rect& area, Color colour, float mode) {
    auto first = static_cast<std::uint32_t>(vertices.size());
    vec2 upperLeft = area.min, lowerRight = area.Max();
    // The corners start at the lower left, but v grows downwards, so the lower ones take the
    // greater v.
    const vec2 uvs[] = {{upperLeft.x, lowerRight.y}, lowerRight, {lowerRight.x, upperLeft.y}, upperLeft};
    for (int i = 0; i < 4; ++i) vertices.push_back({corners[i], uvs[i], colour.Packed(), mode});
    // Indices count from the start of the whole array: after 8 vertices they are 8, 9, 10, 8, 10,
    // 11.
    for (std::uint32_t index : QuadIndices) indices.push_back(first + index);
}

}  // namespace

void DrawList::Quad(const Texture& texture, const vec3 corners[4], const Rect& area, Color colour,
                    Look look) {
    Command& command = CommandFor(&texture, nullptr);
    command.count += 6;
    command.isGrey |= look == Look::Grey;
    AddQuad(_vertices, _indices, corners, area, colour, ModeOf(look));
}

void DrawList::Triangles(const Texture& texture, const std::vector<DrawVertex>& vertices,
                         const std::vector<std::uint32_t>& indices) {
    if (vertices.empty()) return;
    Command& command = CommandFor(&texture, nullptr);
    command.count += static_cast<std::uint32_t>(indices.size());
    // Only the first vertex is asked, so those of one call are taken to share a look.
    command.isGrey |= vertices.front().mode == ModeOf(Look::Grey);
    auto first = static_cast<std::uint32_t>(_vertices.size());
    _vertices.insert(_vertices.end(), vertices.begin(), vertices.end());
    for (std::uint32_t index : indices) _indices.push_back(first + index);
}

void DrawList::Sign(const Font& font, const vec3 corners[4], const Rect& area, Color colour, float edge) {
    CommandFor(nullptr, &font).count += 6;
    // The edge travels as the mode and must not be negative, or it would be read as a look.
    AddQuad(_vertices, _indices, corners, area, colour, edge);
}

// Each surface has a command of its own. Mesh and material are kept as pointers and have to live
// until the list is drawn or cleared.
void DrawList::Surface(const Mesh& mesh, const Material& material, const mat4& world, Color tint) {
    Command command;
    command.mesh = &mesh;
    command.material = &material;
    command.world = world;
    command.tint = tint;
    command.clip = _clip;
    _commands.push_back(command);
}

void DrawList::Clear() {
    _vertices.clear();
    _indices.clear();
    _commands.clear();
    _clip.reset();
}
