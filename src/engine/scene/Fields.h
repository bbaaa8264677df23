#pragma once

#include <nlohmann/json_fwd.hpp>
#include <span>
#include <string>
#include <string_view>
#include <type_traits>
#include <unordered_map>
#include <vector>

#include "engine/base/Action.h"
#include "engine/base/Color.h"
#include "engine/base/Math.h"
#include "engine/base/Ref.h"
#include "engine/scene/EnumNames.h"

class Component;
class Fields;
class SceneObject;

// Where the links of a record lead: a path in a template names an object or component of the same copy, and
// any other link a packed resource.
class FieldContext {
public:
    virtual ~FieldContext() = default;
    virtual SceneObject* FindObject(std::string_view path) = 0;
    virtual void Report(std::string_view problem) = 0;  // an author's mistake: names file and place
};

// From the originals of a copied tree to their copies. What isn't in the tree stays linked to the original.
using CopyMap = std::unordered_map<const void*, void*>;

// How one type of field is read, copied and animated.
struct FieldType {
    std::string name;
    void (*read)(void* field, const nlohmann::ordered_json& value, FieldContext& context);
    void (*copy)(void* to, const void* from, const CopyMap& copies);
    std::span<float> (*numbers)(void* field);  // what an animation can change; empty for most types
};

template <class T>
const FieldType& FieldTypeOf();

struct Field {
    std::string_view name;
    void* value;
    const FieldType* type;
};

// The data of a component, each field listed once in its `Describe`. Loading a template, copying an object,
// animating a property and calling an operation by its name all go through this list.
class Fields {
public:
    template <class T>
    void operator()(std::string_view name, T& value) {
        _fields.push_back({name, &value, &FieldTypeOf<T>()});
    }

    // An operation that clips, templates and messages call by its name, with one text or none.
    template <class Owner, class Class>
    void Operation(std::string_view name, Owner* owner, void (Class::*method)()) {
        _operations.push_back({name, [owner, method](const std::string&) { (owner->*method)(); }});
    }
    template <class Owner, class Class, class Text>
    requires std::is_same_v<std::remove_cvref_t<Text>, std::string>
    void Operation(std::string_view name, Owner* owner, void (Class::*method)(Text)) {
        _operations.push_back({name, [owner, method](const std::string& text) { (owner->*method)(text); }});
    }
    template <class Owner, class Class>
    void Operation(std::string_view name, Owner* owner, void (Class::*method)(int)) {
        _operations.push_back(
            {name, [owner, method](const std::string& text) { (owner->*method)(std::atoi(text.c_str())); }});
    }
    template <class Owner, class Class>
    void Operation(std::string_view name, Owner* owner, void (Class::*method)(bool)) {
        _operations.push_back({name, [owner, method](const std::string& text) {
                                   (owner->*method)(text == "true" || text == "1");
                               }});
    }

    const std::vector<Field>& All() const { return _fields; }
    const Field* Find(std::string_view name) const;
    const std::function<void(const std::string&)>* FindOperation(std::string_view name) const;

    // Reads the members of a record into the fields of their names; an unknown member is reported.
    void Read(const nlohmann::ordered_json& record, FieldContext& context) const;
    void CopyTo(const Fields& target, const CopyMap& copies) const;

private:
    struct NamedOperation {
        std::string_view name;
        std::function<void(const std::string&)> call;
    };
    std::vector<Field> _fields;
    std::vector<NamedOperation> _operations;
};

// What stands behind the templates below; the JSON library stays out of this header.
namespace fields {

void ReadValue(bool& field, const nlohmann::ordered_json& value, FieldContext& context);
void ReadValue(int& field, const nlohmann::ordered_json& value, FieldContext& context);
void ReadValue(long long& field, const nlohmann::ordered_json& value, FieldContext& context);
void ReadValue(float& field, const nlohmann::ordered_json& value, FieldContext& context);
void ReadValue(double& field, const nlohmann::ordered_json& value, FieldContext& context);
void ReadValue(std::string& field, const nlohmann::ordered_json& value, FieldContext& context);
void ReadValue(vec2& field, const nlohmann::ordered_json& value, FieldContext& context);
void ReadValue(vec3& field, const nlohmann::ordered_json& value, FieldContext& context);
void ReadValue(vec4& field, const nlohmann::ordered_json& value, FieldContext& context);
void ReadValue(Rect& field, const nlohmann::ordered_json& value, FieldContext& context);
void ReadValue(Color& field, const nlohmann::ordered_json& value, FieldContext& context);  // "RRGGBB[AA]"

bool ReadText(std::string& text, const nlohmann::ordered_json& value);  // false if it is no text
std::size_t Count(const nlohmann::ordered_json& value);                 // 0 if it is no list
const nlohmann::ordered_json& At(const nlohmann::ordered_json& value, std::size_t index);
bool IsList(const nlohmann::ordered_json& value);

// "Path/To/Child" or "Path:Component#2"; "." is the object of the record itself.
SceneObject* FindObject(const nlohmann::ordered_json& value, FieldContext& context);
Component* FindComponent(const nlohmann::ordered_json& value, FieldContext& context,
                         bool (*fits)(const Component&));
// Enumerations are written by name; `EnumNames<E>` lists them.
int FindName(const nlohmann::ordered_json& value, std::span<const std::string_view> names,
             FieldContext& context);

template <class T>
struct IsRef : std::false_type {};
template <class T>
struct IsRef<Ref<T>> : std::true_type {
    using Thing = T;
};
template <class T>
struct IsVector : std::false_type {};
template <class T>
struct IsVector<std::vector<T>> : std::true_type {
    using Element = T;
};
template <class T>
concept Described = requires(T& value, Fields& fields) {
    value.Describe(fields);
};

}  // namespace fields

// Loads an asset for a `Ref` field from its path; defined with the resources.
template <class T>
Ref<T> LoadLinkedAsset(const std::string& path);

template <class T>
void ReadField(T& field, const nlohmann::ordered_json& value, FieldContext& context);

template <class T>
void CopyField(T& to, const T& from, const CopyMap& copies) {
    if constexpr (fields::IsRef<T>::value) {
        using Thing = typename fields::IsRef<T>::Thing;
        Thing* thing = from.Get();
        const void* key = nullptr;
        if constexpr (std::is_polymorphic_v<Thing>) key = thing ? dynamic_cast<const void*>(thing) : nullptr;
        auto found = copies.find(key);
        if (!thing || found == copies.end()) {
            to = from;
        } else {
            // Copies are of the same class as their originals, so the same part lies at the same distance.
            auto offset = reinterpret_cast<const char*>(thing) - static_cast<const char*>(key);
            to = reinterpret_cast<Thing*>(static_cast<char*>(found->second) + offset);
        }
    } else if constexpr (fields::IsVector<T>::value) {
        to.resize(from.size());
        for (std::size_t i = 0; i < from.size(); ++i) {
            if constexpr (std::is_same_v<T, std::vector<bool>>) {
                to[i] = from[i];
            } else {
                CopyField(to[i], from[i], copies);
            }
        }
    } else if constexpr (fields::Described<T>) {
        Fields source, target;
        const_cast<T&>(from).Describe(source);
        to.Describe(target);
        source.CopyTo(target, copies);
    } else {
        to = from;
    }
}

template <class T>
void ReadField(T& field, const nlohmann::ordered_json& value, FieldContext& context) {
    if constexpr (fields::IsRef<T>::value) {
        using Thing = typename fields::IsRef<T>::Thing;
        if constexpr (std::is_same_v<Thing, SceneObject>) {
            field = fields::FindObject(value, context);
        } else if constexpr (std::is_base_of_v<Component, Thing> || !std::is_base_of_v<Linkable, Thing>) {
            Component* found = fields::FindComponent(value, context, [](const Component& component) {
                return dynamic_cast<const Thing*>(&component) != nullptr;
            });
            field = dynamic_cast<Thing*>(found);
        } else {
            std::string path;
            if (!fields::ReadText(path, value)) return context.Report("a resource is named by its path");
            field = LoadLinkedAsset<Thing>(path);
            if (!field && !path.empty()) context.Report("there is no resource \"" + path + "\"");
        }
    } else if constexpr (fields::IsVector<T>::value) {
        if (!fields::IsList(value)) return context.Report("a list is wanted");
        field.clear();
        for (std::size_t i = 0; i < fields::Count(value); ++i) {
            // One by one, since a list of flags is packed: nothing can be read into its places.
            typename fields::IsVector<T>::Element element{};
            ReadField(element, fields::At(value, i), context);
            field.push_back(std::move(element));
        }
    } else if constexpr (fields::Described<T>) {
        Fields described;
        field.Describe(described);
        described.Read(value, context);
    } else if constexpr (std::is_enum_v<T>) {
        field = static_cast<T>(fields::FindName(value, EnumNames<T>, context));
    } else {
        fields::ReadValue(field, value, context);
    }
}

template <class T>
const FieldType& FieldTypeOf() {
    static const FieldType type{typeid(T).name(),
                                [](void* field, const nlohmann::ordered_json& value, FieldContext& context) {
                                    ReadField(*static_cast<T*>(field), value, context);
                                },
                                [](void* to, const void* from, const CopyMap& copies) {
                                    CopyField(*static_cast<T*>(to), *static_cast<const T*>(from), copies);
                                },
                                [](void* field) -> std::span<float> {
                                    if constexpr (std::is_same_v<T, float> || std::is_same_v<T, vec2> ||
                                                  std::is_same_v<T, vec3> || std::is_same_v<T, vec4> ||
                                                  std::is_same_v<T, Color>) {
                                        return {static_cast<float*>(field), sizeof(T) / sizeof(float)};
                                    } else {
                                        return {};
                                    }
                                }};
    return type;
}
