// make_levels SOURCES TARGET: turns the levels as their authors write them into the files that the game
// loads.

#include <filesystem>
#include <fstream>
#include <iostream>

#include "Course.h"
#include "level/LevelFile.h"

namespace fs = std::filesystem;

// Binary mode keeps the bytes as they are. A file that can't be opened reads as empty.
static std::string ReadFile(const fs::path& file) {
    std::ifstream stream(file, std::ios::binary);
    return {std::istreambuf_iterator<char>(stream), {}};
}

static void Write(const fs::path& file, const std::string& bytes) {
    // A file that already has these bytes isn't touched, so its time of change stays too.
    if (fs::exists(file) && ReadFile(file) == bytes) return;
    fs::create_directories(file.parent_path());
    std::ofstream(file, std::ios::binary) << bytes;
}

int main(int argc, char** argv) {
    if (argc != 3) return 2;
    for (const auto& entry : fs::directory_iterator(argv[1])) {
        if (entry.path().extension() != ".json") continue;
        // The first level that fails ends the run with its path and reason; what was written
        // before it stays.
        try {
            Json source = Json::parse(ReadFile(entry.path()));
            Json level = {{"level", Course(source).Build()}};
            // Packed once, before the loop, because a source may name several files and they all
            // get the same bytes.
            std::string packed = LevelFile::Pack(*JsonNode::Parse(level.dump()));
            for (const Json& name : source.at("files"))
                Write(fs::path(argv[2]) / (name.get<std::string>() + ".bytes"), packed);
        } catch (const std::exception& error) {
            std::cerr << entry.path().string() << ": " << error.what() << '\n';
            return 1;
        }
    }
    return 0;
}
