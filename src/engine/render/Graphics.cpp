#include "engine/render/Graphics.h"

#include <GLES3/gl3.h>

#include <algorithm>
#include <chrono>
#include <cmath>

#include "engine/base/Log.h"
#include "engine/render/Camera.h"
#include "engine/render/Display.h"
#include "engine/render/Font.h"
#include "engine/render/Mesh.h"
#include "engine/render/Renderer.h"
#include "engine/scene/Scene.h"

namespace {

using Clock = std::chrono::steady_clock;

// One pair of shaders for everything: a change of state costs more than the few tests below.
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
    fragmentColour = colour * tint;
    fragmentMode = surfaceMode < 0.0 ? surfaceMode : mode;
})";

constexpr const char* FragmentShader = R"(#version 300 es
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
        float share = smoothstep(fragmentMode - softness, fragmentMode + softness, distance) * fragmentColour.a;
        result = vec4(fragmentColour.rgb * share, share);
        return;
    }
    vec4 texel = texture(picture, fragmentUv);
    if (fragmentMode > -1.5) {
        result = texel * vec4(fragmentColour.rgb * fragmentColour.a, fragmentColour.a);
    } else if (fragmentMode > -2.5) {
        result = vec4(texel.rgb * fragmentColour.rgb * fragmentColour.a, 0.0);
    } else if (fragmentMode > -3.5) {
        float light = dot(texel.rgb, vec3(0.3, 0.59, 0.11));
        result = vec4(vec3(light) * fragmentColour.rgb * fragmentColour.a, texel.a * fragmentColour.a);
    } else {
        result = vec4(texel.rgb * mix(vec3(0.6), vec3(1.0), fragmentColour.rgb), texel.a);
    }
})";

struct Program {
    GLuint name = 0;
    GLint transform = 0, tint = 0, surfaceMode = 0;
};

Program program;
GLuint streamArray = 0, streamVertices = 0, streamIndices = 0;
std::function<void()> overlay;
DrawList debugLines;
int drawCalls = 0, lastDrawCalls = 0;
double ownSeconds = 0;

GLuint Compile(GLenum kind, const char* source) {
    GLuint shader = glCreateShader(kind);
    glShaderSource(shader, 1, &source, nullptr);
    glCompileShader(shader);
    GLint isFine = 0;
    glGetShaderiv(shader, GL_COMPILE_STATUS, &isFine);
    if (!isFine) {
        char text[1024];
        glGetShaderInfoLog(shader, sizeof text, nullptr, text);
        Log::Error(std::string("a shader can't be compiled: ") + text);
    }
    return shader;
}

void DescribeVertices() {
    const auto* start = static_cast<const char*>(nullptr);
    glEnableVertexAttribArray(0);
    glVertexAttribPointer(0, 3, GL_FLOAT, GL_FALSE, sizeof(DrawVertex),
                          start + offsetof(DrawVertex, position));
    glEnableVertexAttribArray(1);
    glVertexAttribPointer(1, 2, GL_FLOAT, GL_FALSE, sizeof(DrawVertex), start + offsetof(DrawVertex, uv));
    glEnableVertexAttribArray(2);
    glVertexAttribPointer(2, 4, GL_UNSIGNED_BYTE, GL_TRUE, sizeof(DrawVertex),
                          start + offsetof(DrawVertex, colour));
    glEnableVertexAttribArray(3);
    glVertexAttribPointer(3, 1, GL_FLOAT, GL_FALSE, sizeof(DrawVertex), start + offsetof(DrawVertex, mode));
}

void Prepare() {
    if (program.name) return;
    program.name = glCreateProgram();
    glAttachShader(program.name, Compile(GL_VERTEX_SHADER, VertexShader));
    glAttachShader(program.name, Compile(GL_FRAGMENT_SHADER, FragmentShader));
    glLinkProgram(program.name);
    glUseProgram(program.name);
    program.transform = glGetUniformLocation(program.name, "transform");
    program.tint = glGetUniformLocation(program.name, "tint");
    program.surfaceMode = glGetUniformLocation(program.name, "surfaceMode");
    glUniform1i(glGetUniformLocation(program.name, "picture"), 0);
    glUniform1i(glGetUniformLocation(program.name, "field"), 1);

    glGenVertexArrays(1, &streamArray);
    glGenBuffers(1, &streamVertices);
    glGenBuffers(1, &streamIndices);
    glBindVertexArray(streamArray);
    glBindBuffer(GL_ARRAY_BUFFER, streamVertices);
    glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, streamIndices);
    DescribeVertices();
}

// Is any of it in front of the camera and within its view?
bool IsInView(const Bounds& bounds, const mat4& viewProjection) {
    int outside[5] = {};
    for (int corner = 0; corner < 8; ++corner) {
        vec4 point = viewProjection * vec4(corner & 1 ? bounds.min.x : bounds.max.x,
                                           corner & 2 ? bounds.min.y : bounds.max.y,
                                           corner & 4 ? bounds.min.z : bounds.max.z, 1);
        outside[0] += point.x < -point.w;
        outside[1] += point.x > point.w;
        outside[2] += point.y < -point.w;
        outside[3] += point.y > point.w;
        outside[4] += point.w <= 0;
    }
    return std::none_of(std::begin(outside), std::end(outside), [](int count) { return count == 8; });
}

struct Seen {
    const Renderer* renderer;
    bool isSolid;
    int order;
    float distance;
};

void DrawCamera(const Camera& camera) {
    Clock::time_point start = Clock::now();
    mat4 view = camera.ViewMatrix(), viewProjection = camera.Projection() * view;
    std::vector<Seen> seen;
    for (const Renderer* renderer : Renderer::All()) {
        if (!(camera.LayerMask >> renderer->Object().Layer() & 1)) continue;
        Bounds bounds = renderer->WorldBounds();
        if (!IsInView(bounds, viewProjection)) continue;
        float distance = (view * vec4(renderer->Object().Position(), 1)).z;
        seen.push_back({renderer, renderer->IsSolid(), renderer->SortingOrder, distance});
    }
    // Solid ones from near to far, since they hide what comes later; the others from far to near.
    std::stable_sort(seen.begin(), seen.end(), [](const Seen& a, const Seen& b) {
        if (a.isSolid != b.isSolid) return a.isSolid;
        if (a.isSolid) return a.distance < b.distance;
        if (a.order != b.order) return a.order < b.order;
        return a.distance > b.distance + 1e-4f;
    });
    DrawList list;
    for (const Seen& each : seen) Scene::Guard(*each.renderer, [&] { each.renderer->Draw(list, camera); });
    ownSeconds += std::chrono::duration<double>(Clock::now() - start).count();

    glDepthMask(GL_TRUE);
    if (camera.Clears) {
        const Color& back = camera.Background;
        glClearColor(back.r, back.g, back.b, 1);
        glClear(GL_COLOR_BUFFER_BIT | GL_DEPTH_BUFFER_BIT);
    } else {
        glClear(GL_DEPTH_BUFFER_BIT);
    }
    Graphics::Draw(list, viewProjection, !camera.IsFlat);
    if (!debugLines.IsEmpty()) Graphics::Draw(debugLines, viewProjection);
}

}  // namespace

void Graphics::Draw(const DrawList& list, const mat4& transform, bool hasDepth) {
    if (!Display::IsOpen() || list.IsEmpty()) return;
    Prepare();
    glUseProgram(program.name);
    glEnable(GL_BLEND);
    glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
    hasDepth ? glEnable(GL_DEPTH_TEST) : glDisable(GL_DEPTH_TEST);
    glDepthFunc(GL_LEQUAL);

    glBindVertexArray(streamArray);
    glBindBuffer(GL_ARRAY_BUFFER, streamVertices);
    glBufferData(GL_ARRAY_BUFFER, static_cast<GLsizeiptr>(list._vertices.size() * sizeof(DrawVertex)),
                 list._vertices.data(), GL_STREAM_DRAW);
    glBufferData(GL_ELEMENT_ARRAY_BUFFER,
                 static_cast<GLsizeiptr>(list._indices.size() * sizeof(std::uint32_t)), list._indices.data(),
                 GL_STREAM_DRAW);

    for (const DrawList::Command& command : list._commands) {
        if (command.clip) {
            glEnable(GL_SCISSOR_TEST);
            const Rect& clip = *command.clip;
            glScissor(static_cast<int>(std::floor(clip.min.x)), static_cast<int>(std::floor(clip.min.y)),
                      std::max(0, static_cast<int>(std::ceil(clip.size.x))),
                      std::max(0, static_cast<int>(std::ceil(clip.size.y))));
        } else {
            glDisable(GL_SCISSOR_TEST);
        }
        ++drawCalls;
        if (!command.mesh) {
            (command.texture ? *command.texture : Texture::White()).Bind(0);
            if (command.font) command.font->Page().Bind(1);
            glBindVertexArray(streamArray);
            glUniformMatrix4fv(program.transform, 1, GL_FALSE, &transform[0][0]);
            glUniform4f(program.tint, 1, 1, 1, 1);
            glUniform1f(program.surfaceMode, 0);
            glDepthMask(GL_FALSE);
            glDrawElements(GL_TRIANGLES, static_cast<GLsizei>(command.count), GL_UNSIGNED_INT,
                           static_cast<const char*>(nullptr) + command.first * sizeof(std::uint32_t));
            continue;
        }
        const Mesh& mesh = *command.mesh;
        const Material& material = *command.material;
        if (!mesh._array) {
            glGenVertexArrays(1, &mesh._array);
            glGenBuffers(2, mesh._buffers);
        }
        glBindVertexArray(mesh._array);
        if (!std::exchange(mesh._isSent, true)) {
            std::vector<DrawVertex> vertices(mesh.Vertices.size());
            for (std::size_t i = 0; i < vertices.size(); ++i) {
                vec2 uv = i < mesh.Uv.size() ? mesh.Uv[i] : vec2(0);
                vertices[i] = {
                    mesh.Vertices[i], {uv.x, 1 - uv.y}, i < mesh.Colours.size() ? mesh.Colours[i] : ~0u, -1};
            }
            glBindBuffer(GL_ARRAY_BUFFER, mesh._buffers[0]);
            glBufferData(GL_ARRAY_BUFFER, static_cast<GLsizeiptr>(vertices.size() * sizeof(DrawVertex)),
                         vertices.data(), GL_STATIC_DRAW);
            glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, mesh._buffers[1]);
            glBufferData(GL_ELEMENT_ARRAY_BUFFER,
                         static_cast<GLsizeiptr>(mesh.Triangles.size() * sizeof(int)), mesh.Triangles.data(),
                         GL_STATIC_DRAW);
            DescribeVertices();
            mesh._count = static_cast<int>(mesh.Triangles.size());
        }
        (material.Picture ? *material.Picture->Texture : Texture::White()).Bind(0);
        mat4 full = transform * command.world;
        Color tint = command.tint * material.Color;
        glUniformMatrix4fv(program.transform, 1, GL_FALSE, &full[0][0]);
        glUniform4f(program.tint, tint.r, tint.g, tint.b, tint.a);
        glUniform1f(program.surfaceMode, -1 - static_cast<float>(material.Look));
        glDepthMask(material.IsSolid ? GL_TRUE : GL_FALSE);
        glDrawElements(GL_TRIANGLES, mesh._count, GL_UNSIGNED_INT, nullptr);
    }
    glDisable(GL_SCISSOR_TEST);
    glDepthMask(GL_TRUE);
}

void Graphics::Draw() {
    if (!Display::IsOpen()) return;
    ownSeconds = 0;
    drawCalls = 0;
    glViewport(0, 0, static_cast<int>(Display::Size().x), static_cast<int>(Display::Size().y));
    std::vector<Camera*> cameras;
    for (Camera* camera : Camera::All())
        if (camera->IsRunning()) cameras.push_back(camera);
    std::stable_sort(cameras.begin(), cameras.end(),
                     [](Camera* a, Camera* b) { return a->Order < b->Order; });
    if (cameras.empty()) {
        glClearColor(0, 0, 0, 1);
        glClear(GL_COLOR_BUFFER_BIT | GL_DEPTH_BUFFER_BIT);
    }
    for (const Camera* camera : cameras) DrawCamera(*camera);
    debugLines.Clear();
    if (overlay) overlay();
    lastDrawCalls = drawCalls;
}

void Graphics::SetOverlay(std::function<void()> draw) { overlay = std::move(draw); }

void Graphics::AddDebugLine(vec3 from, vec3 to, Color color) {
    vec2 way(to - from);
    float length = std::hypot(way.x, way.y);
    if (length <= 0) return;
    vec3 side = vec3(-way.y, way.x, 0) * (0.02f / length);
    const vec3 corners[] = {from - side, to - side, to + side, from + side};
    debugLines.Quad(Texture::White(), corners, {{0, 0}, {1, 1}}, color);
}

int Graphics::DrawCalls() { return lastDrawCalls; }
double Graphics::OwnSeconds() { return ownSeconds; }
