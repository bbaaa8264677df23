/*
 * Gives a test a temporary folder with small helpers to write and read whole files in it, byte for
 * byte.
 */
#pragma once

#include <unistd.h>

#include <filesystem>
#include <fstream>
#include <string>

// A folder of its own for each test, gone afterwards.
class TestFolder {
public:
    TestFolder() { std::filesystem::create_directories(Path); }
    ~TestFolder() { std::filesystem::remove_all(Path); }

    void Write(const std::string& name, const std::string& bytes) const {
        std::filesystem::create_directories((Path / name).parent_path());
        std::ofstream(Path / name, std::ios::binary) << bytes;
    }
    std::string Read(const std::string& name) const {
        std::ifstream file(Path / name, std::ios::binary);
        return {std::istreambuf_iterator<char>(file), {}};
    }

    // Set before the constructor's body runs, which needs it. The name holds only the process
    // number, so two of these alive in one process would share a folder.
    const std::filesystem::path Path =
        std::filesystem::temp_directory_path() / ("resources-" + std::to_string(getpid()));
};
