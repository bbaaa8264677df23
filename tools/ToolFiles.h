#pragma once

#include <filesystem>
#include <fstream>
#include <iterator>
#include <stdexcept>
#include <string>

// Files as the tools read and write them. What can't be read or written stops the tool.

inline std::string ReadFile(const std::filesystem::path& file) {
    std::ifstream stream(file, std::ios::binary);
    if (!stream) throw std::runtime_error("can't read " + file.string());
    return {std::istreambuf_iterator<char>(stream), {}};
}

inline void WriteFile(const std::filesystem::path& file, const std::string& bytes) {
    std::filesystem::create_directories(file.parent_path());
    std::ofstream stream(file, std::ios::binary);
    if (!(stream << bytes).flush()) throw std::runtime_error("can't write " + file.string());
}

// Leaves a file alone that is the same already, so that nothing is made again from it.
inline void WriteIfChanged(const std::filesystem::path& file, const std::string& bytes) {
    if (!std::filesystem::exists(file) || ReadFile(file) != bytes) WriteFile(file, bytes);
}
