#pragma once

#include <string>
#include <string_view>

// Lower-case hexadecimal digests of the bytes.
std::string Md5Hex(std::string_view bytes);  // only to tell files apart
std::string Sha1Hex(std::string_view bytes);
std::string Sha256Hex(std::string_view bytes);
