#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <typeindex>
#include <vector>

#include "engine/resources/Asset.h"

// A loading over several frames.
class ResourceRequest : public Linkable {
public:
    bool IsDone() const { return _done; }
    float Progress() const { return _progress; }
    template <class T>
    Ref<T> Result() const {
        return Ref<Asset>(_asset).As<T>();
    }

private:
    friend class Resources;
    bool _done = false;
    float _progress = 0;
    Ref<Asset> _asset;
};

// Everything that ships with the game, found by its path without extension; letter case doesn't matter. What
// is missing or of another kind is quietly none.
class Resources {
public:
    template <class T>
    static Ref<T> Load(std::string_view path) {
        return Load(typeid(T), path).template As<T>();
    }
    // Everything of that kind right in the folder, or in the sheet, in the order of their names.
    template <class T>
    static std::vector<Ref<T>> LoadAll(std::string_view path) {
        std::vector<Ref<T>> all;
        for (const Ref<Asset>& asset : LoadAll(typeid(T), path)) all.push_back(asset.As<T>());
        return all;
    }
    // Over frames. The request lives as long as somebody holds it.
    template <class T>
    static std::shared_ptr<ResourceRequest> LoadAsync(std::string_view path) {
        return LoadAsync(typeid(T), path);
    }
    static void StepRequests();  // once per frame

    // Bytes of a packed text or table; empty if it isn't there.
    static std::string Text(std::string_view path);
    static bool Exists(std::string_view path);

    // Destroys the assets that nobody refers to.
    static void UnloadUnused();

    // A made asset that others find under its path, as tests need them.
    template <class T>
    static T& Add(std::string_view path, std::unique_ptr<T> asset) {
        T& added = *asset;
        Add(typeid(T), path, std::move(asset));
        return added;
    }

    // How a kind of asset comes from its packed file: `folder` is the folder of its kind in the packed
    // resources. A kind registers itself from its own .cpp with `ResourceKind`.
    using Loader = std::unique_ptr<Asset> (*)(const std::string& path, std::string bytes);
    static void AddKind(std::type_index type, std::string folder, Loader loader);
    // Members of this type come in groups of that one: "folder/name" is looked for in the group "folder".
    static void AddGroup(std::type_index member, std::type_index group);

    // The packed resources; found beside the program unless it is set.
    static const std::string& Folder();
    static void SetFolder(std::string folder);
    // Files that ship as they are, such as rides: "streaming/<name>".
    static std::string StreamingPath(std::string_view name);

private:
    static void Add(std::type_index type, std::string_view path, std::unique_ptr<Asset> asset);
    static Ref<Asset> Load(std::type_index type, std::string_view path);
    static std::vector<Ref<Asset>> LoadAll(std::type_index type, std::string_view path);
    static std::shared_ptr<ResourceRequest> LoadAsync(std::type_index type, std::string_view path);
};

//   static const ResourceKind<AudioClip> soundKind("sounds", LoadClip);
template <class T>
struct ResourceKind {
    ResourceKind(const char* folder, Resources::Loader loader) {
        Resources::AddKind(typeid(T), folder, loader);
    }
};

template <class Member, class Group>
struct ResourceGroup {
    ResourceGroup() { Resources::AddGroup(typeid(Member), typeid(Group)); }
};

// A link of a template to an asset of this kind. The .cpp of each kind specialises it.
template <class T>
Ref<T> LoadLinkedAsset(const std::string& path);
