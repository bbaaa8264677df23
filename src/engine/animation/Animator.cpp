/*
 * Plays animations on scene objects. LoadClip and LoadGraph turn JSON into clips, which are tracks
 * of keys plus timed calls, and into graphs of states and transitions; mistakes in the names they
 * check throw while loading. In each late frame the Animator first follows at most one transition,
 * then advances its time, applies the clip and sends the calls that fell due. Changes of state all
 * go through Enter, which signals Left and Entered. Listeners and calls may change the state or
 * destroy the animator, so the code checks for that after them.
 */
#include "engine/animation/Animator.h"

#include <algorithm>
#include <cmath>
#include <nlohmann/json.hpp>

#include "engine/base/Time.h"
#include "engine/render/Renderer.h"
#include "engine/resources/Resources.h"
#include "engine/ui/Graphic.h"

using Json = nlohmann::ordered_json;

template struct Registered<Animator>;

// --- Clips ---

namespace {

// "Image.Tint.a": the field of a component, and one of its numbers.
void SetField(SceneObject& object, const std::string& field, float value) {
    // Both are read first so that setting one axis leaves the others as they are.
    vec3 position = object.LocalPosition(), scale = object.LocalScale();
    if (field == "x" || field == "y" || field == "z") {
        position[field[0] - 'x'] = value;
        return object.SetLocalPosition(position);
    }
    if (field == "turn") return object.SetLocalEuler({0, 0, value});
    if (field == "scale") return object.SetLocalScale(vec3(value));
    if (field == "scale x") return object.SetLocalScale({value, scale.y, scale.z});
    if (field == "scale y") return object.SetLocalScale({scale.x, value, scale.z});
    if (field == "active") return object.SetActive(value > 0.5f);

    // For "Image.Tint.a" the dots are at 5 and 10, which gives the component "Image", the field
    // "Tint" and the part "a". Without a second dot the rest of the text is the field and its
    // first number is meant.
    std::size_t first = field.find('.'), second = field.find('.', first + 1);
    if (first == std::string::npos) return;
    for (const auto& component : object.Components()) {
        if (component->Type().name != field.substr(0, first)) continue;
        Fields fields;
        component->Describe(fields);
        const Field* found = fields.Find(field.substr(first + 1, second - first - 1));
        if (!found) return;
        // A view into the component itself: writing to it changes the field directly.
        std::span<float> numbers = found->type->numbers(found->value);
        static constexpr std::string_view parts = "xyzwrgba";
        // Positions and colours share one table: "a" is at 7, and 7 % 4 = 3, the same number as
        // "w". A part that the field doesn't have is ignored below.
        std::size_t part = second == std::string::npos ? 0 : parts.find(field[second + 1]) % 4;
        if (part < numbers.size()) numbers[part] = value;
        return;
    }
}

void SetPicture(SceneObject& object, const Ref<Sprite>& picture) {
    if (Ref<SpriteRenderer> renderer = object.Get<SpriteRenderer>()) renderer->Sprite = picture;
    if (Ref<Image> image = object.Get<Image>()) image->Sprite = picture;
}

Ease EaseNamed(const std::string& name) {
    auto found = std::find(std::begin(EnumNames<Ease>), std::end(EnumNames<Ease>), name);
    if (found == std::end(EnumNames<Ease>)) throw std::runtime_error("there is no ease \"" + name + "\"");
    // The place in the list of names is taken as the enum's value, so both must keep the same
    // order.
    return static_cast<Ease>(found - std::begin(EnumNames<Ease>));
}

std::unique_ptr<Asset> LoadClip(const std::string&, std::string bytes) {
    // The last two arguments make bad JSON throw and allow comments in the file.
    Json record = Json::parse(bytes, nullptr, true, true);
    auto clip = std::make_unique<AnimationClip>();
    clip->Loops = record.value("loops", false);
    for (const Json& from : record.value("tracks", Json::array())) {
        AnimationClip::Track track;
        track.Object = from.value("object", ".");
        track.Field = from.value("field", "");
        if (from.contains("pictures")) {
            track.Pictures = Resources::LoadAll<Sprite>(from["pictures"].get<std::string>());
            if (track.Pictures.empty())
                throw std::runtime_error("there are no pictures " + from["pictures"].dump());
        }
        // A key is time, value and, if wanted, the name of an ease. For tracks with pictures the
        // value is an index into them.
        for (const Json& key : from.at("keys"))
            track.Curve.Keys.push_back(
                {key.at(0), key.at(1), key.size() > 2 ? EaseNamed(key[2]) : Ease::SineInOut});
        clip->Length = std::max(clip->Length, track.Curve.Length());
        clip->Tracks.push_back(std::move(track));
    }
    for (const Json& call : record.value("calls", Json::array()))
        clip->Calls.push_back({call.at(0), call.at(1), call.size() > 2 ? call[2].get<std::string>() : ""});
    // A length given in the file wins over the end of the longest track, even if it is shorter.
    // Calls don't lengthen a clip.
    clip->Length = record.value("length", clip->Length);
    return clip;
}

std::unique_ptr<Asset> LoadGraph(const std::string&, std::string bytes) {
    Json record = Json::parse(bytes, nullptr, true, true);
    // Truth values become 1 or 0 and anything else that isn't a number becomes 0, so a "trigger"
    // starts unset.
    auto number = [](const Json& value) {
        return value.is_boolean()  ? static_cast<float>(value.get<bool>())
               : value.is_number() ? value.get<float>()
                                   : 0;
    };
    auto graph = std::make_unique<AnimationGraph>();
    // Kept in a variable because items() only refers to the object; a temporary could be gone
    // while the loop still runs.
    const Json parameters = record.value("parameters", Json::object());
    for (const auto& [name, value] : parameters.items())
        graph->Parameters[name] = {number(value), value == "trigger"};
    for (const auto& [name, value] : record.at("states").items()) {
        std::string clip = value.value("clip", "");
        graph->States[name] = {Resources::Load<AnimationClip>(clip), value.value("speed", 1.0f)};
        // A state may do without a clip, but one that is named has to exist.
        if (!clip.empty() && !graph->States[name].Clip)
            throw std::runtime_error("there is no clip \"" + clip + "\"");
    }
    // The JSON type keeps the order of the file, so by default the state written first is the
    // start.
    graph->Start = record.value("start", record.at("states").begin().key());
    for (const Json& from : record.value("transitions", Json::array())) {
        AnimationGraph::Transition transition{
            from.value("from", ""), from.at("to"), {}, from.value("atEnd", false)};
        const Json conditions = from.value("when", Json::object());
        for (const auto& [name, value] : conditions.items()) {
            // FollowTransitions looks these names up with at(), which would otherwise throw in the
            // middle of the game.
            if (!graph->Parameters.contains(name))
                throw std::runtime_error("there is no parameter \"" + name + "\"");
            transition.When[name] = value == "trigger" ? 1 : number(value);
        }
        if (!graph->States.contains(transition.To))
            throw std::runtime_error("there is no state \"" + transition.To + "\"");
        graph->Transitions.push_back(std::move(transition));
    }
    return graph;
}

const ResourceKind<AnimationClip> clipKind("animations", LoadClip);
const ResourceKind<AnimationGraph> graphKind("animations", LoadGraph);

}  // namespace

template <>
Ref<AnimationGraph> LoadLinkedAsset(const std::string& path) {
    return Resources::Load<AnimationGraph>(path);
}

template <>
Ref<AnimationClip> LoadLinkedAsset(const std::string& path) {
    return Resources::Load<AnimationClip>(path);
}

void AnimationClip::Apply(SceneObject& object, float time) const {
    for (const Track& track : Tracks) {
        Ref<SceneObject> target = object.Find(track.Object);
        // A clip may name objects that this one doesn't have; their tracks are passed over.
        if (!target) continue;
        if (track.Pictures.empty()) {
            SetField(*target, track.Field, track.Curve.At(time));
            continue;
        }
        // Pictures don't blend: the last key that has been passed holds.
        float shown = 0;
        // The keys must be in order of time, as the last match stays. With pictures 0, 1 and 2 at
        // 0, 0.1 and 0.2 s, a time of 0.15 shows picture 1. The small addition makes up for
        // rounding right at a key.
        for (const Curve::Key& key : track.Curve.Keys)
            if (key.Time <= time + 1e-4f) shown = key.Value;
        auto index = static_cast<std::size_t>(std::max(shown, 0.0f));
        SetPicture(*target, track.Pictures[std::min(index, track.Pictures.size() - 1)]);
    }
}

// --- The animator ---

void Animator::Describe(Fields& fields) {
    fields("Graph", Graph);
    fields("Speed", Speed);
    fields("IsUnscaled", IsUnscaled);
    fields.Operation("Play", this, &Animator::Play);
}

bool Animator::HasState(const std::string& state) const { return Graph && Graph->States.contains(state); }

void Animator::SetNumber(const std::string& name, float value) { _values[name] = value; }

// An override for the current state comes before the graph's own clip. Length, loops and calls are
// then the override's too, while the speed stays that of the state.
const AnimationClip* Animator::Clip() const {
    if (auto other = Overrides.find(_state); other != Overrides.end() && other->second)
        return other->second.Get();
    return HasState(_state) ? Graph->States.at(_state).Clip.Get() : nullptr;
}

// Goes past 1 once a loop repeats, since _time is never wrapped. Without a clip, or with one of no
// length, it is 1, so a transition that waits for the end can go at once.
float Animator::NormalisedTime() const {
    const AnimationClip* clip = Clip();
    return clip && clip->Length > 0 ? _time / clip->Length : 1;
}

void Animator::OnEnable() {
    if (!Graph) return;
    // Values that were set before, even while the animator was off, are kept; only missing ones
    // get their default.
    for (const auto& [name, parameter] : Graph->Parameters) _values.try_emplace(name, parameter.Value);
    std::string asked = std::exchange(_asked, "");
    Enter(asked.empty() ? Graph->Start : asked);
}

void Animator::Play(const std::string& state) {
    if (!HasState(state)) return;
    if (IsRunning()) {
        Enter(state);
    } else {
        // Kept until OnEnable, which enters it in place of the graph's start. A later request
        // replaces an earlier one.
        _asked = state;
    }
}

// State and time change before Left is signalled, so listeners already see the new state. The
// first entry has no state to leave; playing the current state again signals both and starts it
// over.
void Animator::Enter(const std::string& state) {
    std::string before = std::exchange(_state, state);
    _time = 0;
    if (!before.empty()) Left(before);
    // The inner call has applied its clip and signalled Entered already, and going on would put
    // the older state's picture over it.
    if (_state != state) return;  // who heard that has played another one
    if (const AnimationClip* clip = Clip()) clip->Apply(Object(), 0);
    Entered(state);
}

// Takes the first transition in the graph's order that fits, and no more than one for each call.
// Conditions compare for exact equality.
bool Animator::FollowTransitions() {
    for (const AnimationGraph::Transition& transition : Graph->Transitions) {
        if (!transition.From.empty() && transition.From != _state) continue;
        // Without this, a condition that stays true would enter the same state in every frame and
        // hold it at its beginning.
        if (transition.From.empty() && transition.To == _state && !transition.AtEnd) {
            // From any state, but not from itself unless a trigger asks for it.
            bool isTriggered =
                std::any_of(transition.When.begin(), transition.When.end(),
                            [&](const auto& when) { return Graph->Parameters.at(when.first).IsTrigger; });
            if (!isTriggered) continue;
        }
        if (transition.AtEnd && NormalisedTime() < 1) continue;
        bool fits = std::all_of(transition.When.begin(), transition.When.end(),
                                [&](const auto& when) { return _values[when.first] == when.second; });
        if (!fits) continue;
        // Triggers are used up before Enter, so one that a listener sets again meanwhile isn't
        // lost. Those of transitions that weren't taken stay set.
        for (const auto& [name, value] : transition.When)
            if (Graph->Parameters.at(name).IsTrigger) _values[name] = 0;
        Enter(transition.To);
        return true;
    }
    return false;
}

void Animator::OnLateFrame() {
    if (!Graph) return;
    FollowTransitions();
    const AnimationClip* clip = Clip();
    if (!clip) return;
    float own = Graph->States.at(_state).Speed;
    float before = _time;
    _time += (IsUnscaled ? Time::UnscaledDelta : Time::Delta) * Speed * own;
    // Only the place in the clip is wrapped or held at the end, while _time runs on: with a length
    // of 2 and a time of 5, a loop shows 1 and any other clip shows 2.
    float place =
        clip->Loops && clip->Length > 0 ? std::fmod(_time, clip->Length) : std::min(_time, clip->Length);
    clip->Apply(Object(), place);
    // A call can destroy this object or play another state. The reference and the copied name let
    // the loop notice either and stop before it touches members again.
    Ref<Animator> self = this;
    std::string state = _state;
    // Goes over a copy, so a call that changes the clip's list doesn't disturb the loop.
    for (const AnimationClip::Call& call : std::vector(clip->Calls)) {
        float at = call.Time;
        // Moves the call into the current round, and into the next if it has passed. With a length
        // of 1 and a frame from 0.9 to 1.1, a call at 0.05 moves to 1.05 and is due.
        if (clip->Loops && clip->Length > 0) at += std::floor(before / clip->Length) * clip->Length;
        if (clip->Loops && at < before) at += clip->Length;
        // The start counts and the end doesn't, so a call right on the border of two frames is
        // sent once, by the later one.
        bool isDue = at >= before && at < _time;
        if (isDue) Object().Send(call.Operation, call.Argument);
        if (!self || _state != state) return;
    }
}
