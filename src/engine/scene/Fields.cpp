/*
 * Fills the fields of a component from a JSON record and copies them between objects. `Read` finds
 * a field for each member by name and hands the value to the reader of its type, which comes from
 * the templates in the header and ends in one of the `ReadValue` or `Find` functions here. A value
 * of the wrong kind is reported through the context instead of thrown, so reading goes on with the
 * next member. Fields that the record doesn't mention keep what they had.
 */
#include "engine/scene/Fields.h"

#include <algorithm>
#include <nlohmann/json.hpp>

#include "engine/scene/SceneObject.h"

using Json = nlohmann::ordered_json;

// The first field of that name wins. The pointer leads into the list itself, so it holds only
// until another field is added.
const Field* Fields::Find(std::string_view name) const {
    auto found =
        std::find_if(_fields.begin(), _fields.end(), [&](const Field& field) { return field.name == name; });
    return found == _fields.end() ? nullptr : &*found;
}

const std::function<void(const std::string&)>* Fields::FindOperation(std::string_view name) const {
    auto found = std::find_if(_operations.begin(), _operations.end(),
                              [&](const NamedOperation& operation) { return operation.name == name; });
    return found == _operations.end() ? nullptr : &found->call;
}

void Fields::Read(const Json& record, FieldContext& context) const {
    if (!record.is_object()) return context.Report("a record { ... } is wanted");
    for (const auto& [name, value] : record.items()) {
        if (const Field* field = Find(name)) {
            field->type->read(field->value, value, context);
        } else {
            context.Report("there is no field \"" + name + "\"");
        }
    }
}

// Copies values only, not operations. `at` throws if the target lists fewer fields than the
// source.
void Fields::CopyTo(const Fields& target, const CopyMap& copies) const {
    // Both lists come from the same `Describe`, so they run side by side.
    for (std::size_t i = 0; i < _fields.size(); ++i)
        _fields[i].type->copy(target._fields.at(i).value, _fields[i].value, copies);
}

namespace fields {

namespace {

// `numbers` must be the first of `count` floats that lie one after another; callers pass the
// address of a first member. A list of the wrong length changes nothing.
void ReadNumbers(float* numbers, std::size_t count, const Json& value, FieldContext& context) {
    if (!value.is_array() || value.size() != count)
        return context.Report("a list of " + std::to_string(count) + " numbers is wanted");
    for (std::size_t i = 0; i < count; ++i) {
        if (!value[i].is_number()) return context.Report("a number is wanted, not " + value[i].dump());
        numbers[i] = value[i].get<float>();
    }
}

template <class T>
void ReadNumber(T& field, const Json& value, FieldContext& context) {
    // Checked first, since `get` throws on other kinds of value. For whole-number fields a
    // fraction is cut off: 2.7 is read as 2.
    if (!value.is_number()) return context.Report("a number is wanted, not " + value.dump());
    field = value.get<T>();
}

}  // namespace

void ReadValue(bool& field, const Json& value, FieldContext& context) {
    if (!value.is_boolean()) return context.Report("true or false is wanted, not " + value.dump());
    field = value.get<bool>();
}

void ReadValue(int& field, const Json& value, FieldContext& context) { ReadNumber(field, value, context); }
void ReadValue(long long& field, const Json& value, FieldContext& context) {
    ReadNumber(field, value, context);
}
void ReadValue(float& field, const Json& value, FieldContext& context) { ReadNumber(field, value, context); }
void ReadValue(double& field, const Json& value, FieldContext& context) { ReadNumber(field, value, context); }

void ReadValue(std::string& field, const Json& value, FieldContext& context) {
    if (!ReadText(field, value)) context.Report("a text is wanted, not " + value.dump());
}

void ReadValue(vec2& field, const Json& value, FieldContext& context) {
    ReadNumbers(&field.x, 2, value, context);
}
void ReadValue(vec4& field, const Json& value, FieldContext& context) {
    ReadNumbers(&field.x, 4, value, context);
}
void ReadValue(Rect& field, const Json& value, FieldContext& context) {
    ReadNumbers(&field.min.x, 4, value, context);
}

// With two numbers z keeps its value: [4, 5] read into (1, 2, 3) gives (4, 5, 3). Anything that
// isn't a list goes on with 3, so the report asks for the full count.
void ReadValue(vec3& field, const Json& value, FieldContext& context) {
    // Most things stand in the plane of the ride, so the third number may be left out.
    ReadNumbers(&field.x, value.is_array() && value.size() == 2 ? 2 : 3, value, context);
}

void ReadValue(Color& field, const Json& value, FieldContext& context) {
    if (!value.is_string() || !Color::IsHex(value.get<std::string>()))
        return context.Report("a colour \"RRGGBB\" or \"RRGGBBAA\" is wanted, not " + value.dump());
    field = Color::Hex(value.get<std::string>());
}

// Reports nothing itself, so that each caller can say what it wanted; `text` is left alone on
// failure.
bool ReadText(std::string& text, const Json& value) {
    if (!value.is_string()) return false;
    text = value.get<std::string>();
    return true;
}

std::size_t Count(const Json& value) { return value.is_array() ? value.size() : 0; }
const Json& At(const Json& value, std::size_t index) { return value.at(index); }
bool IsList(const Json& value) { return value.is_array(); }

// A null in the record clears the link without a report; a path that leads nowhere clears it with
// one.
SceneObject* FindObject(const Json& value, FieldContext& context) {
    if (value.is_null()) return nullptr;
    std::string path;
    if (!ReadText(path, value)) {
        context.Report("an object is named by its path, not " + value.dump());
        return nullptr;
    }
    SceneObject* found = context.FindObject(path);
    if (!found) context.Report("there is no object \"" + path + "\"");
    return found;
}

Component* FindComponent(const Json& value, FieldContext& context, bool (*fits)(const Component&)) {
    if (value.is_null()) return nullptr;
    std::string path;
    if (!ReadText(path, value)) {
        context.Report("a component is named by the path of its object, not " + value.dump());
        return nullptr;
    }
    // "Door/Panel:Button#2" splits into the object "Door/Panel", the type "Button" and the number
    // 2. Without a colon the whole text is the path, and the first component that fits is taken.
    std::size_t colon = path.find(':');
    SceneObject* object = context.FindObject(std::string_view(path).substr(0, colon));
    if (!object) {
        context.Report("there is no object \"" + path.substr(0, colon) + "\"");
        return nullptr;
    }
    std::string type = colon == std::string::npos ? "" : path.substr(colon + 1);
    std::size_t hash = type.find('#');
    // Counted from 1. "Door:#2" names no type and means the second component that fits.
    int wanted = hash == std::string::npos ? 1 : std::atoi(type.c_str() + hash + 1);
    type = type.substr(0, hash);
    // The order of the tests matters: `wanted` goes down only for components that fit and have the
    // right type. A number of 0 or less is never reached and ends in the report below.
    for (const auto& component : object->Components())
        if (fits(*component) && (type.empty() || component->Type().name == type) && --wanted == 0)
            return component.get();
    context.Report("no component on \"" + path + "\" fits here");
    return nullptr;
}

// The place in the list is the value of the enumeration: among "static", "kinematic" and
// "dynamic", "dynamic" gives 2. An unknown name is reported with the known ones and gives 0, which
// `ReadField` then stores, so here the field doesn't keep its old value.
int FindName(const Json& value, std::span<const std::string_view> names, FieldContext& context) {
    std::string name;
    ReadText(name, value);
    auto found = std::find(names.begin(), names.end(), name);
    if (found != names.end()) return static_cast<int>(found - names.begin());
    std::string all;
    for (std::string_view known : names) all += all.empty() ? std::string(known) : ", " + std::string(known);
    context.Report("one of " + all + " is wanted, not " + value.dump());
    return 0;
}

}  // namespace fields
