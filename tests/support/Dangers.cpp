/*
 * Foretells whether an obstacle would strike a bike at a given place and moment. MakeDanger picks
 * a maker by the obstacle's kind, and the maker turns the level's JSON into a Danger with its
 * sizes and times. Strikes then works from the seconds since the danger was set off, so moments
 * still to come can be asked about. Only Flame looks at the scene, to learn its state in
 * HasChanged.
 */
#include "support/Dangers.h"

#include <cmath>
#include <map>
#include <nlohmann/json.hpp>

#include "engine/physics/Collider.h"
#include "engine/scene/Scene.h"

using Json = nlohmann::json;

constexpr float HalfBike = 1.35f;  // with half of what it touches

namespace {

// Lit and dark by turns: a laser or a flame.
struct Beam : Danger {
    vec2 foot;
    float height = 0, lit = 1, dark = 1;
    bool isOn = false;

    bool Strikes(vec2 bike, float margin, float since) const override {
        if (std::fabs(bike.x - foot.x) > HalfBike || bike.y > foot.y + height + margin) return false;
        if (since < 0) return isOn;
        // A trigger turns the beam over, so a lit one goes dark first. With 1 second each, lit at
        // first and no trigger, 2.5 seconds lose 1.02 twice and leave 0.46: burning again. The
        // 0.02 also ends the loop when both times are 0.
        bool burns = trigger ? !isOn : isOn;
        for (float time = since;;) {
            float span = (burns ? lit : dark) + 0.02f;  // it notices in the next frame
            if (time < span) return burns;
            time -= span;
            burns = !burns;
        }
    }
};

// It runs from the start, by its own clock.
struct Flame : Beam {
    Ref<Collider> fire;

    // The collider is looked for until it is found. From then on isOn follows it, and the answer
    // is true once for each change seen.
    bool HasChanged() override {
        if (!fire)
            for (const Ref<SceneObject>& pod : Scene::FindAllWithTag("IntFlamePod"))
                if (std::fabs(pod->Position().x - x) < 1) fire = pod->Find("Death")->Get<Collider>();
        return fire && std::exchange(isOn, fire->Enabled()) != fire->Enabled();
    }
};

// It hangs from its pivot and swings.
struct Axe : Danger {
    vec2 pivot;
    float length = 4, speed = 80, low = -60, high = 60, reverse = 0.5f;

    float AngleAt(float since) const {
        if (since < 0) return low;
        float swing = (high - low) / speed, turn = reverse;
        float time = std::fmod(since, 2 * (swing + turn));
        bool isBack = time > swing + turn;
        if (isBack) time -= swing + turn;
        float beyond = time - swing;
        // Past the end it swings on in a parabola and is back after `turn`. With the defaults the
        // swing takes 1.5 seconds; at 1.75 the way is 120 + 80 * 0.25 * 0.5 = 130, so the angle is
        // 70, and at 2 it is 60 again.
        float way = time < swing ? speed * time : high - low + speed * beyond * (1 - beyond / turn);
        return isBack ? high - way : low + way;
    }

    bool Strikes(vec2 bike, float margin, float since) const override {
        float angle = AngleAt(since) * DegreesToRadians;
        vec2 blade = pivot + length * vec2(std::sin(angle), -std::cos(angle));
        return glm::distance(blade, bike) < margin + 0.7f;
    }
};

// A block that falls onto the road and goes up again.
struct Crusher : Danger {
    vec2 bottom;
    float width = 2, down = 0.25f, rest = 0.3f, up = 0.7f, wait = 1.6f;

    bool Strikes(vec2 bike, float margin, float since) const override {
        if (since < 0 || std::fabs(bike.x - bottom.x) > width / 2 + margin) return false;
        // Deadly while it falls, rests and rises: 1.25 of the 2.85 seconds with the defaults. At 3
        // seconds the new round is 0.15 old, so it strikes.
        return std::fmod(since, down + rest + up + wait) < down + rest + up;
    }
};

struct Ball : Danger {
    vec2 middle;
    float radius = 0.8f;
    bool Strikes(vec2 bike, float margin, float) const override {
        return glm::distance(middle, bike) < radius + margin;
    }
};

// Something solid over the road.
struct Roof : Danger {
    vec2 from, to;
    bool Strikes(vec2 bike, float, float) const override {
        // The head is what hits. With the lower edge at 3, a bike above 1.07 and below 3 is
        // struck.
        vec2 head = bike + vec2(0.12f, 1.18f);
        return head.x > from.x - 0.4f && head.x < to.x + 0.4f && bike.y < from.y && head.y > from.y - 0.75f;
    }
};

std::unique_ptr<Danger> MakeBeam(const Json& source, vec2 place) {
    bool isFlame = source.at("kind") == "flame";
    std::unique_ptr<Beam> beam = isFlame ? std::make_unique<Flame>() : std::make_unique<Beam>();
    beam->foot = place;
    beam->height = source.value("h", 4.0f);
    beam->lit = source.value("lit", 1.0f);
    beam->dark = source.value("dark", 1.0f);
    beam->isOn = source.value("on", true);
    return beam;
}

std::unique_ptr<Danger> MakeAxe(const Json& source, vec2 place) {
    auto axe = std::make_unique<Axe>();
    axe->pivot = place;
    axe->length = source.value("length", 4.0f);
    axe->speed = source.value("speed", 80.0f);
    axe->low = source.value("low", -60.0f);
    axe->high = source.value("high", 60.0f);
    axe->reverse = source.value("reverse", 0.5f);
    return axe;
}

std::unique_ptr<Danger> MakeCrusher(const Json& source, vec2 place) {
    auto crusher = std::make_unique<Crusher>();
    crusher->bottom = place;
    crusher->width = source.value("w", 2.0f);
    crusher->down = source.value("pushTime", 0.25f);
    crusher->rest = source.value("pullWait", 0.3f);
    crusher->up = source.value("pullTime", 0.7f);
    crusher->wait = source.value("pushWait", 1.6f);
    return crusher;
}

std::unique_ptr<Danger> MakeBall(const Json& source, vec2 place) {
    bool isBomb = source.at("kind") == "bomb";
    auto ball = std::make_unique<Ball>();
    // A bomb's middle lies above its place and its size is fixed: an `r` in the file counts only
    // for the saw.
    ball->middle = isBomb ? place + vec2(0, 0.48f) : place;
    ball->radius = isBomb ? 0.5f : source.value("r", 0.8f);
    return ball;
}

std::unique_ptr<Danger> MakeRoof(const Json& source, vec2 place) {
    float angle = source.value("angle", 0.0f) * DegreesToRadians;
    vec2 end = source.value("w", 4.0f) / 2 * vec2(std::cos(angle), std::sin(angle));
    // The whole `h` goes off, so both ends lie on the lower edge: a level plank of 4 at (10, 3)
    // with the default `h` reaches from (8, 2.7) to (12, 2.7).
    vec2 below(0, source.value("h", 0.3f));
    auto roof = std::make_unique<Roof>();
    roof->from = place - end - below;
    roof->to = place + end - below;
    return roof;
}

}  // namespace

std::unique_ptr<Danger> MakeDanger(const Json& obstacle) {
    static const std::map<std::string, std::unique_ptr<Danger> (*)(const Json&, vec2)> kinds = {
        {"laser", MakeBeam}, {"flame", MakeBeam}, {"axe", MakeAxe},   {"crusher", MakeCrusher},
        {"saw", MakeBall},   {"bomb", MakeBall},  {"plank", MakeRoof}};
    auto kind = kinds.find(obstacle.at("kind").get<std::string>());
    // An unknown kind ends here, before x and y are read, so only the known kinds must have them.
    if (kind == kinds.end()) return nullptr;
    vec2 place(obstacle.at("x").get<float>(), obstacle.at("y").get<float>());
    std::unique_ptr<Danger> danger = kind->second(obstacle, place);
    danger->x = place.x;
    if (obstacle.contains("trigger")) danger->trigger = obstacle["trigger"].get<float>();
    return danger;
}
