/*
 * Stores files so that an interruption leaves either old or new content. A single write goes to
 * ".coming", the present file is linked as ".before", and a rename puts the new one in place.
 * `Keep` instead puts content into the map `kept`, which `WriteKept` empties onto the disk when
 * the last `Together` ends; several files pass through one save file first, which `FinishSave`
 * replays at the next start. Reading looks into `kept` before the disk.
 */
#include "engine/storage/Files.h"

#include <fcntl.h>
#include <sys/file.h>
#include <sys/stat.h>
#include <unistd.h>

#include <algorithm>
#include <cerrno>
#include <cstdlib>
#include <cstring>
#include <filesystem>
#include <fstream>
#include <map>
#include <mutex>
#include <set>

#include "engine/base/Log.h"
#include "engine/storage/Archive.h"

namespace fs = std::filesystem;

static std::string folder;
// Not recursive: the public functions take it, while helpers such as `ReadFromDisk` and
// `TryToWrite` don't. Calling `Read` or `Keep` with it held would block forever.
static std::mutex mutex;  // downloads are written from a thread of their own
// Full path to content that is not yet known to be on the disk; it counts as newer than the file
// there.
static std::map<std::string, std::string> kept;
static bool isDue = false;    // something was kept since it was last tried to write
static bool isStuck = false;  // that has failed
// How many `Together` live now, nested ones included.
static int togethers = 0;

// Beside the player's files, never among them: code lists their folders.
static fs::path Aside(const std::string& path, const char* place) {
    // With the folder "/data", "/data/a/b" becomes "/data/.before/a/b". A path outside it, such as
    // "/tmp/x", would give "../tmp/x" and climb out of the place, so its full path without the
    // root is used: "/data/.before/tmp/x".
    fs::path relative = fs::path(path).lexically_relative(Files::Folder());
    if (relative.empty() || *relative.begin() == "..") relative = fs::path(path).relative_path();
    return fs::path(Files::Folder()) / place / relative;
}

// Chosen at the first call and then fixed until `SetFolder`; a variable that is set but empty
// counts as missing.
const std::string& Files::Folder() {
    if (folder.empty()) {
        const char* home = std::getenv("HOME");
        const char* data = std::getenv("XDG_DATA_HOME");
        folder = data && *data ? std::string(data) + "/dirtwing"
                               : std::string(home && *home ? home : "/tmp") + "/.local/share/dirtwing";
    }
    return folder;
}

// Slashes at the end are cut because paths are joined as text and `kept` compares them as text;
// "/" alone stays.
void Files::SetFolder(std::string newFolder) {
    while (newFolder.size() > 1 && newFolder.ends_with('/')) newFolder.pop_back();
    folder = std::move(newFolder);
}

bool Files::LockFolder() {
    MakeFolder(Folder());
    // The descriptor stays open on purpose of the lock, which ends with it. A second call in the
    // same process opens another one, finds the lock taken and returns false, so call this once.
    int file = open(Folder().c_str(), O_RDONLY | O_DIRECTORY | O_CLOEXEC);
    // Only a lock held elsewhere counts as a refusal. If the folder can't be opened or locking
    // fails otherwise, the answer is true.
    return file < 0 || flock(file, LOCK_EX | LOCK_NB) == 0 || errno != EWOULDBLOCK;
}

static std::optional<std::string> ReadFromDisk(const std::string& path) {
    std::ifstream stream(path, std::ios::binary);
    // A folder can be opened like a file on Linux and would then pass for an empty one.
    if (!stream || fs::is_directory(path)) return {};
    return std::string(std::istreambuf_iterator<char>(stream), {});
}

std::optional<std::string> Files::Read(const std::string& path) {
    std::lock_guard lock(mutex);
    auto found = kept.find(path);
    return found == kept.end() ? ReadFromDisk(path) : found->second;
}

// The lock is taken only inside the calls to `Read`, `ReadBefore` and `Keep`, so `isGood` runs
// without it.
std::optional<std::string> Files::ReadGood(const std::string& path,
                                           const std::function<bool(const std::string&)>& isGood) {
    std::optional<std::string> bytes = Read(path);
    if (bytes && isGood(*bytes)) return bytes;
    if (bytes) {
        std::error_code error;
        fs::path damaged = Aside(path, ".damaged");
        fs::create_directories(damaged.parent_path(), error);
        // Moving the damaged file away also protects the good copy: `TryToWrite` then finds no
        // present file and leaves ".before" as it is.
        fs::rename(path, damaged, error);
    }
    std::optional<std::string> before = ReadBefore(path);
    bool hasCopy = before && isGood(*before);
    // A file that is missing and has no copy is no error, as at a first start.
    if (bytes || hasCopy)
        Log::Error("the file " + path + (bytes ? " is damaged and set aside; " : " is missing; ") +
                   (hasCopy ? "the copy before it is taken" : "there is no good copy"));
    if (!hasCopy) return {};
    // The copy is written back to its place, and until then reading finds it in memory.
    Keep(path, *before);
    return before;
}

std::optional<std::string> Files::ReadBefore(const std::string& path) {
    return Read(Aside(path, ".before").string());
}

// Returns true only if every byte was taken and flushed. The flush has to come before the rename
// in `TryToWrite`, or the name could point to content that a power cut has lost.
static bool WriteThrough(const fs::path& path, const std::string& bytes) {
    int file = open(path.c_str(), O_WRONLY | O_CREAT | O_TRUNC | O_CLOEXEC, 0600);
    if (file < 0) return false;
    std::size_t written = 0;
    while (written < bytes.size()) {
        ssize_t count = write(file, bytes.data() + written, bytes.size() - written);
        // A signal may interrupt the call before anything is written; then it is repeated. A
        // partial write goes on from where it stopped: 6 of 10 bytes, then the other 4.
        if (count < 0 && errno == EINTR) continue;
        if (count <= 0) break;
        written += static_cast<std::size_t>(count);
    }
    bool isWhole = written == bytes.size() && fdatasync(file) == 0;
    // `close` stands first so that it runs after a failure too.
    return close(file) == 0 && isWhole;
}

// What went wrong; nothing if it is written.
static std::string TryToWrite(const std::string& path, const std::string& bytes) {
    std::optional<std::string> present = ReadFromDisk(path);
    // Writing the same again would make ".before" equal to the present file and lose the older
    // state.
    if (present == bytes) return {};
    std::error_code error;
    fs::path coming = Aside(path, ".coming"), before = Aside(path, ".before");
    for (const fs::path& place : {fs::path(path), coming, before})
        fs::create_directories(place.parent_path(), error);
    if (!WriteThrough(coming, bytes)) {
        std::string problem = error ? error.message() : std::strerror(errno);
        fs::remove(coming, error);
        return problem;
    }
    // The present one stays reachable under its name until the new one takes it over in one step.
    if (present) {
        // A hard link can't replace an existing name, so the old copy goes first. Where links
        // aren't possible, the content is copied; if that fails as well, the new file is still
        // written.
        fs::remove(before, error);
        fs::create_hard_link(path, before, error);
        if (error) fs::copy_file(path, before, fs::copy_options::overwrite_existing, error);
    }
    fs::rename(coming, path, error);
    return error ? error.message() : std::string();
}

bool Files::Write(const std::string& path, const std::string& bytes) {
    std::lock_guard lock(mutex);
    std::string problem = TryToWrite(path, bytes);
    if (!problem.empty()) Log::Error("the file " + path + " can't be written: " + problem);
    // An older kept content must go, or the next `WriteKept` would put it over what was just
    // written.
    if (problem.empty()) kept.erase(path);
    return problem.empty();
}

// --- What the player must not lose ---

void Files::Keep(const std::string& path, const std::string& bytes) {
    // Declared before the lock, so it ends after it: its destructor may call `WriteKept`, which
    // takes the same mutex. On its own it brings the count from 1 to 0 and writes at once; within
    // another one the count goes from 2 to 1 and the file waits.
    Together alone;
    std::lock_guard lock(mutex);
    kept[path] = bytes;
    isDue = true;
}

Files::Together::Together() { ++togethers; }
Files::Together::~Together() {
    if (--togethers == 0 && isDue) WriteKept();
}

// Several files are first written into this single one, then each to its place. If it is still there at a
// start, the end came in between.
static std::string SaveFile() { return Files::Folder() + "/.save"; }

// The names inside are relative to the folder, and `FinishSave` puts the current folder before
// them. The caller holds the mutex.
static std::string WriteSaveFile() {
    std::vector<ZipEntry> files;
    for (const auto& [path, bytes] : kept)
        files.push_back({fs::path(path).lexically_relative(Files::Folder()).string(), bytes});
    return TryToWrite(SaveFile(), Zip(files));
}

void Files::FinishSave() {
    std::optional<std::string> save = ReadFromDisk(SaveFile());
    if (!save) return;
    // Holds all files back until the function returns, so that they go through `WriteKept`
    // together.
    Together again;
    // Set even if nothing can be kept below: `WriteKept` then runs with an empty map and removes
    // the save file, which would otherwise be tried at every start.
    isDue = true;
    auto files = Unzip(*save);
    if (!files) return Log::Error("the last save is damaged; the one before it holds");
    for (const ZipEntry& file : *files) Keep(Folder() + "/" + file.Name, file.Bytes);
}

void Files::WriteKept() {
    std::lock_guard lock(mutex);
    // After a failure nothing is due by itself: the next try comes with another `Keep` or a direct
    // call.
    isDue = false;
    // A save keeps everything, and most of it is as it was.
    std::erase_if(kept, [](const auto& file) { return ReadFromDisk(file.first) == file.second; });
    std::error_code error;
    std::string problem;
    // One file alone needs no save file, as its rename is a single step. But if one is still there
    // from an earlier try, it must be brought up to date, or the next start could put its older
    // content over the newer file.
    if (kept.size() > 1 || (!kept.empty() && fs::exists(SaveFile(), error))) problem = WriteSaveFile();
    // If the save file fails, no file is touched, so that the disk keeps a state that belongs
    // together. Otherwise those that fail stay in `kept`.
    if (problem.empty())
        std::erase_if(kept, [&](const auto& file) {
            std::string its = TryToWrite(file.first, file.second);
            if (!its.empty()) problem = file.first + ": " + its;
            return its.empty();
        });
    // Only when everything is in its place; until then the save file is what completes the rest at
    // the next start.
    if (kept.empty()) fs::remove(SaveFile(), error);

    // Compared with the state before, so that the log gets a line when it changes and not at every
    // try.
    bool wasStuck = std::exchange(isStuck, !kept.empty());
    if (isStuck && !wasStuck)
        Log::Error("the player's files can't be written and are kept in memory; " + problem);
    if (wasStuck && !isStuck) Log::Info("the player's files can be written again");
}

bool Files::IsStuck() {
    std::lock_guard lock(mutex);
    return isStuck;
}

// --- Others ---

void Files::AppendLine(const std::string& path, const std::string& line, std::size_t mostBytes) {
    std::error_code error;
    // For a missing file the size comes back as the largest number, hence the look at `error`. The
    // size is checked before the line is added, so the file may end up longer than `mostBytes` by
    // that line.
    if (fs::file_size(path, error) > mostBytes && !error) fs::rename(path, path + ".old", error);
    std::ofstream(path, std::ios::app) << line << '\n';
}

bool Files::Exists(const std::string& path) {
    std::lock_guard lock(mutex);
    std::error_code error;
    return kept.contains(path) || fs::exists(path, error);
}

bool Files::Delete(const std::string& path) {
    std::lock_guard lock(mutex);
    // Otherwise the next `WriteKept` would bring the file back, as `ReadGood` would from the copy
    // in ".before".
    bool wasKept = kept.erase(path) > 0;
    std::error_code error;
    fs::remove(Aside(path, ".before"), error);
    // `remove` stands first so that it runs even if the file was kept in memory.
    return fs::remove(path, error) || wasKept;
}

void Files::DeleteFolder(const std::string& path) {
    std::lock_guard lock(mutex);
    std::erase_if(kept, [&](const auto& file) { return file.first.starts_with(path); });
    std::error_code error;
    fs::remove_all(Aside(path, ".before"), error);
    fs::remove_all(path, error);
}

void Files::MakeFolder(const std::string& path) {
    std::error_code error;
    fs::create_directories(path, error);
}

std::vector<std::string> Files::List(const std::string& path) {
    std::lock_guard lock(mutex);
    std::set<std::string> names;
    std::error_code error;
    for (fs::directory_iterator it(path, error), end; !error && it != end; it.increment(error))
        if (it->is_regular_file(error)) names.insert(it->path().filename().string());
    // Makes "/a/b" and "/a/b/" the same, so that it compares equal to the parent of a kept file.
    const fs::path folderItself = (fs::path(path) / "").parent_path();
    for (const auto& [file, bytes] : kept)
        if (fs::path(file).parent_path() == folderItself) names.insert(fs::path(file).filename().string());
    return {names.begin(), names.end()};
}

std::optional<DateTime> Files::LastUse(const std::string& path) {
    struct stat facts {};
    if (stat(path.c_str(), &facts) != 0) return {};
    // The later of the two, so a `Touch`, which sets only the time of writing, counts as a use.
    return DateTime::FromUnix(std::max(facts.st_atime, facts.st_mtime));
}

void Files::Touch(const std::string& path) {
    std::error_code error;
    fs::last_write_time(path, fs::file_time_type::clock::now(), error);
}
