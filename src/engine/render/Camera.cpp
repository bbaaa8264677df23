/*
 * Keeps a list of the cameras that exist and computes how each of them maps the world to the
 * screen and back. Points go through the view matrix, then the projection, then to pixels; the way
 * back uses the units per pixel at a given distance instead of inverse matrices.
 */
#include "engine/render/Camera.h"

#include <algorithm>
#include <cmath>
#include <glm/gtc/matrix_inverse.hpp>

#include "engine/render/Display.h"
#include "engine/scene/Fields.h"

template struct Registered<Camera>;

static std::vector<Camera*> cameras;

void Camera::Describe(Fields& fields) {
    fields("IsFlat", IsFlat);
    fields("View", View);
    fields("HalfHeight", HalfHeight);
    fields("Near", Near);
    fields("Far", Far);
    fields("Order", Order);
    fields("Layers", Layers);
    fields("Clears", Clears);
    fields("Background", Background);
}

void Camera::OnCreate() { cameras.push_back(this); }

void Camera::OnDestroy() { std::erase(cameras, this); }

const std::vector<Camera*>& Camera::All() { return cameras; }

Ref<Camera> Camera::Find(std::string_view name) {
    for (Camera* camera : cameras)
        if (camera->Object().Name() == name) return camera;
    return {};
}

// If one camera names layer 2 and another names none, the second sees everything but 2.
bool Camera::Sees(int layer) const {
    auto names = [=](const Camera* camera) {
        return std::find(camera->Layers.begin(), camera->Layers.end(), layer) != camera->Layers.end();
    };
    return Layers.empty() ? std::none_of(cameras.begin(), cameras.end(), names) : names(this);
}

mat4 Camera::ViewMatrix() const {
    // Its own scale doesn't count.
    mat4 turn = glm::mat4_cast(glm::conjugate(Object().Rotation()));
    vec3 position = Object().Position();
    mat4 shift(1);
    shift[3] = vec4(-position, 1);
    return turn * shift;
}

mat4 Camera::Projection() const {
    float aspect = Display::Aspect();
    mat4 matrix(0);
    if (IsFlat) {
        matrix[0][0] = 1 / (HalfHeight * aspect);
        matrix[1][1] = 1 / HalfHeight;
        // Depth goes from -1 at Near to 1 at Far, here and with perspective.
        matrix[2][2] = 2 / (Far - Near);
        matrix[3][2] = -(Far + Near) / (Far - Near);
        matrix[3][3] = 1;
    } else {
        float reach = std::tan(View * DegreesToRadians / 2);
        matrix[0][0] = 1 / (reach * aspect);
        matrix[1][1] = 1 / reach;
        matrix[2][2] = (Far + Near) / (Far - Near);
        // Puts the distance ahead into w, and the division by it makes far things small.
        matrix[2][3] = 1;
        matrix[3][2] = -2 * Far * Near / (Far - Near);
    }
    return matrix;
}

float Camera::UnitsPerPixel(float distance) const {
    float halfHeight = IsFlat ? HalfHeight : std::tan(View * DegreesToRadians / 2) * distance;
    return halfHeight * 2 / Display::Size().y;
}

vec3 Camera::WorldToScreen(vec3 point) const {
    vec4 seen = ViewMatrix() * vec4(point, 1);
    vec4 flat = Projection() * seen;
    // In the camera's own plane w is 0 and can't be divided by. Behind it w is negative and the
    // place comes out mirrored, so callers have to look at z.
    vec2 share = vec2(flat.x, flat.y) / (flat.w == 0 ? 1e-6f : flat.w) * 0.5f + vec2(0.5f);
    return vec3(share * Display::Size(), seen.z);
}

vec3 Camera::ScreenToWorld(vec3 point) const {
    // From the middle of the screen; pixels are square, so one factor serves both directions.
    vec2 seen = (vec2(point) - Display::Size() / 2.0f) * UnitsPerPixel(point.z);
    return Object().Position() + Object().Rotation() * vec3(seen, point.z);
}
