/*
 * Draws the commands of a `DrawList` with OpenGL ES, in the order of the list. `DrawSolid` and
 * `Draw` set blending and depth writing, then `DrawCommands` sends the shared corners once and
 * goes through the commands. Pictures and signs are ranges of those corners; meshes go through
 * `DrawSurface` and have buffers of their own, which `Send` fills only when they have changed. Two
 * shader programs share one vertex shader and one layout of vertices. All of it needs a current GL
 * context.
 */
#include "engine/render/Painter.h"

#include <GLES3/gl3.h>

#include <algorithm>
#include <cmath>
#include <cstddef>

#include "engine/base/Log.h"
#include "engine/render/Font.h"
#include "engine/render/Mesh.h"

// `Graphics::Draw` sets it to zero at the start of a frame; every command adds one, also those of
// lists drawn later over the cameras' views.
int Painter::DrawCalls = 0;

namespace {

// What a look does to the colours is decided here, since there are far fewer corners than pixels.
constexpr const char* VertexShader = R"(#version 300 es
layout(location = 0) in vec3 position;
layout(location = 1) in vec2 uv;
layout(location = 2) in vec4 colour;
layout(location = 3) in float mode;
uniform mat4 transform;
uniform vec4 tint;
uniform float surfaceMode;
out vec2 fragmentUv;
out vec4 fragmentColour;
flat out float fragmentMode;
void main() {
    gl_Position = transform * vec4(position, 1.0);
    fragmentUv = uv;
    fragmentMode = surfaceMode < 0.0 ? surfaceMode : mode;
    vec4 light = colour * tint;
    if (fragmentMode == -4.0) light = vec4(mix(vec3(0.8), vec3(1.0), colour.rgb) * tint.rgb, tint.a);
    if (fragmentMode == -5.0) light = vec4(tint.rgb, tint.a * colour.r);
    fragmentColour = vec4(light.rgb * light.a, fragmentMode == -2.0 ? 0.0 : light.a);
})";

// Software renderers go through every branch for every pixel: so the usual pictures have a shader of their
// own. The bias takes them from the level that still has a pixel for each one on the screen: sharp, and
// cheaper than a blend of two levels.
constexpr const char* PictureShader = R"(#version 300 es
precision mediump float;
in highp vec2 fragmentUv;
in vec4 fragmentColour;
uniform sampler2D picture;
out vec4 result;
void main() {
    result = texture(picture, fragmentUv, -0.55) * fragmentColour;
})";

// A mode of zero or more is a sign: the mode is the value of the distance field where its edge
// lies. The edge is blurred by how much the field changes from one pixel to the next, so it stays
// equally soft at every size: with a change of 0.04 and a mode of 0.5, the opacity rises between
// 0.47 and 0.53. Negative modes are pictures, and -3 takes away their colours.
constexpr const char* SignShader = R"(#version 300 es
precision mediump float;
in highp vec2 fragmentUv;
in vec4 fragmentColour;
flat in float fragmentMode;
uniform sampler2D picture;
uniform sampler2D field;
out vec4 result;
void main() {
    if (fragmentMode >= 0.0) {
        float distance = texture(field, fragmentUv).r;
        float softness = clamp(fwidth(distance) * 0.75, 0.001, 0.25);
        result = fragmentColour * smoothstep(fragmentMode - softness, fragmentMode + softness, distance);
        return;
    }
    vec4 texel = texture(picture, fragmentUv, -0.55);
    if (fragmentMode == -3.0) texel.rgb = vec3(dot(texel.rgb, vec3(0.3, 0.59, 0.11)));
    result = texel * fragmentColour;
})";

GLuint Compile(GLenum kind, const char* source) {
    GLuint shader = glCreateShader(kind);
    glShaderSource(shader, 1, &source, nullptr);
    glCompileShader(shader);
    GLint isFine = 0;
    glGetShaderiv(shader, GL_COMPILE_STATUS, &isFine);
    // An error is only logged here; the caller gets the shader's name in either case.
    if (!isFine) {
        char text[1024];
        glGetShaderInfoLog(shader, sizeof text, nullptr, text);
        Log::Error(std::string("a shader can't be compiled: ") + text);
    }
    return shader;
}

// A linked pair of shaders with the places of its uniforms, looked up once since asking for them
// by name at each draw would be slow.
class Program {
public:
    explicit Program(const char* fragmentShader) : _name(glCreateProgram()) {
        glAttachShader(_name, Compile(GL_VERTEX_SHADER, VertexShader));
        glAttachShader(_name, Compile(GL_FRAGMENT_SHADER, fragmentShader));
        glLinkProgram(_name);
        // `glUniform1i` works on the program in use, so this must come before the texture units
        // are set below.
        glUseProgram(_name);
        _transform = glGetUniformLocation(_name, "transform");
        _tint = glGetUniformLocation(_name, "tint");
        _surfaceMode = glGetUniformLocation(_name, "surfaceMode");
        // The units must match the `Bind(0)` and `Bind(1)` of the drawing code. `PictureShader`
        // has no "field"; its place is then -1, which GL ignores.
        glUniform1i(glGetUniformLocation(_name, "picture"), 0);
        glUniform1i(glGetUniformLocation(_name, "field"), 1);
    }

    // A surface mode of 0 leaves the choice to the vertices.
    void Use(const mat4& transform, const Color& tint = {}, float surfaceMode = 0) const {
        // Uniforms keep their values from one draw to the next, so all three are set each time.
        // Otherwise a picture would inherit the tint of the surface before it.
        glUseProgram(_name);
        glUniformMatrix4fv(_transform, 1, GL_FALSE, &transform[0][0]);
        glUniform4f(_tint, tint.r, tint.g, tint.b, tint.a);
        glUniform1f(_surfaceMode, surfaceMode);
    }

private:
    GLuint _name;
    GLint _transform, _tint, _surfaceMode;
};

const Program& PictureProgram() {
    // Made at the first use and not at program start, when there is no GL context yet.
    static const Program program(PictureShader);
    return program;
}

const Program& SignProgram() {
    static const Program program(SignShader);
    return program;
}

// Describes the buffer that is bound to `GL_ARRAY_BUFFER` at the time of the call, and the bound
// vertex array remembers it. The numbers are the locations in `VertexShader`, so `DrawVertex`,
// this and the shader must change together.
void DescribeVertices() {
    const auto* start = static_cast<const char*>(nullptr);
    constexpr GLsizei size = sizeof(DrawVertex);
    for (GLuint attribute = 0; attribute < 4; ++attribute) glEnableVertexAttribArray(attribute);
    glVertexAttribPointer(0, 3, GL_FLOAT, GL_FALSE, size, start + offsetof(DrawVertex, position));
    glVertexAttribPointer(1, 2, GL_FLOAT, GL_FALSE, size, start + offsetof(DrawVertex, uv));
    // Four bytes, normalised: 255 reaches the shader as 1.
    glVertexAttribPointer(2, 4, GL_UNSIGNED_BYTE, GL_TRUE, size, start + offsetof(DrawVertex, colour));
    glVertexAttribPointer(3, 1, GL_FLOAT, GL_FALSE, size, start + offsetof(DrawVertex, mode));
}

template <class T>
void Fill(GLenum target, const std::vector<T>& values, GLenum usage) {
    glBufferData(target, static_cast<GLsizeiptr>(values.size() * sizeof(T)), values.data(), usage);
}

// The corners of all pictures and signs of a list, sent anew each time.
GLuint SendCorners(const std::vector<DrawVertex>& vertices, const std::vector<std::uint32_t>& indices) {
    static GLuint array = 0, buffers[2];
    bool isNew = array == 0;
    if (isNew) {
        glGenVertexArrays(1, &array);
        glGenBuffers(2, buffers);
    }
    // Comes before the buffers are bound, since the index buffer is remembered by whichever vertex
    // array is bound. The other way round, the indices could end up in a mesh's array.
    glBindVertexArray(array);
    glBindBuffer(GL_ARRAY_BUFFER, buffers[0]);
    glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, buffers[1]);
    if (isNew) DescribeVertices();
    // Gives the same buffers new contents, so the description made the first time still holds.
    Fill(GL_ARRAY_BUFFER, vertices, GL_STREAM_DRAW);
    Fill(GL_ELEMENT_ARRAY_BUFFER, indices, GL_STREAM_DRAW);
    return array;
}

// Both ends are rounded, not the size: a clip from 10.4 to 20.6 covers pixels 10 to 20, and one
// that begins at 20.6 goes on at 21. A size below zero would be a GL error, so it is raised to
// zero.
void Clip(const std::optional<Rect>& clip) {
    if (!clip) return glDisable(GL_SCISSOR_TEST);
    glEnable(GL_SCISSOR_TEST);
    // As areas are filled: neighbours share no pixel.
    vec2 min = glm::round(clip->min), size = glm::max(glm::round(clip->Max()) - min, vec2(0));
    glScissor(static_cast<int>(min.x), static_cast<int>(min.y), static_cast<int>(size.x),
              static_cast<int>(size.y));
}

}  // namespace

void Painter::DrawSolid(const DrawList& list, const mat4& transform) {
    glDisable(GL_BLEND);
    // `Draw` leaves depth writing off, so it has to be switched on again here.
    glDepthMask(GL_TRUE);
    DrawCommands(list, transform, transform);
}

void Painter::Draw(const DrawList& list, const mat4& pictures, const mat4& surfaces) {
    glEnable(GL_BLEND);
    // For colours already multiplied by their opacity. A fragment with colour but an opacity of 0
    // is simply added to what is there, which is how mode -2 of the vertex shader makes things
    // glow.
    glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
    // See-through things are still tested against the depth of solid ones but leave none
    // themselves, so they can't cut holes into what is drawn after them.
    glDepthMask(GL_FALSE);
    DrawCommands(list, pictures, surfaces);
}

void Painter::DrawCommands(const DrawList& list, const mat4& pictures, const mat4& surfaces) {
    if (list.IsEmpty()) return;
    glEnable(GL_DEPTH_TEST);
    // Equal depth passes, so of things in one plane the later one lies on top.
    glDepthFunc(GL_LEQUAL);
    GLuint corners = SendCorners(list._vertices, list._indices);
    for (const DrawList::Command& command : list._commands) {
        ++DrawCalls;
        Clip(command.clip);
        if (command.mesh) {
            DrawSurface(command, surfaces);
            continue;
        }
        // Needed for every command, since `DrawSurface` leaves the array of its mesh bound.
        glBindVertexArray(corners);
        (command.texture ? *command.texture : Texture::White()).Bind(0);
        if (command.font) command.font->Page().Bind(1);
        (command.font || command.isGrey ? SignProgram() : PictureProgram()).Use(pictures);
        // The last argument is an offset in bytes into the index buffer, not a pointer: a command
        // that begins at index 6 starts at byte 24.
        glDrawElements(GL_TRIANGLES, static_cast<GLsizei>(command.count), GL_UNSIGNED_INT,
                       reinterpret_cast<const void*>(command.first * sizeof(std::uint32_t)));
    }
    // The test would also limit the `glClear` of the next frame.
    glDisable(GL_SCISSOR_TEST);
}

// Expects a command with both a mesh and a material. `Send` leaves the mesh's array bound, so it
// must come before the draw, and it also sets `_count`.
void Painter::DrawSurface(const DrawList::Command& command, const mat4& transform) {
    const Material& material = *command.material;
    Send(*command.mesh);
    (material.Picture ? *material.Picture->Texture : Texture::White()).Bind(0);
    (material.Look == Look::Grey ? SignProgram() : PictureProgram())
        .Use(transform * command.world, command.tint * material.Color, ModeOf(material.Look));
    glDrawElements(GL_TRIANGLES, command.mesh->_count, GL_UNSIGNED_INT, nullptr);
}

void Painter::Send(const Mesh& mesh) {
    if (!mesh._array) {
        glGenVertexArrays(1, &mesh._array);
        glGenBuffers(2, mesh._buffers);
    }
    glBindVertexArray(mesh._array);
    // The flag is set here and taken back by `Mesh::Changed`. The array is bound before this
    // return because the caller draws from it either way.
    if (std::exchange(mesh._isSent, true)) return;
    std::vector<DrawVertex> vertices(mesh.Vertices.size());
    for (std::size_t i = 0; i < vertices.size(); ++i) {
        // `Uv` and `Colours` may be shorter than `Vertices`: the rest gets the corner of the
        // picture and opaque white.
        vec2 uv = i < mesh.Uv.size() ? mesh.Uv[i] : vec2(0);
        std::uint32_t colour = i < mesh.Colours.size() ? mesh.Colours[i] : ~0u;
        // Turns v around, since a mesh counts it upwards: 0.25 becomes 0.75.
        vertices[i] = {mesh.Vertices[i], {uv.x, 1 - uv.y}, colour, 0};
    }
    glBindBuffer(GL_ARRAY_BUFFER, mesh._buffers[0]);
    glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, mesh._buffers[1]);
    DescribeVertices();
    Fill(GL_ARRAY_BUFFER, vertices, GL_STATIC_DRAW);
    // Sent as signed numbers and drawn as unsigned ones, which are the same bits as long as no
    // index is negative.
    Fill(GL_ELEMENT_ARRAY_BUFFER, mesh.Triangles, GL_STATIC_DRAW);
    mesh._count = static_cast<int>(mesh.Triangles.size());
}
