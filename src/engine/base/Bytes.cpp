/*
 * Guards bytes with an Adler-32 sum at their end and packs them with LZ4. Neither packing nor
 * sealing stores the unpacked size, so the caller of UnpackBytes must know it.
 */
#include "engine/base/Bytes.h"

#include <lz4hc.h>
#include <zlib.h>

#include <algorithm>

static std::uint32_t SumOf(std::string_view bytes) {
    return static_cast<std::uint32_t>(
        adler32_z(1, reinterpret_cast<const Bytef*>(bytes.data()), bytes.size()));
}

std::string Seal(std::string bytes) {
    std::uint32_t sum = SumOf(bytes);
    return bytes.append(reinterpret_cast<const char*>(&sum), sizeof sum);
}

std::string_view Unseal(std::string_view sealed) {
    // Of 10 bytes the first 6 are content and the last 4 the sum. With fewer than 4, the content
    // is empty and Take throws.
    std::string_view bytes = sealed.substr(0, sealed.size() - std::min(sealed.size(), sizeof(std::uint32_t)));
    if (ByteReader(sealed.substr(bytes.size())).Take<std::uint32_t>() != SumOf(bytes))
        throw std::runtime_error("its bytes have changed");
    return bytes;
}

std::string PackBytes(std::string_view bytes) {
    int size = static_cast<int>(bytes.size());
    // Room for the worst case, cut down afterwards to what was written.
    std::string packed(static_cast<std::size_t>(LZ4_compressBound(size)), '\0');
    packed.resize(static_cast<std::size_t>(
        LZ4_compress_HC(bytes.data(), packed.data(), size, static_cast<int>(packed.size()), 9)));
    return packed;
}

std::string UnpackBytes(std::string_view packed, std::size_t size) {
    std::string bytes(size, '\0');
    int made = LZ4_decompress_safe(packed.data(), bytes.data(), static_cast<int>(packed.size()),
                                   static_cast<int>(size));
    // A negative result means damaged data; a smaller one means that the size was wrong.
    if (made != static_cast<int>(size)) throw std::runtime_error("it can't be unpacked");
    return bytes;
}
