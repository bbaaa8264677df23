#include "support/RoadAhead.h"

#include <cmath>
#include <fstream>
#include <nlohmann/json.hpp>

#include "engine/physics/Collider.h"
#include "engine/scene/Scene.h"

using Json = nlohmann::json;

constexpr float Step = 0.03f;
constexpr float Gravity = 14.1f;   // of bike and wheels together
constexpr float HalfBike = 1.35f;  // with half of what it touches

namespace {

vec2 Unit(vec2 v) { return v / std::max(glm::length(v), 1e-4f); }

// Lit and dark by turns: a laser or a flame.
struct Beam : RoadAhead::Danger {
    vec2 foot;
    float height = 0, lit = 1, dark = 1;
    bool isOn = false;

    bool Strikes(vec2 bike, float margin, float since) const override {
        if (std::fabs(bike.x - foot.x) > HalfBike || bike.y > foot.y + height + margin) return false;
        if (since < 0) return isOn;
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

    bool HasChanged() override {
        if (!fire)
            for (const Ref<SceneObject>& pod : Scene::FindAllWithTag("IntFlamePod"))
                if (std::fabs(pod->Position().x - x) < 1) fire = pod->Find("Death")->Get<Collider>();
        return fire && std::exchange(isOn, fire->Enabled()) != fire->Enabled();
    }
};

// It hangs from its pivot and swings.
struct Axe : RoadAhead::Danger {
    vec2 pivot;
    float length = 4, speed = 80, low = -60, high = 60, reverse = 0.5f;

    float AngleAt(float since) const {
        if (since < 0) return low;
        float swing = (high - low) / speed, turn = reverse;
        float time = std::fmod(since, 2 * (swing + turn));
        bool isBack = time > swing + turn;
        if (isBack) time -= swing + turn;
        float beyond = time - swing;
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
struct Crusher : RoadAhead::Danger {
    vec2 bottom;
    float width = 2, distance = 0, down = 0.25f, rest = 0.3f, up = 0.7f, wait = 1.6f;

    bool Strikes(vec2 bike, float margin, float since) const override {
        if (since < 0 || std::fabs(bike.x - bottom.x) > width / 2 + margin) return false;
        return std::fmod(since, down + rest + up + wait) < down + rest + up;
    }
};

struct Ball : RoadAhead::Danger {
    vec2 middle;
    float radius = 0.8f;
    bool Strikes(vec2 bike, float margin, float) const override {
        return glm::distance(middle, bike) < radius + margin;
    }
};

// Something solid over the road.
struct Roof : RoadAhead::Danger {
    vec2 from, to;
    bool Strikes(vec2 bike, float, float) const override {
        vec2 head = bike + vec2(0.12f, 1.18f);
        return head.x > from.x - 0.4f && head.x < to.x + 0.4f && bike.y < from.y && head.y > from.y - 0.75f;
    }
};

}  // namespace

RoadAhead::~RoadAhead() = default;

void RoadAhead::AddLine(vec2 from, vec2 to, Piece::Kind kind) {
    if (to.x - from.x < 1e-3f) return;
    auto first = static_cast<std::size_t>(from.x - _left), last = static_cast<std::size_t>(to.x - _left);
    if (_pieces.size() <= last) _pieces.resize(last + 1);
    for (std::size_t i = first; i <= last; ++i) _pieces[i].push_back({from, to, kind});
}

RoadAhead::RoadAhead(const std::string& levelFile) {
    std::ifstream stream(levelFile);
    Json level = Json::parse(stream);
    auto point = [](const Json& pair) { return vec2(pair.at(0).get<float>(), pair.at(1).get<float>()); };
    _left = level.at("ground").at(0).at(0).at(0).get<float>() - 1;
    _finish = level.at("finish").at(0).get<float>();
    for (const Json& line : level.at("ground"))
        for (std::size_t i = 1; i < line.size(); ++i) AddLine(point(line[i - 1]), point(line[i]));

    auto add = [&]<class T>(T danger, const Json& source) {
        danger.x = source.at("x").get<float>();
        if (source.contains("trigger")) danger.trigger = source["trigger"].get<float>();
        _dangers.push_back(std::make_unique<T>(danger));
    };
    for (const Json& o : level.at("obstacles")) {
        std::string kind = o.at("kind");
        vec2 place(o.at("x").get<float>(), o.at("y").get<float>());
        auto number = [&](const char* key, float missing) { return o.value(key, missing); };
        vec2 half(number("w", 4) / 2, 0);
        if (kind == "plank") {
            float angle = number("angle", 0) * DegreesToRadians;
            vec2 end = half.x * vec2(std::cos(angle), std::sin(angle));
            AddLine(place - end, place + end);
            Roof roof;
            roof.from = place - end - vec2(0, number("h", 0.3f));
            roof.to = place + end - vec2(0, number("h", 0.3f));
            add(roof, o);
        } else if (kind == "see-saw") {
            AddLine(place - vec2(half.x, place.y - 0.05f), place);
            AddLine(place, place + vec2(half.x, -0.9f));
        } else if (kind == "bridge" || kind == "swing" || kind == "air bridge" || kind == "sinking plank" ||
                   kind == "trap door" || kind == "spring" || kind == "launcher" || o.value("flat", false)) {
            bool isBrittle = kind == "trap door" || o.value("flat", false);
            AddLine(place - half, place + half, isBrittle ? Piece::Brittle : Piece::Firm);
        } else if (kind == "bomb plank") {
            AddLine(place - half, place + half, Piece::Powder);
        } else if (kind == "elevator") {
            _carriers.push_back({place, {0, number("distance", 5)}, number("w", 4)});
        } else if (kind == "platform") {
            vec2 start = point(o["nodes"][0]), end = point(o["nodes"].back());
            _carriers.push_back({place + start, end - start, number("w", 4)});
        } else if (kind == "wind" || kind == "gravity") {
            vec2 reach(number("w", 10) / 2, number("h", 10) / 2);
            float angle = number("angle", 0) * DegreesToRadians;
            Zone zone{place - reach, place + reach,
                      12 * number("force", 0) * vec2(std::cos(angle), std::sin(angle))};
            if (kind == "gravity") zone.push = {0, Gravity - (number("gravity", 1.7f) + 0.6f) * 9.81f / 1.6f};
            _zones.push_back(zone);
        } else if (kind == "laser" || kind == "flame") {
            Flame beam;
            beam.foot = place;
            beam.height = number("h", 4);
            beam.lit = number("lit", 1);
            beam.dark = number("dark", 1);
            beam.isOn = o.value("on", true);
            if (kind == "flame") {
                add(beam, o);
            } else {
                add(static_cast<Beam&>(beam), o);
            }
        } else if (kind == "axe") {
            Axe axe;
            axe.pivot = place;
            axe.length = number("length", 4);
            axe.speed = number("speed", 80);
            axe.low = number("low", -60);
            axe.high = number("high", 60);
            axe.reverse = number("reverse", 0.5f);
            add(axe, o);
        } else if (kind == "crusher") {
            Crusher crusher;
            crusher.bottom = place;
            crusher.width = number("w", 2);
            crusher.distance = number("distance", 4);
            crusher.down = number("pushTime", 0.25f);
            crusher.rest = number("pullWait", 0.3f);
            crusher.up = number("pullTime", 0.7f);
            crusher.wait = number("pushWait", 1.6f);
            add(crusher, o);
        } else if (kind == "saw" || kind == "bomb") {
            Ball ball;
            ball.middle = kind == "bomb" ? place + vec2(0, 0.48f) : place;
            ball.radius = kind == "bomb" ? 0.5f : number("r", 0.8f);
            add(ball, o);
        }
    }
    for (const Json& sign : level.at("signs"))
        if (sign.at("says") == "slow") _slowSigns.push_back(sign.at("x").get<float>());
    StartAgain(0);
}

float RoadAhead::PaceOnSigns(float x) const {
    for (float sign : _slowSigns)
        if (View < 100 && x > sign - 12 && x < sign + 20) return 11;
    return 100;
}

const RoadAhead::Piece* RoadAhead::PieceAt(float x, float from) const {
    if (x < _left || x - _left >= static_cast<float>(_pieces.size())) return nullptr;
    const Piece* found = nullptr;
    float best = -1e9f;
    for (const Piece& piece : _pieces[static_cast<std::size_t>(x - _left)]) {
        if (x < piece.from.x || x > piece.to.x) continue;
        float height = glm::mix(piece.from.y, piece.to.y, (x - piece.from.x) / (piece.to.x - piece.from.x));
        if (height > from || height < best) continue;
        best = height;
        found = &piece;
    }
    return found;
}

static float HeightOf(vec2 from, vec2 to, float x) {
    return glm::mix(from.y, to.y, (x - from.x) / (to.x - from.x));
}

std::optional<float> RoadAhead::HeightAt(float x, float from) const {
    const Piece* piece = PieceAt(x, from);
    return piece ? std::optional(HeightOf(piece->from, piece->to, x)) : std::nullopt;
}

float RoadAhead::SlopeAt(float x, float from) const {
    const Piece* piece = PieceAt(x, from);
    if (!piece) return 0;
    vec2 way = piece->to - piece->from;
    return std::atan2(way.y, way.x) * RadiansToDegrees;
}

const RoadAhead::Carrier* RoadAhead::CarrierAhead(float x) const {
    for (const Carrier& carrier : _carriers)
        if (x < carrier.place.x + carrier.way.x + carrier.width / 2) return &carrier;
    return nullptr;
}

void RoadAhead::StartAgain(float now) {
    _startedAt.clear();
    for (const auto& danger : _dangers) _startedAt.push_back(danger->trigger ? -1 : now);
}

static void SetOff(const std::vector<std::unique_ptr<RoadAhead::Danger>>& dangers, float x, float now,
                   std::vector<float>& startedAt) {
    for (std::size_t i = 0; i < dangers.size(); ++i)
        if (startedAt[i] < 0 && dangers[i]->trigger && x > *dangers[i]->trigger) startedAt[i] = now;
}

void RoadAhead::Pass(float x, float now) {
    SetOff(_dangers, x, now, _startedAt);
    for (std::size_t i = 0; i < _dangers.size(); ++i)
        if (_dangers[i]->HasChanged()) _startedAt[i] = now;
}

// --- What would happen ---

bool RoadAhead::Strikes(vec2 place, bool flies, float now, std::vector<float>& startedAt) const {
    SetOff(_dangers, place.x, now, startedAt);
    float margin = flies ? 1.05f : 0.85f;
    for (std::size_t i = 0; i < _dangers.size(); ++i) {
        if (std::fabs(_dangers[i]->x - place.x) > 9) continue;
        for (float error : {-0.1f, 0.0f, 0.1f}) {
            float since = startedAt[i] < 0 ? -1 : std::max(now + error - startedAt[i], 0.0f);
            if (_dangers[i]->Strikes(place + vec2(0, 0.85f), margin, since)) return true;
        }
    }
    return false;
}

RoadAhead::Outlook RoadAhead::Imagine(vec2 place, vec2 velocity, bool flies, float pace, float now) const {
    Outlook outlook;
    auto end = [&](float time, bool well) {
        outlook.lasts = time;
        outlook.endsWell = well;
        return outlook;
    };
    std::vector<float> startedAt = _startedAt;
    float horizon = place.x + View, levelAt = HeightAt(horizon, place.y + 6).value_or(place.y);
    float speed = 0, landedAt = -1, highest = place.y, holds = 0;
    vec2 way(1, 0);
    const Piece* under = nullptr;
    auto follow = [&] {
        float slope = SlopeAt(place.x - 0.9f, place.y + 0.6f) * DegreesToRadians;
        way = {std::cos(slope), std::sin(slope)};
    };
    if (!flies) {
        place.y = HeightAt(place.x, place.y + 0.6f).value_or(place.y);
        follow();
        speed = glm::dot(velocity, way);
    }
    for (float time = 0; time < 6; time += Step) {
        if (place.x > horizon && flies) {  // onto level road, as he believes
            velocity.y -= Gravity * Step;
            place += velocity * Step;
            if (place.y > levelAt) continue;
            outlook.landsAfter = outlook.landsAfter > 0 ? outlook.landsAfter : time + Step;
            return end(time, true);
        }
        if (place.x > _finish || place.x > horizon || (time > 2.4f && !flies && time > landedAt + 0.5f))
            return end(time, true);
        const Carrier* carrier = CarrierAhead(place.x);
        if (carrier && place.x > carrier->place.x - carrier->width / 2) return end(time, true);
        if (Strikes(place, flies, now + time, startedAt)) return end(time, false);

        vec2 push(0, -Gravity);
        for (const Zone& zone : _zones)
            if (place.x > zone.low.x && place.x < zone.high.x && place.y > zone.low.y &&
                place.y < zone.high.y)
                push += zone.push;

        if (flies) {
            velocity += push * Step;
            vec2 next = place + velocity * Step;
            highest = std::max(highest, next.y);
            const Piece* below = PieceAt(next.x, place.y + 0.35f);
            if (!below && PieceAt(next.x, 1e9f)) return end(time, false);  // the side of a far bank
            if (!below && next.y < highest - 12) return end(time, false);  // a pit
            place = next;
            float height = below ? HeightOf(below->from, below->to, next.x) : -1e9f;
            if (place.y > height) continue;
            place.y = height;
            way = Unit(below->to - below->from);
            float slope = std::atan2(way.y, way.x) * RadiansToDegrees;
            if (slope > 35 && glm::length(velocity) >= 9) return end(time, false);
            if (outlook.landsAfter == 0) {
                outlook.landsAfter = time + Step;
                outlook.slope = slope;
            }
            speed = glm::dot(velocity, way);
            landedAt = time;
            flies = false;
            continue;
        }

        follow();
        float share = std::fabs(speed * way.x) / TopSpeed;
        if (speed < pace - 0.3f) {
            float grip = way.y > 0.5f ? way.x + 0.175f * way.y : way.x * way.x + 0.15f * way.y * way.y;
            speed += Step * Force * 0.03f * (1 - share * share) * (1 - share) / 1.6f * grip;
        } else if (speed > pace + 2 || pace == 0) {
            speed -= std::min(11 * Step, speed);
        }
        speed += Step * (push.y * way.y - 0.0875f * speed);
        if (speed < 0.05f) return end(time, pace == 0 && way.y < 0.2f);

        vec2 next = place + way * speed * Step;
        const Piece* road = PieceAt(next.x, next.y + 0.6f);
        if (!road && PieceAt(next.x, 1e9f)) return end(time, false);  // a wall
        float height = road ? HeightOf(road->from, road->to, next.x) : -1e9f;
        if (road && road->kind == Piece::Powder) {
            velocity = way * speed + vec2(0, 10);
            flies = true;
            place = next + vec2(0, 0.4f);
        } else if (height < next.y - 0.02f - 0.0015f * speed) {
            velocity = way * speed;
            flies = true;
            place = next;
        } else {
            if (road != under) {
                vec2 ahead = road->to - road->from;
                float turn = std::atan2(ahead.y, ahead.x) - std::atan2(way.y, way.x);
                if (turn > 0)
                    speed *= turn > 32 * DegreesToRadians ? std::cos(turn) : 1 - 0.07f * std::sin(turn);
                holds = 0.38f;
            }
            if (road->kind == Piece::Brittle && (holds -= Step) < 0) return end(time, false);
            under = road;
            place = {next.x, height};
        }
    }
    return end(6, !flies);
}
