/*
 * Turns recorded frames into lists of events, writes a ride as JSON and reads it back. FindEvents
 * compares each frame with the one before it. It has to run before ToJson on a recorded ride,
 * because the states it looks at are not written with the frames. FromJson goes the other way
 * through small readers that give a default for a missing or unusable value, so that odd text ends
 * as an empty or partial ride.
 */
#include "bike/GameReplay.h"

#include <algorithm>
#include <cmath>
#include <nlohmann/json.hpp>

#include "data/BoostState.h"

using Json = nlohmann::ordered_json;

// --- Events ---

void GameReplay::FindEvents() {
    using Boost = BoostState::BoostType;
    // The three lists are made anew, so a second call doesn't double them. Events is not touched.
    Stunts.clear();
    BoostEvents.clear();
    CrashEvents.clear();
    // Starts with everything off, so a state that is already on in frame 0 gets its Start there.
    // One that is still on in the last frame gets no End.
    ReplayFrameData last;
    for (int i = 0; i < static_cast<int>(Frames.size()); ++i) {
        const ReplayFrameData& frame = Frames[static_cast<std::size_t>(i)];
        // A trick held in frames 10 to 14 gives a Start at 10 and an End at 15, the first frame
        // without it.
        if (last.StuntType == TrickType::None && frame.StuntType != TrickType::None)
            Stunts.push_back({EventLifecycle::Start, frame.StuntType, 0, i});
        // The trick and its number come from the frame before, as this one already has None.
        if (last.StuntType != TrickType::None && frame.StuntType == TrickType::None)
            Stunts.push_back({EventLifecycle::End, last.StuntType, last.StuntNumerical, i});
        // Equal states give None, which addBoost leaves out, so only changes reach the list.
        auto change = [](bool before, bool now) {
            return before == now ? EventLifecycle::None : now ? EventLifecycle::Start : EventLifecycle::End;
        };
        auto addBoost = [&](Boost type, EventLifecycle lifecycle) {
            if (lifecycle != EventLifecycle::None) BoostEvents.push_back({type, lifecycle, i});
        };
        addBoost(Boost::Nitro, change(last.NitroActive, frame.NitroActive));
        addBoost(Boost::Invincibility, change(last.InvincibilityActive, frame.InvincibilityActive));
        addBoost(Boost::Revive, change(last.ReviveActive, frame.ReviveActive));
        if (last.HasCrashed != frame.HasCrashed)
            CrashEvents.push_back({change(last.HasCrashed, frame.HasCrashed), i});
        last = frame;
    }
}

// --- As a text ---

static Json ToJsonList(const auto& records, const auto& convert) {
    // Set as an array at once, because an untouched Json would be written as null when there are
    // no records, and ReadList accepts only arrays.
    Json list = Json::array();
    for (const auto& record : records) list.push_back(convert(record));
    return list;
}

std::string ReplayData::ToJson() const {
    Json replay;
    replay["Frames"] = ToJsonList(Replay.Frames, [](const ReplayFrameData& frame) {
        return Json{{"BikeRotation", frame.BikeRotation},
                    {"BikePosition", {{"X", frame.BikePosition.X}, {"Y", frame.BikePosition.Y}}},
                    {"ButtonReverse", frame.ButtonReverse},
                    {"ButtonB", frame.ButtonB},
                    {"ButtonA", frame.ButtonA},
                    {"Rotation", frame.Rotation},
                    {"ButtonNitro", frame.ButtonNitro},
                    {"ResetPressed", frame.ResetPressed}};
    });
    replay["Events"] = ToJsonList(Replay.Events, [](const FrameEventData& event) {
        return Json{{"Event", event.Event}, {"Value", event.Value}, {"Frame", event.Frame}};
    });
    replay["Stunts"] = ToJsonList(Replay.Stunts, [](const StuntEventData& event) {
        // Enums are stored as their numbers, so changing the order of their values would change
        // the meaning of rides already saved.
        return Json{{"Lifecycle", static_cast<int>(event.Lifecycle)},
                    {"Trick", static_cast<int>(event.Trick)},
                    {"Numerical", event.Numerical},
                    {"Frame", event.Frame}};
    });
    replay["BoostEvents"] = ToJsonList(Replay.BoostEvents, [](const BoosterEventData& event) {
        return Json{{"Type", static_cast<int>(event.Type)},
                    {"Lifecycle", static_cast<int>(event.Lifecycle)},
                    {"Frame", event.Frame}};
    });
    replay["CrashEvents"] = ToJsonList(Replay.CrashEvents, [](const CrashEventData& event) {
        return Json{{"Lifecycle", static_cast<int>(event.Lifecycle)}, {"Frame", event.Frame}};
    });
    Json ride;
    ride["Replay"] = std::move(replay);
    ride["AdjustedTime"] = AdjustedTime;
    ride["BikeID"] = BikeID;
    return ride.dump();
}

namespace {

constexpr std::size_t MostFrames = 50 * 60 * 20;  // twenty minutes

template <class T>
T Get(const Json& record, const char* name) {
    auto found = record.find(name);
    if (found == record.end()) return T{};
    // Types must match: a 1 or a "true" in the text doesn't count as true.
    if constexpr (std::is_same_v<T, bool>) {
        return found->is_boolean() && found->get<bool>();
    } else if constexpr (std::is_same_v<T, std::string>) {
        return found->is_string() ? found->get<std::string>() : "";
    } else {
        // The range is tested before the cast, since converting a double that doesn't fit into an
        // int is undefined. So 1e12 reads as 0, while 3.9 read as an int gives 3.
        double number = found->is_number() ? found->get<double>() : 0;
        return std::isfinite(number) && std::fabs(number) < 1e9 ? static_cast<T>(number) : T{};
    }
}

template <class Record, class Read>
std::vector<Record> ReadList(const Json& replay, const char* name, Read read) {
    std::vector<Record> records;
    auto list = replay.find(name);
    // The limit is 60000 records. A longer list is dropped whole, not cut short, and this is
    // checked before any record is read.
    if (list == replay.end() || !list->is_array() || list->size() > MostFrames) return records;
    for (const Json& record : *list)
        if (record.is_object()) records.push_back(read(record));
    return records;
}

template <class E>
E GetEnum(const Json& record, const char* name, int count) {
    // With a count of 3, the number 2 stays as it is, while 3 and -1 become 0. The count has to
    // grow with the enum, or new values would be read as 0.
    int number = Get<int>(record, name);
    return static_cast<E>(number >= 0 && number < count ? number : 0);
}

}  // namespace

ReplayData ReplayData::FromJson(std::string_view text) {
    // With exceptions switched off, broken text gives a discarded value. That is no object, so the
    // next line returns an empty ride.
    Json ride = Json::parse(text, nullptr, false);
    if (!ride.is_object() || !ride.contains("Replay") || !ride["Replay"].is_object()) return {};
    const Json& replay = ride["Replay"];
    ReplayData data;
    data.AdjustedTime = Get<double>(ride, "AdjustedTime");
    data.BikeID = Get<int>(ride, "BikeID");
    data.Replay.Frames = ReadList<ReplayFrameData>(replay, "Frames", [](const Json& record) {
        ReplayFrameData frame;
        frame.BikeRotation = Get<double>(record, "BikeRotation");
        if (auto place = record.find("BikePosition"); place != record.end() && place->is_object())
            frame.BikePosition = {Get<double>(*place, "X"), Get<double>(*place, "Y")};
        frame.ButtonReverse = Get<bool>(record, "ButtonReverse");
        frame.ButtonB = Get<bool>(record, "ButtonB");
        frame.ButtonA = Get<bool>(record, "ButtonA");
        frame.Rotation = Get<double>(record, "Rotation");
        frame.ButtonNitro = Get<bool>(record, "ButtonNitro");
        frame.ResetPressed = Get<bool>(record, "ResetPressed");
        return frame;
    });
    data.Replay.Events = ReadList<FrameEventData>(replay, "Events", [](const Json& record) {
        return FrameEventData{Get<std::string>(record, "Event"), Get<int>(record, "Value"),
                              Get<int>(record, "Frame")};
    });
    data.Replay.Stunts = ReadList<StuntEventData>(replay, "Stunts", [](const Json& record) {
        return StuntEventData{GetEnum<EventLifecycle>(record, "Lifecycle", 3),
                              GetEnum<TrickType>(record, "Trick", 9), Get<int>(record, "Numerical"),
                              Get<int>(record, "Frame")};
    });
    data.Replay.BoostEvents = ReadList<BoosterEventData>(replay, "BoostEvents", [](const Json& record) {
        return BoosterEventData{GetEnum<BoostState::BoostType>(record, "Type", 4),
                                GetEnum<EventLifecycle>(record, "Lifecycle", 3), Get<int>(record, "Frame")};
    });
    data.Replay.CrashEvents = ReadList<CrashEventData>(replay, "CrashEvents", [](const Json& record) {
        return CrashEventData{GetEnum<EventLifecycle>(record, "Lifecycle", 3), Get<int>(record, "Frame")};
    });
    // Needs the frames to be read already. With 100 of them, events at frames 0 to 99 stay and
    // those at -1 or 100 go.
    auto count = static_cast<int>(data.Replay.Frames.size());
    std::erase_if(data.Replay.Events,
                  [&](const FrameEventData& event) { return event.Frame < 0 || event.Frame >= count; });
    // Get has already turned endless and huge times into 0; negative ones end there too.
    if (data.AdjustedTime < 0) data.AdjustedTime = 0;
    return data;
}
