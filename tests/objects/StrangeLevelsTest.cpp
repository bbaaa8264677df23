// Levels may come from anywhere: whatever their records say, the game goes on.

#include <gtest/gtest.h>

#include <ctime>
#include <filesystem>

#include "ObstacleCourse.h"
#include "engine/base/Log.h"
#include "engine/scene/Scene.h"
#include "level/ISaveable.h"

namespace {

std::vector<std::string> AllTemplates() {
    std::vector<std::string> names;
    for (const auto& file : std::filesystem::directory_iterator("assets/templates/Prefabs/InteractiveObject"))
        names.push_back(file.path().stem());
    std::sort(names.begin(), names.end());
    return names;
}

// Every value of the record replaced by this one, lists by one such element.
JsonNode Spoil(const JsonNode& record, const std::string& value) {
    if (record.Type() == JsonNode::Kind::Text) return JsonNode(value);
    bool isList = record.Type() == JsonNode::Kind::List;
    JsonNode spoilt = isList ? JsonNode::List() : JsonNode::Object();
    for (int i = 0; i < record.Count(); ++i) {
        if (isList) {
            spoilt.Add(Spoil(record[i], value));
        } else {
            spoilt.Set(record.KeyAt(i), Spoil(record[record.KeyAt(i)], value));
        }
    }
    return spoilt;
}

}  // namespace

TEST(StrangeLevels, RecordsComeBackAsTheyWere) {
    ObstacleCourse course("records");
    for (const std::string& name : AllTemplates()) {
        SceneObject& object = course.Add(name, {5, 0});
        for (const Ref<ISaveable>& set : object.GetAllInChildren<ISaveable>()) {
            if (!set->Save()) continue;  // it has nothing to keep
            std::string record = set->Save().Print();
            set->Load(*JsonNode::Parse(record));
            EXPECT_EQ(set->Save().Print(), record) << name;
        }
        course.Clear();
    }
}

TEST(StrangeLevels, AbsurdRecordsNeitherCrashNorHang) {
    ObstacleCourse course("absurd");
    std::vector<std::string> errors;
    Log::SetListener([&](Log::Level level, const std::string& line) {
        // A clear message about the record is what its author needs; an error in a callback isn't.
        if (level == Log::Level::Error && line.find("Behaviour): ") != std::string::npos)
            errors.push_back(line);
    });
    for (const std::string& name : AllTemplates()) {
        for (const char* value :
             {"", "-1", "0", "1", "1000000000", "nan", "true", "-5,x", "1e30,1e30,1e30"}) {
            errors.clear();
            std::clock_t begin = std::clock();  // of its own work, however busy the machine is
            SceneObject& object = course.Add(name, {5, 0});
            for (const Ref<ISaveable>& set : object.GetAllInChildren<ISaveable>())
                set->Load(Spoil(set->Save(), value));
            course.Restart();
            course.RollTo(9, 14, -2);
            float x = course.Place().x;
            ASSERT_TRUE(std::isfinite(x)) << name << " with " << value;
            course.Clear();
            EXPECT_LT((std::clock() - begin) / CLOCKS_PER_SEC, 3) << name << " with " << value;
            for (const std::string& error : errors)
                ADD_FAILURE() << name << " with \"" << value << "\": " << error;
        }
    }
    Log::SetListener(nullptr);
}
