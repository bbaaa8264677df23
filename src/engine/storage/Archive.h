#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

// Compressed bytes. Archives may come from strangers: what would grow beyond 64 MB is refused.

std::string Gzip(std::string_view bytes, int level = 9);
std::optional<std::string> Gunzip(std::string_view packed);  // checks length and sum

struct ZipEntry {
    std::string Name;
    std::string Bytes;
};
std::string Zip(const std::vector<ZipEntry>& entries);
std::optional<std::vector<ZipEntry>> Unzip(const std::string& archive);  // in their order
