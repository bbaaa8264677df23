#include "engine/ui/SoftFocus.h"

#include <GLES3/gl3.h>

#include <algorithm>

#include "engine/render/Display.h"
#include "engine/scene/Fields.h"

template struct Registered<SoftFocus>;

void SoftFocus::Describe(Fields& fields) {
    Graphic::Describe(fields);
    fields("Steps", Steps);
}

namespace {

// A picture in memory that can be drawn to and taken from.
struct Plate {
    GLuint frame = 0;
    GLuint pixels = 0;
    glm::ivec2 size{0};

    void Resize(glm::ivec2 wanted) {
        if (size == wanted) return;
        size = wanted;
        if (!frame) {
            glGenFramebuffers(1, &frame);
            glGenRenderbuffers(1, &pixels);
        }
        glBindRenderbuffer(GL_RENDERBUFFER, pixels);
        glRenderbufferStorage(GL_RENDERBUFFER, GL_RGBA8, size.x, size.y);
        glBindFramebuffer(GL_FRAMEBUFFER, frame);
        glFramebufferRenderbuffer(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_RENDERBUFFER, pixels);
    }
};

void Copy(const Plate& from, const Plate& to) {
    glBindFramebuffer(GL_READ_FRAMEBUFFER, from.frame);
    glBindFramebuffer(GL_DRAW_FRAMEBUFFER, to.frame);
    glBlitFramebuffer(0, 0, from.size.x, from.size.y, 0, 0, to.size.x, to.size.y, GL_COLOR_BUFFER_BIT,
                      GL_LINEAR);
}

}  // namespace

// Halved again and again, and then enlarged in the same steps, the picture is smooth in all directions.
void SoftFocus::Draw(DrawList&, const Rect&, const mat4&) {
    constexpr int most = 5;
    static Plate plates[most + 1];  // the first one is the display
    if (!Display::IsOpen()) return;
    int steps = std::clamp(Steps, 1, most);
    plates[0].size = glm::ivec2(Display::Size());
    for (int i = 1; i <= steps; ++i) plates[i].Resize(glm::max(plates[i - 1].size / 2, glm::ivec2(1)));
    for (int i = 0; i < steps; ++i) Copy(plates[i], plates[i + 1]);
    for (int i = steps; i > 0; --i) Copy(plates[i], plates[i - 1]);
    glBindFramebuffer(GL_FRAMEBUFFER, 0);
}
