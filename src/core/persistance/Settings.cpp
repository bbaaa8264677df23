/*
 * Fills described fields from JSON text. Each member is looked up by name, and the field's type
 * converts the value straight into the field's storage. A context object travels along to log
 * mistakes and remember that there was one.
 */
#include "core/persistance/Settings.h"

#include <nlohmann/json.hpp>

#include "core/persistance/EnginePath.h"
#include "engine/base/Log.h"

namespace qvt::core::persistance {

namespace {

class SettingsContext : public FieldContext {
public:
    explicit SettingsContext(std::string name) : _name(std::move(name)) {}

    // No scene belongs to settings, so a lookup of an object by name finds none.
    SceneObject* FindObject(std::string_view) override { return nullptr; }
    void Report(std::string_view problem) override {
        HasMistake = true;
        Log::Error("settings " + _name + Place + ": " + std::string(problem));
    }

    // Empty while the record as a whole is judged, then ", speed" for a member named speed.
    std::string Place;
    bool HasMistake = false;

private:
    std::string _name;
};

}  // namespace

bool ReadSettings(const std::string& path, const Fields& fields) {
    auto text = EnginePath::Resources(path).Read();
    return text && ParseSettings(path, *text, fields);
}

bool ParseSettings(const std::string& name, std::string_view text, const Fields& fields) {
    SettingsContext context(name);
    // The flags turn exceptions off and allow comments; broken text gives a discarded value, which
    // is no object and is reported below.
    auto record = nlohmann::ordered_json::parse(text, nullptr, false, true);
    if (!record.is_object()) context.Report("this is no JSON record");
    for (const auto& [member, value] : record.items()) {
        context.Place = ", " + member;
        if (const Field* field = fields.Find(member)) {
            field->type->read(field->value, value, context);
        } else {
            context.Report("there is no such field");
        }
    }
    // A mistake doesn't stop the loop, so fields may have been changed even when this is false.
    return !context.HasMistake;
}

}  // namespace qvt::core::persistance
