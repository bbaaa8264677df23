/*
 * Turns the JSON text of a template into an object tree that is kept as the original and copied
 * into the scene on demand. Template::Read parses the text and hands it to a TemplateReader, which
 * builds objects and components from the root down and fills in the component fields at the end. A
 * record with "use" loads another template through Resources, which comes back to Template::Read,
 * so reads can be nested. The list of paths being read ends such a chain when it closes on itself.
 */
#include "engine/scene/Template.h"

#include <algorithm>
#include <nlohmann/json.hpp>
#include <set>

#include "engine/base/Log.h"
#include "engine/resources/Resources.h"
#include "engine/scene/Fields.h"
#include "engine/scene/Scene.h"

using Json = nlohmann::ordered_json;

namespace {

int mistakes = 0;

// Templates that are being read, to notice a circle.
std::vector<std::string> reading;

}  // namespace

// Builds the original of one template. Objects and components are made first, their fields read once all
// stand, so that links may lead anywhere in the tree.
class TemplateReader : public FieldContext {
public:
    explicit TemplateReader(std::string path) : _path(std::move(path)) {}

    std::unique_ptr<SceneObject> Read(const Json& record) {
        std::unique_ptr<SceneObject> root = Begin(record);
        Build(*root, record);
        // By now _place has moved on to the last object built, so each entry brings its own for
        // messages. _object is the start for the paths in its links: "Platform" is looked up below
        // the component's own object, not below the root.
        for (auto& [component, fields, place] : _pending) {
            _place = place;
            _object = &component->Object();
            Fields described;
            component->Describe(described);
            described.Read(fields, *this);
        }
        return root;
    }

    SceneObject* FindObject(std::string_view path) override { return _object->Find(path).Get(); }

    void Report(std::string_view problem) override {
        ++mistakes;
        Log::Error("template " + _path + ", " + _place + ": " + std::string(problem));
    }

private:
    // The plain pointer stays good while the tree grows, since the component itself is held by a
    // unique_ptr in its object.
    struct Pending {
        Component* component;
        Json fields;
        std::string place;
    };

    // The empty object, or the copy of what it uses.
    std::unique_ptr<SceneObject> Begin(const Json& record) {
        // The object has no name or parent yet, so messages from here can only quote the name in
        // the record.
        _place = record.is_object() && record.contains("name") ? record["name"].dump() : "an object";
        if (auto use = record.find("use"); record.is_object() && use != record.end()) {
            std::string path = use->is_string() ? use->get<std::string>() : "";
            // Loading finishes the used template first, its fields included, so the copy arrives
            // with values that this record then adds to or alters.
            if (Ref<Template> used = Resources::Load<Template>(path))
                return used->Original().CopyWithFields();
            Report("it uses \"" + path + "\", which isn't there or uses this one in turn");
        }
        // The constructor is private and open to this class as a friend; make_unique couldn't call
        // it.
        return std::unique_ptr<SceneObject>(new SceneObject);
    }

    void Build(SceneObject& object, const Json& record) {
        if (!record.is_object()) return Report("an object is written { ... }");
        if (auto name = record.find("name"); name != record.end() && name->is_string()) object._name = *name;
        // Path climbs through the parents, so the name and the parent must be set before this.
        _place = "\"" + object.Path() + "\"";
        for (const auto& [key, value] : record.items()) {
            if (key == "name" || key == "use") continue;
            // These wait until the object's own values are read. Components come next, then
            // children, then changes.
            if (key == "components" || key == "children" || key == "change") continue;
            if (key == "tag" && value.is_string()) {
                object._tag = value;
            } else if (key == "layer" && value.is_number_integer()) {
                object._layer = value;
            } else if (key == "active" && value.is_boolean()) {
                object._active = value;
            } else if (key == "at") {
                fields::ReadValue(object._position, value, *this);
            } else if (key == "turn") {
                vec3 degrees{0};
                if (value.is_number()) {
                    // A plain 30 becomes (0, 0, 30), a turn about z.
                    degrees.z = value;
                } else {
                    fields::ReadValue(degrees, value, *this);
                }
                object._rotation = FromEuler(degrees);
            } else if (key == "scale") {
                if (value.is_number()) {
                    object._scale = vec3(value.get<float>());
                } else {
                    fields::ReadValue(object._scale, value, *this);
                }
            } else {
                Report("\"" + key + "\" isn't known here, or not with the value " + value.dump());
            }
        }
        BuildComponents(object, record);
        BuildChildren(object, record);
    }

    void BuildComponents(SceneObject& object, const Json& record) {
        auto components = record.find("components");
        if (components == record.end()) return;
        for (const auto& [key, fields] : components->items()) {
            std::size_t hash = key.find('#');
            std::string name = key.substr(0, hash);
            // "AudioSource#2" splits into the name "AudioSource" and the number 2; without a "#"
            // the first one is meant.
            int wanted = hash == std::string::npos ? 1 : std::atoi(key.c_str() + hash + 1);
            const ComponentType* type = ComponentType::Find(name);
            if (!type || !type->create) {
                Report("there is no component \"" + name + "\"");
                continue;
            }
            Component* component = nullptr;
            // Counts down over components of exactly this type. For "AudioSource#2", an object
            // that has two from its used template gives the second; with only one, the count stops
            // at 1 and a new component is added below.
            for (const auto& present : object._components)
                if (present->Type().name == name && --wanted == 0) component = present.get();
            if (!component) component = &object.Add(*type);
            // The record is read-only, so "enabled" is taken out of a copy. It is applied at once,
            // and the rest waits as fields.
            Json own = fields;
            if (own.is_object() && own.contains("enabled")) {
                component->SetEnabled(own["enabled"].is_boolean() && own["enabled"].get<bool>());
                own.erase("enabled");
            }
            _pending.push_back({component, std::move(own), "\"" + object.Path() + "\" (" + key + ")"});
        }
    }

    void BuildChildren(SceneObject& object, const Json& record) {
        if (auto children = record.find("children"); children != record.end()) {
            for (const Json& childRecord : *children) {
                std::unique_ptr<SceneObject> child = Begin(childRecord);
                // Set before Build, because paths in messages and ".." in changes go through the
                // parent.
                child->_parent = &object;
                object._children.push_back(std::move(child));
                Build(*object._children.back(), childRecord);
            }
        }
        // Comes after the children so that a change can reach those just added as well as those of
        // the used template. A change is built like any record, so it may add components and
        // children of its own.
        if (auto changes = record.find("change"); changes != record.end()) {
            for (const auto& [path, change] : changes->items()) {
                _place = "\"" + object.Path() + "\"";
                if (Ref<SceneObject> changed = object.Find(path)) {
                    Build(*changed, change);
                } else {
                    Report("there is no child \"" + path + "\" to change");
                }
            }
        }
    }

    std::string _path;
    std::string _place;
    SceneObject* _object = nullptr;
    std::vector<Pending> _pending;
};

Template::~Template() = default;

SceneObject& Template::Create(SceneObject* parent) const { return _original->Copy(parent); }

SceneObject& Template::CreateInactive(SceneObject* parent) const { return _original->CopyInactive(parent); }

std::unique_ptr<Template> Template::Read(const std::string& path, const std::string& text) {
    // If A uses B and B uses A, the second read of A ends here with nothing. B then reports the
    // mistake at its "use" and goes on with an empty object.
    if (std::find(reading.begin(), reading.end(), path) != reading.end()) return nullptr;
    reading.push_back(path);
    auto result = std::make_unique<Template>();
    try {
        // The last two arguments make parse throw on bad text and skip comments in it.
        result->_original = TemplateReader(path).Read(Json::parse(text, nullptr, true, true));
    } catch (const Json::exception& error) {
        ++mistakes;
        Log::Error("template " + path + ": " + error.what());
        result = nullptr;
    }
    // Reached after a failure too; a path left in the list would make later reads of this template
    // look like a circle.
    reading.pop_back();
    return result;
}

int Template::MistakeCount() { return mistakes; }

// Registers the reader under "templates" during static initialisation, so that Resources can load
// templates by path.
static const ResourceKind<Template> templateKind("templates",
                                                 [](const std::string& path,
                                                    std::string bytes) -> std::unique_ptr<Asset> {
                                                     return Template::Read(path, bytes);
                                                 });

template <>
Ref<Template> LoadLinkedAsset(const std::string& path) {
    return Resources::Load<Template>(path);
}
