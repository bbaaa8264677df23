#pragma once

#include <functional>
#include <optional>
#include <string>
#include <vector>

#include "engine/base/DateTime.h"

// The player's files. Paths are full ones, mostly `Folder()` and a name.
class Files {
public:
    static const std::string& Folder();  // without a slash at its end
    static void SetFolder(std::string folder);
    // For this process alone, until it ends; false if another one has it.
    static bool LockFolder();
    static void FinishSave();  // that the last end has cut off; before anything is read

    static std::optional<std::string> Read(const std::string& path);
    // Reads what was last written whole. A file that `isGood` refuses is set aside; in its place, or if it is
    // missing, the copy before it is taken.
    static std::optional<std::string> ReadGood(const std::string& path,
                                               const std::function<bool(const std::string&)>& isGood);
    static std::optional<std::string> ReadBefore(const std::string& path);  // the copy before it
    // The file has the old content or the new one, whatever happens meanwhile; its folder is made if it is
    // missing.
    static bool Write(const std::string& path, const std::string& bytes);

    // For what the player must not lose. While it can't be written, on a full disk or into a folder that is
    // closed to the game, it is kept in memory: reading finds it there, and `WriteKept` tries again.
    static void Keep(const std::string& path, const std::string& bytes);
    static void WriteKept();
    static bool IsStuck();  // the last try has failed

    // While one lives, what is kept waits in memory. Then it is written as one: whatever happens meanwhile,
    // all of it is there at the next start, or nothing. Each frame has one.
    struct Together {
        Together();
        ~Together();
        Together(const Together&) = delete;
    };

    // For logs. One that has grown beyond `mostBytes` begins anew; what it held stays beside it as ".old".
    static void AppendLine(const std::string& path, const std::string& line, std::size_t mostBytes);

    static bool Exists(const std::string& path);
    static bool Delete(const std::string& path);  // with the copy before it
    static void DeleteFolder(const std::string& path);
    static void MakeFolder(const std::string& path);
    static std::vector<std::string> List(const std::string& folder);  // names of its files, sorted

    // When a file was last read or written. Many devices don't note the reading: `Touch` does.
    static std::optional<DateTime> LastUse(const std::string& path);
    static void Touch(const std::string& path);
};
