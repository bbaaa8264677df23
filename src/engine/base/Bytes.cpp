#include "engine/base/Bytes.h"

#include <lz4hc.h>

std::string PackBytes(std::string_view bytes) {
    int size = static_cast<int>(bytes.size());
    std::string packed(static_cast<std::size_t>(LZ4_compressBound(size)), '\0');
    packed.resize(static_cast<std::size_t>(
        LZ4_compress_HC(bytes.data(), packed.data(), size, static_cast<int>(packed.size()), 9)));
    return packed;
}

std::string UnpackBytes(std::string_view packed, std::size_t size) {
    std::string bytes(size, '\0');
    int made = LZ4_decompress_safe(packed.data(), bytes.data(), static_cast<int>(packed.size()),
                                   static_cast<int>(size));
    if (made != static_cast<int>(size)) throw std::runtime_error("it can't be unpacked");
    return bytes;
}
