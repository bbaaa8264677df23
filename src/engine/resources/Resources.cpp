/*
 * Finds assets by type and lower-case path, reads them when first asked for and keeps them until
 * UnloadUnused finds them unused. Load looks among the loaded assets, then in the index of files,
 * then in the group that the front part of the path names. LoadAll, Text, Exists and the queue of
 * LoadAsync go through it. Kinds and groups must be registered beforehand, and queued requests
 * finish only while StepRequests is being called. The shared tables have no locks, so calls must
 * not overlap between threads.
 */
#include "engine/resources/Resources.h"

#include <algorithm>
#include <chrono>
#include <deque>
#include <filesystem>
#include <fstream>
#include <map>
#include <unordered_map>

#include "engine/base/Log.h"
#include "engine/base/Text.h"

namespace fs = std::filesystem;

namespace {

constexpr double SecondsPerFrame = 0.002;  // for loading over frames; at least one asset comes along

struct Kind {
    std::string folder;
    Resources::Loader loader;
};

using Key = std::pair<std::type_index, std::string>;

struct Waiting {
    std::weak_ptr<ResourceRequest> request;
    std::type_index type;
    std::string path;
};

// Static initialisers of other files register their kinds before anything here runs.
std::map<std::type_index, Kind>& Kinds() {
    static std::map<std::type_index, Kind> kinds;
    return kinds;
}

std::map<std::type_index, std::type_index>& Groups() {
    static std::map<std::type_index, std::type_index> groups;
    return groups;
}

// One path may hold an asset of each type. A null entry marks a file that couldn't be read.
std::map<Key, std::unique_ptr<Asset>>& Loaded() {
    static auto* loaded = new std::map<Key, std::unique_ptr<Asset>>;  // outlives whoever refers to an asset
    return *loaded;
}

std::deque<Waiting> waiting;
std::string folder;
std::map<std::string, std::string> files;  // lower-case path without extension -> file
bool filesAreKnown = false;

// Climbs from the program's folder and takes the first "resources" on its way: for /a/b/game it
// tries /a/b, /a and /. The root is its own parent, hence the break. If nothing is found, the path
// is relative to the working directory.
std::string FindFolder() {
    std::error_code error;
    for (fs::path place = fs::read_symlink("/proc/self/exe", error).parent_path(); !place.empty();
         place = place.parent_path()) {
        if (fs::is_directory(place / "resources", error)) return (place / "resources").string();
        if (place == place.parent_path()) break;
    }
    return "resources";
}

const std::map<std::string, std::string>& Files() {
    // The exchange sets the mark and tells whether it was set before, so the scan runs once until
    // SetFolder clears it.
    if (std::exchange(filesAreKnown, true)) return files;
    files.clear();
    std::error_code error;
    const std::string& root = Resources::Folder();
    for (fs::recursive_directory_iterator it(root, error), end; !error && it != end; it.increment(error)) {
        if (!it->is_regular_file(error)) continue;
        std::string file = it->path().string();
        fs::path name = fs::path(file.substr(root.size() + 1)).replace_extension();
        // "data/Levels/One.txt" is filed as "data/levels/one". Of files that differ in extension
        // or letter case alone, the first one found stays.
        files.emplace(ToLower(name.string()), file);
    }
    return files;
}

std::string ReadFile(const std::string& file) {
    std::ifstream stream(file, std::ios::binary | std::ios::ate);
    std::string bytes(stream ? static_cast<std::size_t>(stream.tellg()) : 0, '\0');
    stream.seekg(0);
    stream.read(bytes.data(), static_cast<std::streamsize>(bytes.size()));
    return bytes;
}

std::unique_ptr<Asset> ReadAsset(const Kind& kind, const std::string& path, const std::string& file) {
    try {
        return kind.loader(path, ReadFile(file));
    } catch (const std::exception& error) {
        Log::Error("resource " + kind.folder + "/" + path + " is damaged: " + error.what());
        return nullptr;
    }
}

}  // namespace

// The map points at members that the vector owns, and they stay where they are when it grows. If a
// path is added twice, Find gives the later member, while both stay in the list.
void AssetGroup::Add(const std::string& path, std::unique_ptr<Asset> member) {
    member->_path = path;
    _byPath.insert_or_assign(ToLower(path), member.get());
    _members.push_back(std::move(member));
}

Asset* AssetGroup::Find(const std::string& path) const {
    auto found = _byPath.find(ToLower(path));
    return found == _byPath.end() ? nullptr : found->second;
}

// The group owns its members, so one sprite in use must keep the whole sheet.
bool AssetGroup::IsUsed() const {
    return IsLinked() ||
           std::any_of(_members.begin(), _members.end(), [](const auto& member) { return member->IsUsed(); });
}

const std::string& Resources::Folder() {
    if (folder.empty()) folder = FindFolder();
    return folder;
}

void Resources::SetFolder(std::string newFolder) {
    folder = std::move(newFolder);
    filesAreKnown = false;
}

std::string Resources::StreamingPath(std::string_view name) {
    return Folder() + "/streaming/" + std::string(name);
}

void Resources::AddKind(std::type_index type, std::string kindFolder, Loader loader) {
    Kinds().insert_or_assign(type, Kind{std::move(kindFolder), loader});
}

void Resources::AddGroup(std::type_index member, std::type_index group) {
    Groups().insert_or_assign(member, group);
}

void Resources::Add(std::type_index type, std::string_view path, std::unique_ptr<Asset> asset) {
    asset->_path = path;
    Loaded().insert_or_assign(Key(type, ToLower(path)), std::move(asset));
}

Ref<Asset> Resources::Load(std::type_index type, std::string_view path) {
    Key key(type, ToLower(path));
    if (auto found = Loaded().find(key); found != Loaded().end()) return found->second.get();

    if (auto kind = Kinds().find(type); kind != Kinds().end()) {
        if (auto file = Files().find(ToLower(kind->second.folder) + "/" + key.second);
            file != Files().end()) {
            std::unique_ptr<Asset> asset = ReadAsset(kind->second, std::string(path), file->second);
            if (asset) asset->_path = path;
            // One that can't be read is remembered as none, so that it is told only once.
            return Loaded().insert_or_assign(key, std::move(asset)).first->second.get();
        }
    }
    auto group = Groups().find(type);
    std::size_t slash = path.rfind('/');
    if (group == Groups().end() || slash == std::string_view::npos) return {};
    // For a type that comes in groups, "ui/panel" loads the group "ui" and looks for the whole
    // path in it, not just for "panel". A path that leads nowhere isn't remembered, so it is
    // searched for again next time.
    Ref<AssetGroup> holder = Load(group->second, path.substr(0, slash)).As<AssetGroup>();
    return holder ? holder->Find(key.second) : nullptr;
}

std::vector<Ref<Asset>> Resources::LoadAll(std::type_index type, std::string_view path) {
    std::vector<Ref<Asset>> all;
    if (auto group = Groups().find(type); group != Groups().end())
        if (Ref<AssetGroup> holder = Load(group->second, path).As<AssetGroup>())
            for (const auto& member : holder->Members()) all.push_back(member.get());
    if (auto kind = Kinds().find(type); kind != Kinds().end()) {
        // The slash at the end keeps "levels2" out of "levels". The index is sorted, so paths with
        // this start stand together and the loop can end at the first other one.
        std::string start = ToLower(kind->second.folder + "/" + std::string(path) + "/");
        for (auto file = Files().lower_bound(start); file != Files().end() && file->first.starts_with(start);
             ++file) {
            std::string name = file->first.substr(start.size());
            if (name.find('/') != std::string::npos) continue;
            if (Ref<Asset> asset = Load(type, std::string(path) + "/" + name)) all.push_back(asset);
        }
    }
    return all;
}

// Nothing is loaded yet. The queue holds the request weakly, so a caller who lets go of it cancels
// the loading.
std::shared_ptr<ResourceRequest> Resources::LoadAsync(std::type_index type, std::string_view path) {
    auto request = std::make_shared<ResourceRequest>();
    waiting.push_back({request, type, std::string(path)});
    return request;
}

void Resources::StepRequests() {
    using Clock = std::chrono::steady_clock;
    Clock::time_point start = Clock::now();
    while (!waiting.empty()) {
        Waiting next = std::move(waiting.front());
        waiting.pop_front();
        auto request = next.request.lock();
        if (!request) continue;
        // A missing asset also ends as done, with an empty result.
        request->_asset = Load(next.type, next.path);
        request->_progress = 1;
        request->_done = true;
        // The time is checked between assets, so a slow one can overrun the limit, but the next
        // then waits for another call.
        if (std::chrono::duration<double>(Clock::now() - start).count() > SecondsPerFrame) return;
    }
}

// Null entries go too, so a damaged file is read and reported again when it is next asked for.
void Resources::UnloadUnused() {
    // One may be all that holds another, so it takes a few rounds.
    while (std::erase_if(Loaded(),
                         [](const auto& entry) { return !entry.second || !entry.second->IsUsed(); }) > 0) {}
}

// Loads the file and keeps it. It looks for data assets alone, not for other kinds under that
// path.
bool Resources::Exists(std::string_view path) { return static_cast<bool>(Load<DataAsset>(path)); }

// A missing file and an empty one give the same result; Exists tells them apart.
std::string Resources::Text(std::string_view path) {
    Ref<DataAsset> data = Load<DataAsset>(path);
    return data ? data->Bytes : std::string();
}

// Registers at start-up, so that "levels/one" as data means the file "data/levels/one", whatever
// its extension.
static const ResourceKind<DataAsset> dataKind("data",
                                              [](const std::string&,
                                                 std::string bytes) -> std::unique_ptr<Asset> {
                                                  auto data = std::make_unique<DataAsset>();
                                                  data->Bytes = std::move(bytes);
                                                  return data;
                                              });
