#include "ui/ScreenWipe.h"

#include <algorithm>

#include "engine/animation/Ease.h"
#include "engine/base/Time.h"
#include "engine/scene/Fields.h"
#include "ui/UIManager.h"

static const Registered<ScreenWipe> registered("ScreenWipe");

void ScreenWipe::Describe(Fields& fields) {
    Graphic::Describe(fields);
    fields("EdgeTint", EdgeTint);
    fields("Seconds", Seconds);
}

int ScreenWipe::CurrentPlace() {
    using Screen = GameScreenType;
    if (UIManager::IsScreenActive(Screen::PopupPreGameLoading))
        return static_cast<int>(Screen::PopupPreGameLoading);
    static constexpr Screen race[] = {Screen::PreGame, Screen::Game,     Screen::Crash,
                                      Screen::Pause,   Screen::PostGame, Screen::PreGamePause};
    bool isRace = std::ranges::find(race, UIManager::currentScreenType) != std::end(race);
    return static_cast<int>(isRace ? Screen::Game : UIManager::currentScreenType);
}

// After everything that may change the screen. A slow frame, as when one is made, doesn't shorten it.
void ScreenWipe::OnLateFrame() {
    int place = CurrentPlace();
    if (place != _place) {
        _time = _place < 0 ? Seconds : 0;
        _place = place;
    } else if (_time < Seconds) {
        _time += std::min(Time::UnscaledDelta, 1.0f / 30);
    }
}

void ScreenWipe::Draw(DrawList& list, const Rect& rect, const mat4& space) {
    if (_time >= Seconds) return;
    constexpr float Slant = 0.14f, EdgeWidth = 28;
    float slant = rect.size.y * Slant, way = rect.size.x + slant + EdgeWidth;
    float left = rect.min.x - slant - EdgeWidth + way * Apply(Ease::CubicInOut, _time / Seconds);
    auto draw = [&](float from, float to, const Color& colour) {
        vec2 low = rect.min, high = rect.Max();
        const vec2 places[] = {{from, low.y}, {to, low.y}, {to + slant, high.y}, {from + slant, high.y}};
        vec3 corners[4];
        for (int i = 0; i < 4; ++i) corners[i] = vec3(space * vec4(places[i], 0, 1));
        list.Quad(Texture::White(), corners, {{0, 0}, {1, 1}}, colour);
    };
    draw(left + EdgeWidth, rect.Max().x + slant, Tint);
    draw(left, left + EdgeWidth, EdgeTint);
}
