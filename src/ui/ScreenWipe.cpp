#include "ui/ScreenWipe.h"

#include <algorithm>
#include <cmath>

#include "engine/animation/Ease.h"
#include "engine/base/Time.h"
#include "engine/input/Input.h"
#include "engine/render/Display.h"
#include "engine/scene/Fields.h"
#include "ui/UIManager.h"

template struct Registered<ScreenWipe>;

static constexpr int Loading = static_cast<int>(GameScreenType::PopupPreGameLoading);

void ScreenWipe::Describe(Fields& fields) {
    Graphic::Describe(fields);
    fields("EdgeTint", EdgeTint);
    fields("Seconds", Seconds);
    fields("Patience", Patience);
}

int ScreenWipe::CurrentPlace() {
    using Screen = GameScreenType;
    if (UIManager::IsScreenActive(Screen::PopupPreGameLoading))
        return static_cast<int>(Screen::PopupPreGameLoading);
    std::string_view name = NameOf(UIManager::currentScreenType);  // also of races against others
    bool isRace = name.ends_with("Game") || name.ends_with("Pause") || name.ends_with("Crash");
    return static_cast<int>(isRace ? Screen::Game : UIManager::currentScreenType);
}

void ScreenWipe::OnEnable() { Display::Drawn.AddOnce({this, &ScreenWipe::KeepPicture}); }

// A copy of the whole screen costs time. In a menu it is enough to have one as it has come, and others while
// something is pressed. A race changes in every frame, and nobody leaves it while it runs.
void ScreenWipe::KeepPicture() {
    constexpr float TimeToCome = 1.5f;
    constexpr GameScreenType rides[] = {GameScreenType::Game, GameScreenType::MultiplayerGame,
                                        GameScreenType::RankGame};
    bool isMenu = _place != Loading && _place != static_cast<int>(GameScreenType::Game);
    bool isLeftAlone = isMenu && _placeTime > TimeToCome && Input::Touches().empty();
    bool isRiding = Time::Scale != 0 && std::ranges::any_of(rides, UIManager::IsScreenActive);
    if (_time >= Seconds && !isLeftAlone && !isRiding) _former.CopyScreen();
}

void ScreenWipe::ChangePlace(int place) {
    int before = std::exchange(_place, place);
    _placeTime = 0;
    if (place == Loading) _loadingTime = 0;
    if (before >= 0 && _time > Seconds) _time = 0;  // else it is still covered, as after a short loading
}

void ScreenWipe::LoadingEndsSoon() {
    if (_time <= Seconds) _loadingTime = 0;
}

bool ScreenWipe::ShowsLoadingBriefly() const {
    constexpr float TimeToRead = 0.5f;
    return _place == Loading && _time > Seconds && _time < Seconds + TimeToRead;
}

// After everything that may change the screen. A single slow frame, as when one is made, doesn't shorten it;
// where all are slow, it takes no longer than elsewhere.
void ScreenWipe::OnLateFrame() {
    float step = std::min(Time::UnscaledDelta, std::max(_frameBefore, 1.0f / 30));
    _frameBefore = Time::UnscaledDelta;
    if (int place = CurrentPlace(); place != _place) {
        ChangePlace(place);
    } else {
        _time += step;
    }
    _loadingTime += Time::UnscaledDelta;  // who waits counts slow frames in full
    _placeTime += step;
    bool isHidden = _place == Loading && _loadingTime < Patience;
    if (isHidden) _time = std::min(_time, Seconds);
}

// The screen as it was before the change, since that has already happened.
void ScreenWipe::DrawFormer(DrawList& list) const {
    vec2 size = Display::Size();
    const vec3 corners[] = {{0, 0, 0}, {size.x, 0, 0}, {size, 0}, {0, size.y, 0}};
    list.Quad(_former, corners, {{0, 1}, {1, -1}}, {});
}

void ScreenWipe::Draw(DrawList& list, const Rect& rect, const mat4& space) {
    if (_time >= 2 * Seconds) return;
    bool covers = _time < Seconds;
    if (covers) DrawFormer(list);
    constexpr float Slant = 0.14f, EdgeWidth = 28;
    float slant = rect.size.y * Slant, way = rect.size.x + slant + EdgeWidth;
    float share = Apply(covers ? Ease::SineOut : Ease::SineIn, std::fmod(_time / Seconds, 1.0f));
    float edge = rect.min.x - slant - EdgeWidth + way * share;
    auto draw = [&](float from, float to, const Color& colour) {
        vec2 low = rect.min, high = rect.Max();
        const vec2 places[] = {{from, low.y}, {to, low.y}, {to + slant, high.y}, {from + slant, high.y}};
        vec3 corners[4];
        for (int i = 0; i < 4; ++i) corners[i] = vec3(space * vec4(places[i], 0, 1));
        list.Quad(Texture::White(), corners, {{0, 0}, {1, 1}}, colour);
    };
    if (covers) {
        draw(rect.min.x - slant, edge, Tint);
    } else {
        draw(edge + EdgeWidth, rect.Max().x + slant, Tint);
    }
    draw(edge, edge + EdgeWidth, EdgeTint);
}
