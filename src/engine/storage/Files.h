#pragma once

#include <functional>
#include <optional>
#include <string>
#include <vector>

// The player's files. Paths are full ones, mostly `Folder()` and a name.
class Files {
public:
    static const std::string& Folder();  // without a slash at its end
    static void SetFolder(std::string folder);

    static std::optional<std::string> Read(const std::string& path);
    // Reads what was last written whole. A file that `isGood` refuses is set aside, and the copy before it
    // taken.
    static std::optional<std::string> ReadGood(const std::string& path,
                                               const std::function<bool(const std::string&)>& isGood);
    static std::optional<std::string> ReadBefore(const std::string& path);  // the copy before it
    // The file has the old content or the new one, whatever happens meanwhile; its folder is made if it is
    // missing.
    static bool Write(const std::string& path, const std::string& bytes);

    static bool Exists(const std::string& path);
    static bool Delete(const std::string& path);  // with the copy before it
    static void DeleteFolder(const std::string& path);
    static void MakeFolder(const std::string& path);
    static std::vector<std::string> List(const std::string& folder);  // names of its files, sorted
};
