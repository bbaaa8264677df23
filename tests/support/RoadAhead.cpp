/*
 * Foretells how a ride would go on, from a level file and a simplified bike. The constructor sorts
 * ground and obstacles into pieces of road, zones, carriers and dangers; StartAgain and Pass keep
 * the times at which dangers were set off in the real ride. Imagine copies those times and moves a
 * Trip in steps of 0.03 s, rolling or flying, until it ends well or badly or 6 s are over. So it
 * can be asked about several paces without changing the real state.
 */
#include "support/RoadAhead.h"

#include <cmath>
#include <fstream>
#include <map>
#include <nlohmann/json.hpp>

using Json = nlohmann::json;

constexpr float Step = 0.03f;
constexpr float Gravity = 14.1f;  // of bike and wheels together

static vec2 PointOf(const Json& pair) { return {pair.at(0).get<float>(), pair.at(1).get<float>()}; }

// --- What lies on the track ---

void RoadAhead::AddLine(vec2 from, vec2 to, Piece::Kind kind) {
    // Drops what is upright or runs to the left: HeightAt divides by this width.
    if (to.x - from.x < 1e-3f) return;
    // Columns are one unit wide, and a line goes into each that it touches, so PieceAt has to
    // search just one. With _left at -11, a line from 2.5 to 4.2 lies in columns 13, 14 and 15.
    auto first = static_cast<std::size_t>(from.x - _left), last = static_cast<std::size_t>(to.x - _left);
    if (_pieces.size() <= last) _pieces.resize(last + 1);
    for (std::size_t i = first; i <= last; ++i) _pieces[i].push_back({from, to, kind});
}

RoadAhead::RoadAhead(const std::string& levelFile) {
    std::ifstream stream(levelFile);
    Json level = Json::parse(stream);
    _left = level.at("ground").at(0).at(0).at(0).get<float>() - 1;
    _finish = level.at("finish").at(0).get<float>();
    for (const Json& line : level.at("ground"))
        for (std::size_t i = 1; i < line.size(); ++i) AddLine(PointOf(line[i - 1]), PointOf(line[i]));
    for (const Json& obstacle : level.at("obstacles")) {
        AddSurface(obstacle);
        AddZone(obstacle);
        if (auto danger = MakeDanger(obstacle)) _dangers.push_back(std::move(danger));
    }
    for (const Json& sign : level.at("signs"))
        if (sign.at("says") == "slow") _slowSigns.push_back(sign.at("x").get<float>());
    StartAgain(0);
}

void RoadAhead::AddSurface(const Json& obstacle) {
    static const std::map<std::string, Piece::Kind> kinds = {
        {"plank", Piece::Firm},      {"bridge", Piece::Firm},        {"swing", Piece::Firm},
        {"air bridge", Piece::Firm}, {"sinking plank", Piece::Firm}, {"spring", Piece::Firm},
        {"launcher", Piece::Firm},   {"trap door", Piece::Brittle},  {"bomb plank", Piece::Powder}};
    std::string kind = obstacle.at("kind");
    vec2 place(obstacle.at("x").get<float>(), obstacle.at("y").get<float>());
    float width = obstacle.value("w", 4.0f), angle = obstacle.value("angle", 0.0f) * DegreesToRadians;
    vec2 half(width / 2, 0);
    if (kind == "see-saw") {
        // Rises to the pivot and falls behind it: at x 20, y 1 and width 4 it runs from (18, 0.05)
        // over (20, 1) to (22, 0.1).
        AddLine(place - vec2(half.x, place.y - 0.05f), place);
        AddLine(place, place + vec2(half.x, -0.9f));
    } else if (kind == "elevator") {
        _carriers.push_back({place, {0, obstacle.value("distance", 5.0f)}, width});
    } else if (kind == "platform") {
        vec2 start = PointOf(obstacle["nodes"][0]), end = PointOf(obstacle["nodes"].back());
        _carriers.push_back({place + start, end - start, width});
    } else if (obstacle.value("flat", false)) {
        AddLine(place - half, place + half, Piece::Brittle);
    } else if (auto surface = kinds.find(kind); surface != kinds.end()) {
        // Other kinds lie level whatever their angle. A plank of width 4 at 30 degrees reaches
        // 1.73 to each side and 1 up and down.
        if (kind == "plank") half = half.x * vec2(std::cos(angle), std::sin(angle));
        AddLine(place - half, place + half, surface->second);
    }
}

void RoadAhead::AddZone(const Json& obstacle) {
    std::string kind = obstacle.at("kind");
    if (kind != "wind" && kind != "gravity") return;
    vec2 place(obstacle.at("x").get<float>(), obstacle.at("y").get<float>());
    vec2 reach(obstacle.value("w", 10.0f) / 2, obstacle.value("h", 10.0f) / 2);
    float angle = obstacle.value("angle", 0.0f) * DegreesToRadians;
    vec2 push = 12 * obstacle.value("force", 0.0f) * vec2(std::cos(angle), std::sin(angle));
    // Trip::Push adds this to the usual -Gravity, which it cancels, leaving the zone's own. The
    // default 1.7 gives 2.3 * 9.81 / 1.6 = 14.1, so next to nothing changes; 0.2 leaves a pull of
    // 4.9.
    if (kind == "gravity") push = {0, Gravity - (obstacle.value("gravity", 1.7f) + 0.6f) * 9.81f / 1.6f};
    _zones.push_back({place - reach, place + reach, push});
}

float RoadAhead::Piece::HeightAt(float x) const {
    return glm::mix(from.y, to.y, (x - from.x) / (to.x - from.x));
}

float RoadAhead::PaceOnSigns(float x) const {
    for (float sign : _slowSigns)
        if (View < 100 && x > sign - 12 && x < sign + 20) return 11;
    return 100;
}

// Finds the highest piece at x that isn't above the given height, so a bridge overhead is passed
// over; null over a gap. Callers pass 1e9 to learn whether there is any road at all.
const RoadAhead::Piece* RoadAhead::PieceAt(float x, float from) const {
    if (x < _left || x - _left >= static_cast<float>(_pieces.size())) return nullptr;
    const Piece* found = nullptr;
    float best = -1e9f;
    for (const Piece& piece : _pieces[static_cast<std::size_t>(x - _left)]) {
        if (x < piece.from.x || x > piece.to.x) continue;
        float height = piece.HeightAt(x);
        if (height > from || height < best) continue;
        best = height;
        found = &piece;
    }
    return found;
}

std::optional<float> RoadAhead::HeightAt(float x, float from) const {
    const Piece* piece = PieceAt(x, from);
    return piece ? std::optional(piece->HeightAt(x)) : std::nullopt;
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
    // -1 marks a danger still waiting for its trigger, so times of the ride must not be negative.
    for (const auto& danger : _dangers) _startedAt.push_back(danger->trigger ? -1 : now);
}

static void SetOff(const std::vector<std::unique_ptr<Danger>>& dangers, float x, float now,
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
        // Tries the danger a tenth of a second early and late as well, to allow for errors in
        // timing. The time since its start is kept at 0 or more, because -1 means not started.
        for (float error : {-0.1f, 0.0f, 0.1f}) {
            float since = startedAt[i] < 0 ? -1 : std::max(now + error - startedAt[i], 0.0f);
            if (_dangers[i]->Strikes(place + vec2(0, 0.85f), margin, since)) return true;
        }
    }
    return false;
}

// The bike as a point that slides along the road and flies over it.
struct RoadAhead::Trip {
    enum Fate { GoesOn, EndsWell, EndsBadly };

    // Imagine fills the first five members in braces, so their order matters; the later defaults
    // read place and road and have to come after them.
    const RoadAhead& road;
    vec2 place, velocity;
    bool flies;
    float pace;
    float time = 0;
    Outlook outlook{};

    float speed = 0;  // along the road
    vec2 way{1, 0};
    const Piece* under = nullptr;
    float holds = 0;  // seconds for which a brittle piece still does
    float landedAt = -1;
    float highest = place.y;
    float horizon = place.x + road.View;
    float levelAt = road.HeightAt(horizon, place.y + 6).value_or(place.y);

    void Begin();
    Fate Go();

private:
    vec2 Push() const;
    void FollowRoad();
    Fate FlyBlind();
    Fate Fly();
    Fate Land(const Piece& piece);
    Fate Roll();
    void Drive();
    Fate Enter(const Piece& piece, vec2 next);
    void TakeOff(vec2 from, vec2 lift = vec2(0));
};

void RoadAhead::Trip::Begin() {
    if (flies) return;
    place.y = road.HeightAt(place.x, place.y + 0.6f).value_or(place.y);
    FollowRoad();
    speed = glm::dot(velocity, way);
}

void RoadAhead::Trip::FollowRoad() {
    // Looks 0.9 back, so a new slope takes hold a little after the bike's place has reached it.
    float slope = road.SlopeAt(place.x - 0.9f, place.y + 0.6f) * DegreesToRadians;
    way = {std::cos(slope), std::sin(slope)};
}

RoadAhead::Trip::Fate RoadAhead::Trip::Go() {
    if (place.x > horizon && flies) return FlyBlind();
    if (place.x > road._finish || place.x > horizon) return EndsWell;
    // Far enough ahead, unless it has just landed: after a landing at 2.2 s it goes on until 2.7
    // s. Without one, landedAt of -1 makes the last condition true.
    if (time > 2.4f && !flies && time > landedAt + 0.5f) return EndsWell;
    const Carrier* carrier = road.CarrierAhead(place.x);
    if (carrier && place.x > carrier->place.x - carrier->width / 2) return EndsWell;
    return flies ? Fly() : Roll();
}

vec2 RoadAhead::Trip::Push() const {
    vec2 push(0, -Gravity);
    for (const Zone& zone : road._zones)
        if (place.x > zone.low.x && place.x < zone.high.x && place.y > zone.low.y && place.y < zone.high.y)
            push += zone.push;
    return push;
}

// Onto level road, as he believes.
RoadAhead::Trip::Fate RoadAhead::Trip::FlyBlind() {
    velocity.y -= Gravity * Step;
    place += velocity * Step;
    if (place.y > levelAt) return GoesOn;
    // 0 means no landing yet, so the first one is kept; time grows after this step, hence the
    // added Step.
    if (outlook.landsAfter == 0) outlook.landsAfter = time + Step;
    return EndsWell;
}

RoadAhead::Trip::Fate RoadAhead::Trip::Fly() {
    velocity += Push() * Step;
    vec2 next = place + velocity * Step;
    highest = std::max(highest, next.y);
    // Searched from the old height, since the step may already have taken the bike below the road
    // it lands on.
    const Piece* below = road.PieceAt(next.x, place.y + 0.35f);
    if (!below && road.PieceAt(next.x, 1e9f)) return EndsBadly;  // the side of a far bank
    if (!below && next.y < highest - 12) return EndsBadly;       // a pit
    place = next;
    return below && place.y <= below->HeightAt(next.x) ? Land(*below) : GoesOn;
}

RoadAhead::Trip::Fate RoadAhead::Trip::Land(const Piece& piece) {
    place.y = piece.HeightAt(place.x);
    way = glm::normalize(piece.to - piece.from);
    float slope = std::atan2(way.y, way.x) * RadiansToDegrees;
    // A fast landing on a steep rise is a crash; a downhill slope is negative and passes.
    if (slope > 35 && glm::length(velocity) >= 9) return EndsBadly;
    if (outlook.landsAfter == 0) {
        outlook.landsAfter = time + Step;
        outlook.slope = slope;
    }
    speed = glm::dot(velocity, way);
    landedAt = time;
    flies = false;
    return GoesOn;
}

void RoadAhead::Trip::Drive() {
    float share = std::fabs(speed * way.x) / road.TopSpeed;
    // Between the two limits it just rolls, so it doesn't switch back and forth: at pace 11 it
    // speeds up below 10.7 and brakes above 13.
    if (speed < pace - 0.3f) {
        float grip = way.y > 0.5f ? way.x + 0.175f * way.y : way.x * way.x + 0.15f * way.y * way.y;
        speed += Step * road.Force * 0.03f * (1 - share * share) * (1 - share) / 1.6f * grip;
    } else if (speed > pace + 2 || pace == 0) {
        speed -= std::min(11 * Step, speed);
    }
    // Just the vertical part of the push acts here, so a level wind moves a bike in flight but not
    // one on the road.
    speed += Step * (Push().y * way.y - 0.0875f * speed);
}

RoadAhead::Trip::Fate RoadAhead::Trip::Roll() {
    FollowRoad();
    Drive();
    // Standing still is the goal at pace 0, unless the hill is too steep to stay on; at another
    // pace it means being stuck.
    if (speed < 0.05f) return pace == 0 && way.y < 0.2f ? EndsWell : EndsBadly;
    vec2 next = place + way * speed * Step;
    const Piece* piece = road.PieceAt(next.x, next.y + 0.6f);
    if (piece && piece->kind == Piece::Powder) {
        TakeOff(next + vec2(0, 0.4f), {0, 10});
        return GoesOn;
    }
    // A road that falls away by a hair still carries: at speed 20, up to 0.05 lower. Beyond that
    // the bike takes off.
    if (piece && piece->HeightAt(next.x) >= next.y - 0.02f - 0.0015f * speed) return Enter(*piece, next);
    if (!piece && road.PieceAt(next.x, 1e9f)) return EndsBadly;  // a wall
    TakeOff(next);
    return GoesOn;
}

RoadAhead::Trip::Fate RoadAhead::Trip::Enter(const Piece& piece, vec2 next) {
    if (std::exchange(under, &piece) != &piece) {
        vec2 ahead = piece.to - piece.from;
        float turn = std::atan2(ahead.y, ahead.x) - std::atan2(way.y, way.x);
        // Only a bend upwards costs speed: 20 degrees take about 2 %, while 40 leave 77 %.
        if (turn > 0) speed *= turn > 32 * DegreesToRadians ? std::cos(turn) : 1 - 0.07f * std::sin(turn);
        holds = 0.38f;
    }
    if (piece.kind == Piece::Brittle && (holds -= Step) < 0) return EndsBadly;
    place = {next.x, piece.HeightAt(next.x)};
    return GoesOn;
}

void RoadAhead::Trip::TakeOff(vec2 from, vec2 lift) {
    velocity = way * speed + lift;
    place = from;
    flies = true;
}

RoadAhead::Outlook RoadAhead::Imagine(vec2 place, vec2 velocity, bool flies, float pace, float now) const {
    std::vector<float> startedAt = _startedAt;
    Trip trip{*this, place, velocity, flies, pace};
    trip.Begin();
    Trip::Fate fate = Trip::GoesOn;
    for (; trip.time < 6 && fate == Trip::GoesOn; trip.time += Step) {
        // Beyond the horizon dangers are unseen and don't count.
        bool isSeen = trip.place.x <= trip.horizon;
        fate = isSeen && Strikes(trip.place, trip.flies, now + trip.time, startedAt) ? Trip::EndsBadly
                                                                                     : trip.Go();
    }
    trip.outlook.lasts = trip.time;
    // When the 6 s run out, a bike on the road has ended well, one in the air hasn't.
    trip.outlook.endsWell = fate == Trip::EndsWell || (fate == Trip::GoesOn && !trip.flies);
    return trip.outlook;
}
