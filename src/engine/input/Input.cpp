/*
 * Gathers what SDL tells about keys, fingers, mouse and sensor and shows the game one steady
 * picture of it per frame. Events go from Listen through Handle to the Simulate calls, which write
 * into coming or late; Poll copies coming to now and then clears what counts for one frame only.
 * Keys, touches, typed text and wheel are read from now, so they don't change between two calls of
 * Poll. The pointer and the acceleration have no such copy and change as soon as their event is
 * handled.
 */
#include "engine/input/Input.h"

#include <SDL.h>

#include <algorithm>
#include <array>
#include <cmath>
#include <map>
#include <utility>

#include "engine/Engine.h"
#include "engine/base/Time.h"
#include "engine/render/Display.h"

namespace {

// Below zero, so it can't meet a finger's id, which is cut to 16 bits.
constexpr int MouseTouch = -1;

const std::map<SDL_Keycode, Key> keys = {{SDLK_UP, Key::Up},         {SDLK_DOWN, Key::Down},
                                         {SDLK_LEFT, Key::Left},     {SDLK_RIGHT, Key::Right},
                                         {SDLK_SPACE, Key::Space},   {SDLK_RETURN, Key::Enter},
                                         {SDLK_LSHIFT, Key::Shift},  {SDLK_RSHIFT, Key::Shift},
                                         {SDLK_ESCAPE, Key::Escape}, {SDLK_AC_BACK, Key::Escape},
                                         {SDLK_w, Key::W},           {SDLK_a, Key::A},
                                         {SDLK_s, Key::S},           {SDLK_d, Key::D},
                                         {SDLK_r, Key::R},           {SDLK_F1, Key::F1},
                                         {SDLK_F2, Key::F2},         {SDLK_BACKSPACE, Key::Backspace}};

// What has arrived since the last frame is taken over at its start.
struct State {
    std::array<bool, static_cast<std::size_t>(Key::Count)> down{};
    std::array<bool, static_cast<std::size_t>(Key::Count)> pressed{};
    std::vector<Touch> touches;
    std::string typed;
    vec2 wheel{0};
};

State now, coming;

struct LateTouch {
    int id;
    vec2 position;
    bool isDown;
};
std::vector<LateTouch> late;  // a finger that was lifted in this frame touches again in the next

vec2 pointer{0};
vec3 acceleration{0};
float lean = 0;  // by keys, which begins and ends softly

bool Held(std::initializer_list<Key> any) { return std::any_of(any.begin(), any.end(), Input::IsDown); }

// Leaning back lifts the front wheel: left and A; leaning forward presses it down.
void StepLean() {
    float target =
        static_cast<float>(Held({Key::Left, Key::A})) - static_cast<float>(Held({Key::Right, Key::D}));
    if (lean * target < 0) lean = 0;  // the other side answers at once
    // At 1/60 s this covers 0.05 of the way that is left: 0.05, then 0.0975 and so on. Without the
    // limit, a frame longer than a third of a second would overshoot.
    lean += (target - lean) * std::min(1.0f, 3 * Time::UnscaledDelta);
    // Steps of a share never quite reach 0, so the rest is cut off.
    if (std::fabs(lean) < 0.001f) lean = 0;
}

// The sensor tells what holds the device up, in its upright pose; the game wants where things would fall, as
// the picture stands.
vec3 FromSensor(const float* force) {
    // Upright and at rest the sensor reads about +9.8 in y, which becomes -1: down. In landscape
    // the same pull comes in x and is turned back into y.
    vec3 pull = vec3(force[0], force[1], force[2]) / -SDL_STANDARD_GRAVITY;
    switch (SDL_GetDisplayOrientation(0)) {
        case SDL_ORIENTATION_LANDSCAPE: return {-pull.y, pull.x, pull.z};
        case SDL_ORIENTATION_LANDSCAPE_FLIPPED: return {pull.y, -pull.x, pull.z};
        default: return pull;
    }
}

// Only an opened sensor sends events, so the first that opens is left open.
bool OpenAccelerometer() {
    if (SDL_InitSubSystem(SDL_INIT_SENSOR) != 0) return false;
    for (int i = 0; i < SDL_NumSensors(); ++i)
        if (SDL_SensorGetDeviceType(i) == SDL_SENSOR_ACCEL && SDL_SensorOpen(i)) return true;
    return false;
}

void Handle(const SDL_Event& event) {
    switch (event.type) {
        case SDL_QUIT: Engine::Quit(); break;
        case SDL_WINDOWEVENT:
            if (event.window.event == SDL_WINDOWEVENT_SIZE_CHANGED) Display::Resized();
            if (event.window.event == SDL_WINDOWEVENT_FOCUS_LOST) Engine::SetFocus(false);
            if (event.window.event == SDL_WINDOWEVENT_FOCUS_GAINED) Engine::SetFocus(true);
            break;
        case SDL_KEYDOWN:
        case SDL_KEYUP:
            // Repeats of a held key are left out here but pass below, so that holding backspace
            // goes on deleting.
            if (auto key = keys.find(event.key.keysym.sym); key != keys.end() && !event.key.repeat)
                Input::Simulate(key->second, event.type == SDL_KEYDOWN);
            if (event.type == SDL_KEYDOWN && event.key.keysym.sym == SDLK_BACKSPACE)
                Input::SimulateText("\b");
            break;
        case SDL_TEXTINPUT: Input::SimulateText(event.text.text); break;
        case SDL_MOUSEWHEEL:
            Input::SimulateWheel({static_cast<float>(event.wheel.x), static_cast<float>(event.wheel.y)});
            break;
        case SDL_MOUSEMOTION:
            pointer = Display::FromWindow(event.motion.x, event.motion.y);
            // SDL also makes mouse events out of touches; taking them would count a finger twice.
            if (event.motion.which != SDL_TOUCH_MOUSEID && event.motion.state & SDL_BUTTON_LMASK)
                Input::SimulateTouch(MouseTouch, pointer, true);
            break;
        case SDL_MOUSEBUTTONDOWN:
        case SDL_MOUSEBUTTONUP:
            if (event.button.which == SDL_TOUCH_MOUSEID || event.button.button != SDL_BUTTON_LEFT) break;
            pointer = Display::FromWindow(event.button.x, event.button.y);
            Input::SimulateTouch(MouseTouch, pointer, event.type == SDL_MOUSEBUTTONDOWN);
            break;
        case SDL_FINGERDOWN:
        case SDL_FINGERMOTION:
        case SDL_FINGERUP: {
            if (event.tfinger.touchId == SDL_MOUSE_TOUCHID) break;
            // SDL counts from 0 to 1 from the top: 0.25 in a picture 800 high becomes 600 from
            // below.
            vec2 place = vec2(event.tfinger.x, 1 - event.tfinger.y) * Display::Size();
            Input::SimulateTouch(static_cast<int>(event.tfinger.fingerId & 0xFFFF), place,
                                 event.type != SDL_FINGERUP);
            break;
        }
        case SDL_SENSORUPDATE: acceleration = FromSensor(event.sensor.data); break;
        default: break;
    }
}

}  // namespace

void Input::Listen() {
    if (!SDL_WasInit(SDL_INIT_VIDEO)) return;
    SDL_Event event;
    while (SDL_PollEvent(&event)) Handle(event);
}

// Fetches the events into SDL's queue but leaves them there for Listen.
bool Input::HasNews() {
    SDL_PumpEvents();
    return SDL_HasEvents(SDL_FIRSTEVENT, SDL_LASTEVENT);
}

void Input::Poll() {
    Listen();
    // Has to come before the clearing, or presses, text and wheel would be lost.
    now = coming;
    coming.pressed.fill(false);
    coming.typed.clear();
    coming.wheel = {0, 0};
    // A touch that was let go is seen once more, as ended.
    std::erase_if(coming.touches, [](const Touch& touch) { return touch.Phase == Touch::Phase::Ended; });
    for (Touch& touch : coming.touches) touch.Phase = Touch::Phase::Held;
    // Has to come after the ended touches are gone, or the finger would be put off again. The list
    // is emptied first, because SimulateTouch may add to it: of down, up, down the last waits one
    // more frame.
    for (const LateTouch& touch : std::exchange(late, {}))
        SimulateTouch(touch.id, touch.position, touch.isDown);
    StepLean();
}

const std::vector<Touch>& Input::Touches() { return now.touches; }
bool Input::IsDown(Key key) { return now.down[static_cast<std::size_t>(key)]; }
bool Input::WasPressed(Key key) { return now.pressed[static_cast<std::size_t>(key)]; }
const std::string& Input::Typed() { return now.typed; }
vec2 Input::Wheel() { return now.wheel; }
vec2 Input::Pointer() { return pointer; }

vec3 Input::Acceleration() {
    // Opened at the first call and not tried again if that fails; until a reading comes, the
    // result is 0.
    [[maybe_unused]] static const bool isOpen = OpenAccelerometer();
    return acceleration;
}

float Input::Axis(std::string_view name) {
    if (name == "Vertical") return lean;
    if (name == "Accelerate") return Held({Key::Up, Key::W});
    if (name == "Break") return Held({Key::Down, Key::S});
    if (name == "Nitro") return Held({Key::Space, Key::Shift});
    if (name == "Reverse") return Held({Key::Backspace});
    return 0;
}

void Input::Simulate(Key key, bool isDown) {
    auto index = static_cast<std::size_t>(key);
    if (coming.down[index] == isDown) return;
    coming.down[index] = isDown;
    // Stays set if the key is let go before the next Poll, so a short tap still counts.
    if (isDown) coming.pressed[index] = true;
}

void Input::SimulateTouch(int id, vec2 position, bool isDown) {
    auto found = std::find_if(coming.touches.begin(), coming.touches.end(),
                              [&](const Touch& touch) { return touch.Id == id; });
    if (found == coming.touches.end()) {
        if (isDown) coming.touches.push_back({id, position, Touch::Phase::Began});
        return;
    }
    // The game must first see the old touch end; a new one under the same id waits in late.
    if (found->Phase == Touch::Phase::Ended) return late.push_back({id, position, isDown});
    found->Position = position;
    if (!isDown) found->Phase = Touch::Phase::Ended;
}

void Input::SimulateWheel(vec2 wheel) { coming.wheel += wheel; }
void Input::SimulateText(std::string text) { coming.typed += text; }

// Works on coming, so the game sees it after the next Poll; clearing late keeps lifted fingers
// from coming back.
void Input::ReleaseAll() {
    for (std::size_t i = 0; i < coming.down.size(); ++i) Simulate(static_cast<Key>(i), false);
    for (Touch& touch : coming.touches) touch.Phase = Touch::Phase::Ended;
    late.clear();
}
