/*
 * Decides whether a packed file has to be made again. The constructor notes the version and the
 * path, size and time of each source; IsCurrent compares that text with the one stored beside the
 * output, and Write stores it. Build a Stamp before reading the sources: if one changes during the
 * work, the stored text is then out of date and the next run packs again.
 */
#pragma once

#include <filesystem>
#include <set>
#include <sstream>
#include <string>
#include <vector>

#include "ToolFiles.h"

// Remembers from what a packed file was made, so that only what has changed is made again.
class Stamp {
public:
    Stamp(std::filesystem::path output, const std::vector<std::filesystem::path>& sources, int version)
        : _output(std::move(output)), _file(_output.string() + ".stamp") {
        std::ostringstream text;
        text << version << '\n';
        for (const auto& source : sources)
            text << source.string() << ' ' << std::filesystem::file_size(source) << ' '
                 << std::filesystem::last_write_time(source).time_since_epoch().count() << '\n';
        _now = text.str();
    }

    bool IsCurrent() const {
        return std::filesystem::exists(_output) && std::filesystem::exists(_file) && ReadFile(_file) == _now;
    }

    // Writes the packed file, then the stamp.
    void Write(const std::string& bytes) const {
        // The old stamp goes first, so that a run broken off midway leaves no stamp beside a
        // half-written file.
        std::filesystem::remove(_file);
        WriteFile(_output, bytes);
        WriteFile(_file, _now);
    }

    // Removes what was packed from sources that are gone.
    static void RemoveOthers(const std::filesystem::path& folder,
                             const std::set<std::filesystem::path>& outputs) {
        // Paths are compared as they are spelled, so the outputs must be built from this same
        // folder.
        if (!std::filesystem::exists(folder)) return;
        std::vector<std::filesystem::path> others;
        for (const auto& entry : std::filesystem::recursive_directory_iterator(folder)) {
            std::filesystem::path file = entry.path();
            // A stamp shares the fate of its output: "a.font.stamp" is looked up as "a.font".
            if (file.extension() == ".stamp") file.replace_extension();
            if (entry.is_regular_file() && !outputs.contains(file)) others.push_back(entry.path());
        }
        // Only after the walk, as removing files during it would leave open what the iterator
        // still finds.
        for (const auto& file : others) std::filesystem::remove(file);
    }

private:
    // Must stay declared before _file, whose name is made from it.
    std::filesystem::path _output;
    std::filesystem::path _file;
    std::string _now;
};
