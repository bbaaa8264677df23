#pragma once

#include <cstdint>
#include <cstring>
#include <stdexcept>
#include <string>
#include <string_view>
#include <type_traits>

// Values one after another in a packed file, in the machine's own form.
class ByteWriter {
public:
    template <class T>
    requires std::is_trivially_copyable_v<T>
    void Put(const T& value) { Bytes.append(reinterpret_cast<const char*>(&value), sizeof value); }
    void PutText(std::string_view text) {
        Put(static_cast<std::uint32_t>(text.size()));
        Bytes += text;
    }

    std::string Bytes;
};

// Throws where the bytes end too early.
class ByteReader {
public:
    explicit ByteReader(std::string_view bytes) : _bytes(bytes) {}

    template <class T>
    requires std::is_trivially_copyable_v<T> T Take() {
        T value;
        std::memcpy(&value, Skip(sizeof value), sizeof value);
        return value;
    }
    std::string_view TakeText() {
        auto size = Take<std::uint32_t>();
        return {Skip(size), size};
    }
    void Expect(std::string_view mark) {
        if (std::string_view(Skip(mark.size()), mark.size()) != mark)
            throw std::runtime_error("it doesn't begin with " + std::string(mark));
    }

private:
    const char* Skip(std::size_t size) {
        if (size > _bytes.size() - _place) throw std::runtime_error("it ends too early");
        _place += size;
        return _bytes.data() + _place - size;
    }

    std::string_view _bytes;
    std::size_t _place = 0;
};

// A sum at the end of a file shows whether its bytes are still the same.
std::string Seal(std::string bytes);
std::string_view Unseal(std::string_view sealed);  // without the sum; throws if the bytes have changed

// Pixels and the like: small, and unpacked in no time.
std::string PackBytes(std::string_view bytes);
std::string UnpackBytes(std::string_view packed,
                        std::size_t size);  // throws unless they are exactly that many
