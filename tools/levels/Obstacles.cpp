/*
 * Turns one obstacle of the author's JSON into the records that the game reads. MakeObstacle looks
 * up its kind and finds either a template name that needs no values or a function that fills a
 * parameter set; both ways end in Placed. The functions read their keys through Source, which puts
 * in a default where the author left one out. Templates have a size of their own, so many widths
 * and heights are written as ratios to it. Some kinds give back one record and others an array of
 * several, so a caller has to take both.
 */
#include <cmath>
#include <map>

#include "Course.h"
#include "core/serialization/JSONHelper.h"

using namespace records;

namespace {

// What an author writes of one obstacle.
struct Source {
    // A reference, not a copy: the author's record has to outlive this, which lasts only for the
    // call that builds the obstacle.
    const Json& Record;
    vec2 Place() const { return {Number("x"), Number("y")}; }
    // Only an absent key gives `missing`; a string or null under that key makes value() throw.
    // Keys read without a default count as 0.
    float Number(const char* key, float missing = 0) const { return Record.value(key, missing); }
    bool Has(const char* key) const { return Record.contains(key); }
    bool Flag(const char* key) const { return Record.value(key, false); }
    // Where the rider sets it off, from the obstacle; above the level if he doesn't.
    vec3 Trigger() const {
        // With x 210 and a trigger at 200 this gives -10, as parts are placed from the obstacle
        // and not from the level's origin.
        return Has("trigger") ? vec3(Number("trigger") - Number("x"), 0, 0) : vec3(0, 900, 0);
    }
};

// Makes the list that Placed takes, with a single set in it. The values are merged in after the
// name, so a `componentName` among them would replace it.
Json Set(const char* name, Json values) {
    Json set = {{"componentName", name}};
    set.update(values);
    return Json::array({set});
}

// The entry doesn't say which part it is for, so its position in an `attribute` list is all that
// tells it from the others. Keep their order.
Json At(vec3 place) { return {{"targetPos", Text(place)}}; }

// Of a part that is so long where it isn't scaled.
Json Length(const Source& from, float usual) {
    // A width of 6 where 4 is usual gives 1.5; without `w` the ratio is 1.
    return {{"targetSize", Text(vec3(from.Number("w", usual) / usual, 1, 1))}};
}

// Works on its own copy of the record and overwrites `s`, whatever it held. The depth stays 1.
Json Scaled(Json object, vec2 scale) {
    object["s"] = Text(vec3(scale, 1));
    return object;
}

// --- What breaks ---

Json Barrel(const Source& from) {
    return Placed("Barrel", from.Place(), Set("PSBarrel", {{"lifeAfterCollision", 0.6}, {"mass", 0.1}}));
}

// Uses the same component as the explosive crate, but without `canExplode` and the values that go
// with it.
Json Crate(const Source& from) {
    return Placed("Crate", from.Place(), Set("PSExplosiveCrate", {{"mass", from.Number("mass", 0.2f)}}));
}

Json ExplosiveCrate(const Source& from) {
    return Placed("ExplosiveCrate", from.Place(),
                  Set("PSExplosiveCrate", {{"mass", from.Number("mass", 0.2f)},
                                           {"canExplode", true},
                                           {"minBoomSpeed", -100},
                                           {"timeUntilBoom", from.Number("delay", 0.12f)}}));
}

// One kind with two templates. Upright glass is 3 high and stretches upwards by `h`; flat glass is
// 5 long and stretches sideways by `w`, so 7.5 gives 1.5. `life` is read for the flat one only.
Json Glass(const Source& from) {
    if (!from.Flag("flat"))
        return Scaled(Placed("Glass", from.Place(), Set("PSGlass", {{"lifeAfterExplosion", 0.04}})),
                      {1, from.Number("h", 3) / 3});
    return Scaled(
        Placed("ThinIce", from.Place(), Set("PSGlass", {{"lifeAfterExplosion", from.Number("life", 0.45f)}})),
        {from.Number("w", 5) / 5, 1});
}

// --- Zones ---

Json Basin(float width, float depth) {
    Json outline = Json::array();
    // The upper edge lies at the height of the place itself, so an obstacle's y is the water's
    // surface. Width 10 and depth 2 give (-5, -2), (5, -2), (5, 0) and (-5, 0).
    for (vec2 corner : {vec2(-1, -1), vec2(1, -1), vec2(1, 0), vec2(-1, 0)})
        outline.push_back(Text(corner * vec2(width / 2, depth)));
    return outline;
}

// `w` has no default: without it the left and right corners fall together and the basin has no
// width.
Json Water(const Source& from) {
    return Placed("Water", from.Place(),
                  Set("PSWater", {{"verts", Basin(from.Number("w"), from.Number("depth", 2))},
                                  {"grav", from.Number("grav", 0.6f)},
                                  {"speed", from.Number("speed", 0.6f)},
                                  {"time", from.Number("time", 4)}}));
}

Json Wind(const Source& from) {
    float angle = from.Number("angle");
    // The author gives `w` and `h` as they are seen in the level, but the scale applies along the
    // zone's own axes, which turn with it. For angles between 45 and 135 the two are therefore
    // swapped: w 4 and h 10 at angle 90 become a scale of 10 by 4.
    bool isUpright = std::abs(angle - 90) < 45;
    vec2 size(from.Number("w"), from.Number("h"));
    Json zone = Placed("Wind", from.Place(), Set("PSWind", {{"force", from.Number("force")}}), angle);
    // The view is turned 90 degrees less than the zone, so for wind at angle 90 it stands
    // unturned.
    Json view = Placed("WindView", from.Place(), Set("PSWindView", {{"rotationZ", angle}, {"scaleY", 1}}),
                       angle - 90);
    return Json::array({Scaled(zone, isUpright ? vec2(size.y, size.x) : size), view});
}

// The zone is scaled by `w` and `h` as they are, with no default, so leaving one out flattens it
// to nothing. The view keeps the size of its template.
Json Gravity(const Source& from) {
    return Json::array({Scaled(Placed("GravityZone", from.Place()), {from.Number("w"), from.Number("h")}),
                        Placed("GravityView", from.Place())});
}

// --- What kills ---

Json Laser(const Source& from) {
    // First the place `h` above the laser, then the trigger.
    Json parts = Json::array({At({0, from.Number("h", 4.5f), 0}), At(from.Trigger())});
    // `turnOn` takes the time spent dark and `turnOff` the time spent lit: each is the wait before
    // a change, not the length of the state that follows it.
    return Placed("Laser", from.Place(),
                  Set("PSLaser", {{"width", 0.4},
                                  {"on", from.Flag("on")},
                                  {"blink", true},
                                  {"turnOn", from.Number("dark", 1)},
                                  {"turnOff", from.Number("lit", 1)},
                                  {"startTrigger", from.Has("trigger")},
                                  {"attribute", parts}}));
}

// Speed, angle and both limits are 0 when left out, so an axe that is to move needs at least its
// `speed` written.
Json Axe(const Source& from) {
    return Placed("Axe", from.Place(),
                  Set("PSAxe", {{"rotationSpeed", from.Number("speed")},
                                {"deadly", true},
                                {"startRotation", from.Number("angle")},
                                {"useAngles", true},
                                {"limits", Text(vec2(from.Number("low"), from.Number("high")))},
                                {"reverse", from.Number("reverse")},
                                {"useTrigger", from.Has("trigger")},
                                {"attribute", Json::array({At(from.Trigger())})}}));
}

Json Saw(const Source& from) {
    // The template has a radius of 0.8, so r 1.2 gives 1.5, the same both ways to keep the saw
    // round.
    float size = from.Number("r", 0.8f) / 0.8f;
    return Scaled(Placed("Saw", from.Place(), Set("PSSaw", {{"rotationSpeed", 360}})), vec2(size));
}

// The height goes in as a ratio to 3.2 and not as a scale of the record. Unlike the laser, it
// passes no flag for the trigger: without one, only the place 900 units up keeps the rider from
// it.
Json Flame(const Source& from) {
    return Placed("FlamePod", from.Place(),
                  Set("PSFlamePod", {{"height", from.Number("h", 3.2f) / 3.2f},
                                     {"on", from.Flag("on")},
                                     {"blink", true},
                                     {"turnOn", from.Number("dark", 1)},
                                     {"turnOff", from.Number("lit", 1)},
                                     {"attribute", Json::array({At(from.Trigger())})}}));
}

// It hangs head down, so that its own way out leads to the ground.
Json Crusher(const Source& from) {
    vec2 size(from.Number("w", 2) / 2, from.Number("h", 2) / 2);
    // The trigger belongs to the block, which is turned by 180 degrees and scaled, so both are
    // undone beforehand. With w 4, a trigger 6 units to the left becomes 6 / 2 = 3; the scale and
    // the turn bring it back to -6. Neither `w` nor `h` may be 0, as they divide here.
    vec3 trigger = -from.Trigger() / vec3(size, 1);
    return Scaled(Placed("RockBlock", from.Place(),
                         Set("PSRockBlock", {{"maxDistance", from.Number("distance")},
                                             {"pushTime", from.Number("pushTime", 1)},
                                             {"pullTime", from.Number("pullTime", 1)},
                                             {"pushWait", from.Number("pushWait")},
                                             {"pullWait", from.Number("pullWait")},
                                             {"pushCount", -1},
                                             {"useTrigger", from.Has("trigger")},
                                             {"crusher", true},
                                             {"attribute", Json::array({At(trigger)})}}),
                         180),
                  size);
}

// Only the length stretches: a bed of 10 on a template of 4 gets 2.5, and its height stays.
Json Spikes(const Source& from) {
    return Scaled(Placed("Spikes", from.Place()), {from.Number("w", 4) / 4, 1});
}

// --- What explodes ---

Json BombPlank(const Source& from) {
    // The trigger is the plank itself; a `trigger` from the author isn't read. The width goes in
    // as `scaleX` of the set, not as a scale of the record. A `group` left out is 0, so planks and
    // fake bombs without one share the same group.
    return Placed("BombPlank", from.Place(),
                  Set("PSBombPlank", {{"trigger", Text(vec3(0))},
                                      {"force", from.Number("force", 150)},
                                      {"scaleX", from.Number("w", 2.6f) / 2.6f},
                                      {"scaleY", 1},
                                      {"group", from.Number("group")}}));
}

// Harmless: it blows up a while after the bomb planks of its group.
Json FakeBomb(const Source& from) {
    // `delay` goes in as the life after the explosion, half a second if left out. `group` has to
    // be that of the planks it follows.
    return Placed("BombFake", from.Place(),
                  Set("PSBombFake",
                      {{"lifeAfterExplosion", from.Number("delay", 0.5f)}, {"group", from.Number("group")}}));
}

// Blocks the road until the rider comes, and shoots out of his way.
Json Rocket(const Source& from) {
    // Mind the names: this kind uses the template `Tnt`, while the kind "tnt" uses `TntRadial`.
    return Placed("Tnt", from.Place(),
                  Set("PSTnt", {{"force", from.Number("force", 900)},
                                {"explode", true},
                                {"targetPos", Text(vec3(0))},
                                {"attribute", Json::array({At(from.Trigger())})}}));
}

Json Bomb(const Source& from) {
    // The blast is the same for each bomb: the author chooses only its place, which lies 0.48
    // below that of the record.
    Json values = {{"radius", 6}, {"force", 160}, {"lifeAfterExplosion", 0.02}, {"isKinematic", true}};
    return Placed("BombRadial", from.Place() + vec2(0, 0.48f), Set("PSBombRadial", values));
}

Json Tnt(const Source& from) {
    // `dir` has no default, and at() throws without it. Its two numbers go in as written, not
    // brought to length 1, while a `force` left out is 0.
    const Json& way = from.Record.at("dir");
    return Placed("TntRadial", from.Place(),
                  Set("PSTntRadial", {{"force", from.Number("force")},
                                      {"radius", from.Number("radius", 6)},
                                      {"direction", Text(vec3(way.at(0), way.at(1), 0))},
                                      {"attribute", Json::array({At(from.Trigger())})}}));
}

// --- What carries ---

Json Elevator(const Source& from) {
    // `distance` and `active` are 0 when left out; only `time` has a usual value.
    return Placed("Elevator", from.Place(),
                  Set("PSElevator", {{"maxDistance", from.Number("distance")},
                                     {"activeTime", from.Number("active")},
                                     {"elevTime", from.Number("time", 1)},
                                     {"grav", 1}}));
}

Json Platform(const Source& from) {
    // `nodes` must be there, each with an x and a y, or at() throws. They go in as written,
    // without taking off the platform's place. The count comes from the list, so the two can't
    // disagree.
    Json nodes = Json::array();
    for (const Json& node : from.Record.at("nodes")) nodes.push_back(Text(vec3(node.at(0), node.at(1), 0)));
    return Placed("PathFinder", from.Place(),
                  Set("PSPathFinder", {{"nodeCount", nodes.size()},
                                       {"node", nodes},
                                       {"moveSpeed", from.Number("speed", 0.1f)},
                                       {"attribute", Json::array({Length(from, 4)})}}));
}

// --- Wood ---

// A flat one is part of the scenery; its posts stand on the road below.
Json Plank(const Source& from) {
    // With both its place and its turn frozen, the plank stays as it is laid, at the author's
    // `angle`. It sits 0.1 below the author's y, as the see-saw and the launcher do, so change the
    // three together.
    Json fixed = {{"freezePosition", true}, {"freezeRotation", true}};
    return Scaled(Placed("PlankBehaviour", from.Place() - vec2(0, 0.1f), Set("PSPlankBehaviour", fixed),
                         from.Number("angle")),
                  {from.Number("w", 4) / 4, 1});
}

Json SeeSaw(const Source& from) {
    constexpr float postHeight = 1.8f;
    // Only the place is frozen, not the turn as for a plank, so it can tip about its pin.
    Json pinned = {{"freezePosition", true}, {"mass", from.Number("mass", 2)}};
    Json plank = Scaled(Placed("PlankBehaviour", from.Place() - vec2(0, 0.1f),
                               Set("PSPlankBehaviour", pinned), from.Number("angle")),
                        {from.Number("w", 4) / 4, 1});
    float height = from.Number("support", 1);
    // The post is a mere picture, 1.8 high when unscaled. A support of 0.9 halves it and puts it
    // 0.9 below the author's y, so place and scale have to follow the same height.
    Json post = Picture("race/obstacles", "post", vec3(from.Place() - vec2(0, height), RidePlane + 0.1f),
                        vec3(1, height / postHeight, 1));
    return Json::array({post, plank});
}

Json Bridge(const Source& from) {
    // The hinges lie half a unit beyond the width on both sides: w 10 puts them at -5.5 and 5.5.
    float half = from.Number("w") / 2 + 0.5f, breakAt = from.Number("breakAt", 0.65f);
    // Read with a whole number as default, not through Number, so that the count is written as
    // one.
    int parts = from.Record.value("parts", 9);
    // With w 10 it lies at 4, one unit before the right end of the width.
    vec3 trigger(half - 1.5f, 0, 0);  // whoever keeps rolling has the bank under his wheels as it falls
    Json ends = Json::array({At({-half, -0.15f, 0}), At({half, -0.15f, 0}), At(trigger)});
    // `breakAt` is a share of the bridge from 0 to 1, and is rounded to the nearest part: 0.65 of
    // 9 parts is 5.85, so part 6. It is written even if the bridge doesn't break; `canBreak`
    // decides that.
    return Placed(
        "Bridge", from.Place(),
        Set("PSBridge", {{"partCount", parts},
                         // Breaking moves the hinges to 1: from anywhere else it throws the planks apart.
                         {"anchor", from.Flag("breaks") ? 1 : 0.5},
                         {"mass", from.Number("mass", 1)},
                         {"canBreak", from.Flag("breaks")},
                         {"breakIndex", static_cast<int>(std::lround(breakAt * static_cast<float>(parts)))},
                         {"attribute", ends}}));
}

// Takes nothing but its place and which of the two templates it is; a width or speed from the
// author isn't read.
Json Swing(const Source& from) {
    return Placed(from.Flag("radial") ? "SwingPlatformRadial" : "SwingPlatformHorizontal", from.Place());
}

Json AirBridge(const Source& from) {
    // The hooks hang straight above the rope anchors below, which are given as shares of the
    // width: w 10 puts both at 4.5 from the middle. Change 0.45 here and in the anchors together,
    // or the ropes hang askew. `w` has no default.
    float width = from.Number("w"), rope = from.Number("rope", 4), hook = width * 0.45f;
    Json size = {{"targetSize", Text(vec3(width, 1, 1))}};
    Json parts = Json::array({size, At({-hook, rope, 0}), At({hook, rope, 0})});
    // Both ropes get the length `rope`, which is also the height of the hooks, and the same
    // frequency, so that the two sides match.
    return Placed("AirBridge", from.Place(),
                  Set("PSAirBridge", {{"mass", from.Number("mass", 2)},
                                      {"freqL", from.Number("freq", 1.6f)},
                                      {"freqR", from.Number("freq", 1.6f)},
                                      {"distL", rope},
                                      {"distR", rope},
                                      {"ropeLAnchor", "-0.45,0"},
                                      {"ropeRAnchor", "0.45,0"},
                                      {"attribute", parts}}));
}

// It floats on the water of its pit.
Json SinkingPlank(const Source& from) {
    // The scale goes on the plank alone. The water below gets its size from its outline instead.
    Json plank = Scaled(Placed("FloatingPlank", from.Place(),
                               Set("PSFloatingPlank", {{"waitTime", from.Number("wait")},
                                                       {"maxDistance", from.Number("distance")},
                                                       {"movingTime", from.Number("time", 1)},
                                                       {"accelTime", 0.3},
                                                       {"upForce", 2},
                                                       {"mdf", "1,1,3"}})),
                        {from.Number("w", 4) / 4, 1});
    // The water reaches 0.75 beyond the plank on each side: a plank of 4 gets a basin from -2.75
    // to 2.75. The default of `w` has to be the same here as in the plank's scale.
    Json water = Set("MakePrefabPolygonCollider2DSaveable",
                     {{"isTrigger", true}, {"verts", Basin(from.Number("w", 4) + 1.5f, 8)}});
    return Json::array({Placed("WaterView", from.Place() - vec2(0, 0.45f), water), plank});
}

// --- Machines ---

Json TrapDoor(const Source& from) {
    // Without `delay` the time till the drop is 0. The template is 8 long; Boulder uses it too, at
    // half that length.
    return Scaled(Placed("TrapDoor", from.Place(),
                         Set("PSTrapDoor", {{"timeTillDrop", from.Number("delay")},
                                            {"dropTime", from.Number("drop", 0.35f)},
                                            {"finishAngle", -90}})),
                  {from.Number("w", 8) / 8, 1});
}

// Its free end points at the rider. It throws him when he is over the middle, at whatever pace.
Json Launcher(const Source& from) {
    // The time before it draws back is what the arm needs to reach its full angle, and 0.2 more:
    // 38 / 220 + 0.2 is about 0.37. A slower arm therefore gets longer, and `speed` must not be 0.
    float speed = from.Number("speed", 220), angle = from.Number("max", 38);
    // For w 4 this is -1.92, on the side the rider comes from. `w` moves only this trigger; the
    // launcher itself isn't scaled.
    vec3 trigger(from.Number("w", 4) * -0.48f, 0, 0);
    return Placed("Launcher", from.Place() - vec2(0, 0.1f),
                  Set("PSLauncher", {{"launchRetract", angle / speed + 0.2f},
                                     {"launchReset", 0.6},
                                     {"launchSpeed", speed},
                                     {"maxAngle", angle},
                                     {"useTrigger", true},
                                     {"attribute", Json::array({At(trigger)})}}));
}

// The width goes to a part of the spring, not to the record's scale: w 3.6 gives that part 1.5.
Json Spring(const Source& from) {
    return Placed("Spring", from.Place(),
                  Set("PSSpring", {{"mass", from.Number("mass", 2)},
                                   {"lowFreq", from.Number("lowFreq", 1.5f)},
                                   {"highFreq", from.Number("highFreq", 5)},
                                   {"lowDist", from.Number("lowDist", 1)},
                                   {"attribute", Json::array({Length(from, 2.4f)})}}));
}

// It waits on a trap door over the road, and falls behind whoever rides on.
Json Boulder(const Source& from) {
    float radius = from.Number("r", 0.7f), size = radius / 0.7f;
    Json values = {{"mass", from.Number("mass", 5)}, {"gravity", 1.5}, {"deadly", true}};
    // Lifted by its own radius, the rock rests with its lowest point at the author's y, where the
    // door is.
    Json rock = Scaled(
        Placed("PhysicsObject", from.Place() + vec2(0, radius), Set("PSPhysicsObject", values)), vec2(size));
    // The door is scaled to half its length, and the trigger with it, so the x is doubled first:
    // -3 becomes -6 and ends at -3 again. The y isn't scaled, so `height` is taken off as it is,
    // to bring the trigger down from the door to the road. Without a trigger it ends at 1800 - 6,
    // still far out of reach.
    Json door = {
        {"dropTime", 0.2},
        {"finishAngle", -90},
        {"attribute", Json::array({At(from.Trigger() * 2.0f - vec3(0, from.Number("height", 6), 0))})}};
    return Json::array({Scaled(Placed("TrapDoor", from.Place(), Set("PSTrapDoor", door)), {0.5f, 1}), rock});
}

Json WaterWheel(const Source& from) {
    // As with the flame, no flag says whether there is a trigger; its place alone does.
    return Placed("WaterWheel", from.Place(),
                  Set("PSWaterWheel", {{"rotationSpeed", from.Number("speed", 40)},
                                       {"partSize", 1},
                                       {"partCount", from.Record.value("parts", 8)},
                                       {"attribute", Json::array({At(from.Trigger())})}}));
}

// --- What is found in crates ---

Json CoinCrate(const Source& from) {
    // `once` changes only the template; the count of coins goes in either way, 10 if left out.
    return Placed(from.Flag("once") ? "CoinCrateOnce" : "CoinCrate", from.Place(),
                  Set("PSCrate", {{"count", from.Record.value("coins", 10)}}));
}

// A booster: nitro.
Json NitroCrate(const Source& from) {
    // Shares its component with the coin crate, but nothing except the place is read from the
    // author.
    return Placed("NitroCrate", from.Place(), Set("PSCrate", {{"count", 1}, {"booster", true}, {"type", 1}}));
}

// One for each racer; of the large one, all see who took it. The money on it is the player's.
Json Collectible(const Source& from) {
    // This one flag picks the template, the type and the worth of the money, so that they stay in
    // step. The helmets hang 0.5 above the money.
    bool isLarge = from.Flag("large");
    Json helmets = Placed(isLarge ? "CollectibleLarge" : "Collectible", from.Place() + vec2(0, 0.5f),
                          Set("PSCollectible", {{"CollectibleType", isLarge ? 2 : 1}}));
    return Json::array({Placed(isLarge ? "Money_20" : "Money_10", from.Place()), helmets});
}

}  // namespace

Json MakeObstacle(const Json& source) {
    // The names are what authors write in their levels, so renaming one makes the obstacles that
    // use it vanish. A new kind needs its function above and a row here.
    static const std::map<std::string, Json (*)(const Source&)> kinds = {{"barrel", Barrel},
                                                                         {"crate", Crate},
                                                                         {"glass", Glass},
                                                                         {"water", Water},
                                                                         {"wind", Wind},
                                                                         {"gravity", Gravity},
                                                                         {"laser", Laser},
                                                                         {"axe", Axe},
                                                                         {"saw", Saw},
                                                                         {"flame", Flame},
                                                                         {"crusher", Crusher},
                                                                         {"bomb plank", BombPlank},
                                                                         {"bomb", Bomb},
                                                                         {"tnt", Tnt},
                                                                         {"see-saw", SeeSaw},
                                                                         {"plank", Plank},
                                                                         {"bridge", Bridge},
                                                                         {"swing", Swing},
                                                                         {"air bridge", AirBridge},
                                                                         {"sinking plank", SinkingPlank},
                                                                         {"trap door", TrapDoor},
                                                                         {"launcher", Launcher},
                                                                         {"spring", Spring},
                                                                         {"boulder", Boulder},
                                                                         {"elevator", Elevator},
                                                                         {"platform", Platform},
                                                                         {"explosive crate", ExplosiveCrate},
                                                                         {"fake bomb", FakeBomb},
                                                                         {"rocket", Rocket},
                                                                         {"water wheel", WaterWheel},
                                                                         {"coin crate", CoinCrate},
                                                                         {"nitro crate", NitroCrate},
                                                                         {"spikes", Spikes},
                                                                         {"collectible", Collectible}};
    // What has no values of its own is placed by the name of its template.
    static const std::map<std::string, const char*> plain = {{"stunt zone", "StuntZone"},
                                                             {"no nitro", "AntiNitro"},
                                                             {"slow time", "BulletTime"},
                                                             {"money 5", "Money_5"},
                                                             {"money 10", "Money_10"},
                                                             {"money 20", "Money_20"},
                                                             {"egg", "DiamondEgg"},
                                                             {"magnet crate", "Boost_magnet_crate"},
                                                             {"shield crate", "Boost_invincibility_crate"},
                                                             {"ice crate", "Boost_ice_crate"},
                                                             {"fuel crate", "Boost_fuel_crate"},
                                                             {"glass row", "GlassRow"},
                                                             {"money", "Money"},
                                                             {"bomb chain", "BombChain"},
                                                             {"spotlights", "Spotlights"}};
    // A record without `kind` throws here, while a kind that isn't known passes quietly.
    std::string name = source.at("kind");
    // This table is asked first, so a name in both would never reach its function. Besides the
    // place, only `angle` is read.
    if (auto found = plain.find(name); found != plain.end())
        return Placed(found->second, Source{source}.Place(), Json::array(), source.value("angle", 0.0f));
    auto kind = kinds.find(name);
    // An unknown kind gives null, not an empty array, so the caller has to tell apart null, a
    // single record and a list of them.
    return kind == kinds.end() ? Json() : kind->second({source});
}
