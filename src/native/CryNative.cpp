/*
 * Wraps a C library of ciphers and digests, so that callers get strings back and need not size
 * buffers. Encryption writes raw bytes into one buffer and turns them into Base64 in a second;
 * decryption decodes into the first and deciphers into the second; digests need just the first.
 * Each buffer is a Room, either the call's own or one of two shared ones. A length of zero or less
 * from the library ends as an empty text.
 */
#include "native/CryNative.h"

#include <functional>
#include <vector>

#include "native/library/w7cry.h"

namespace W7 {

namespace {

constexpr int GlobalBufSize = 10240;
// 2048 bytes, as much as a key of 16384 bits yields.
constexpr int LargestKey = 16384 / 8;  // bytes of what it encrypts
constexpr int DigestSize = 65;
constexpr int DesBlock = 8;

using Bytes = std::vector<unsigned char>;
// There are two because one step reads what the step before it wrote: with a single buffer, the
// output would overwrite its own input.
Bytes s_byGlobalBuf1(GlobalBufSize), s_byGlobalBuf2(GlobalBufSize);

// Room for a result: its own, or the shared one.
class Room {
public:
    // A shared buffer grows when a call needs more and never shrinks, so Size() may be far above
    // the size asked for: a digest that asks for 65 bytes gets at least 10240 of the shared one.
    Room(Bytes& shared, bool threadSafe, int size) : _bytes(threadSafe ? _own : shared) {
        if (_bytes.size() < static_cast<std::size_t>(size)) _bytes.resize(static_cast<std::size_t>(size));
    }
    unsigned char* Data() { return _bytes.data(); }
    int Size() const { return static_cast<int>(_bytes.size()); }
    // Copies the bytes out, zeros among them included, so the text stays valid when the buffer is
    // used again. The length must not exceed Size().
    std::string Text(int length) const {
        return length > 0 ? std::string(_bytes.begin(), _bytes.begin() + length) : "";
    }

private:
    Bytes _own;
    // Refers to _own in a thread-safe call, so a Room must not be copied: the copy would still
    // point into the first one.
    Bytes& _bytes;
};

const unsigned char* BytesOf(const std::string& text) {
    return reinterpret_cast<const unsigned char*>(text.data());
}
int LengthOf(const std::string& text) { return static_cast<int>(text.size()); }

std::string Encode(const unsigned char* bytes, int length, bool acceptNewLine, bool threadSafe) {
    // Four signs for every three bytes begun, a line break for every 64 signs, and one byte more.
    // 100 bytes make 34 groups, thus 136 signs, and the room is 136 + 2 + 1 = 139.
    int signs = (length + 2) / 3 * 4;
    Room room(s_byGlobalBuf2, threadSafe, signs + signs / 64 + 1);
    return room.Text(::w7cry_base64Encode(room.Data(), room.Size(), bytes, length, acceptNewLine));
}

using Cipher = std::function<int(unsigned char* out, int size)>;
using Decipher = std::function<int(unsigned char* out, int size, const unsigned char* cipher, int length)>;

// The cipher runs before this returns, so callers may let it capture their arguments by reference.
std::string Encrypt(int size, bool threadSafe, const Cipher& encrypt) {
    Room room(s_byGlobalBuf1, threadSafe, size);
    int length = encrypt(room.Data(), room.Size());
    return length > 0 ? Encode(room.Data(), length, true, threadSafe) : "";
}

std::string Decrypt(const std::string& text, int least, bool threadSafe, const Decipher& decrypt) {
    // Base64 never decodes to more bytes than it has signs, so the text's own length is enough.
    // `least` raises that for a library call that reads a fixed number of bytes, however short the
    // text is.
    Room cipher(s_byGlobalBuf1, threadSafe, std::max(LengthOf(text), least));
    // Line breaks are accepted here because Encrypt puts them in.
    int length = ::w7cry_base64Decode(cipher.Data(), cipher.Size(), text.c_str(), true);
    if (length <= 0) return "";
    // Clear text is no longer than its cipher, so the same size will do.
    Room clear(s_byGlobalBuf2, threadSafe, cipher.Size());
    return clear.Text(decrypt(clear.Data(), clear.Size(), cipher.Data(), length));
}

std::string Digest(bool threadSafe, const Cipher& digest) {
    Room room(s_byGlobalBuf1, threadSafe, DigestSize);
    return room.Text(digest(room.Data(), room.Size()));
}

}  // namespace

// --- Two keys ---

bool CryNative::w7cry_rsaGenKey(int bits, std::string& pub, std::string& pri, const std::string& pubFilePath,
                                const std::string& priFilePath) {
    // A private key has some five numbers as long as the key, and needs 4 signs for 3 bytes.
    std::vector<char> open(static_cast<std::size_t>(bits + 1024)), secret(open.size());
    // Only 0 means success; otherwise pub and pri keep what they had. With 2048 bits each buffer
    // has 3072 characters, while five numbers of 256 bytes make 1280 bytes, or 1708 signs.
    if (::w7cry_rsaGenKey(bits, open.data(), static_cast<int>(open.size()), secret.data(),
                          static_cast<int>(secret.size()), pubFilePath.c_str(), priFilePath.c_str()) != 0)
        return false;
    pub = open.data();
    pri = secret.data();
    return true;
}

std::string CryNative::w7cry_rsaPubEncrypt(const std::string& publicKey, const std::string& payload,
                                           bool isFile, bool threadSafe) {
    // The payload goes without its length, so it has to be a text, or a file name, with no zero
    // byte inside.
    return Encrypt(LargestKey, threadSafe, [&](unsigned char* out, int size) {
        return ::w7cry_rsaPubEncrypt(out, size, publicKey.c_str(), payload.c_str(), isFile);
    });
}

std::string CryNative::w7cry_rsaPriDecrypt(const std::string& privateKey, const std::string& encrypted,
                                           bool isFile, bool threadSafe) {
    // The library reads as many bytes as the key has.
    return Decrypt(encrypted, LargestKey, threadSafe,
                   [&](unsigned char* out, int size, const unsigned char* cipher, int) {
                       return ::w7cry_rsaPriDecrypt(out, size, privateKey.c_str(), cipher, isFile);
                   });
}

// --- Base64 and digests ---

std::string CryNative::w7cry_base64Encode(const unsigned char* bytes, int len, bool acceptNewLine,
                                          bool threadSafe) {
    return Encode(bytes, len, acceptNewLine, threadSafe);
}

std::string CryNative::w7cry_md5(const unsigned char* bytes, int len, bool threadSafe) {
    return Digest(threadSafe,
                  [&](unsigned char* out, int size) { return ::w7cry_md5(bytes, len, out, size); });
}
std::string CryNative::w7cry_md5(const std::string& text, bool threadSafe) {
    // Passes the length along, so zero bytes within the text count too.
    return w7cry_md5(BytesOf(text), LengthOf(text), threadSafe);
}
std::string CryNative::w7cry_md5File(const std::string& path, bool threadSafe) {
    return Digest(threadSafe,
                  [&](unsigned char* out, int size) { return ::w7cry_md5File(path.c_str(), out, size); });
}
std::string CryNative::w7cry_sha256(const unsigned char* bytes, int len, bool threadSafe) {
    return Digest(threadSafe,
                  [&](unsigned char* out, int size) { return ::w7cry_sha256(bytes, len, out, size); });
}
std::string CryNative::w7cry_sha256(const std::string& text, bool threadSafe) {
    return w7cry_sha256(BytesOf(text), LengthOf(text), threadSafe);
}
std::string CryNative::w7cry_sha256File(const std::string& path, bool threadSafe) {
    return Digest(threadSafe,
                  [&](unsigned char* out, int size) { return ::w7cry_sha256File(path.c_str(), out, size); });
}

// --- One key ---

std::string CryNative::w7cry_desEcbEncrypt(const std::string& clearText, const std::string& key,
                                           bool threadSafe) {
    // Padding fills up the last block or adds a whole one: 13 bytes become 16, and 16 may become
    // 24, which is just what the extra block allows for.
    return Encrypt(LengthOf(clearText) + DesBlock, threadSafe, [&](unsigned char* out, int size) {
        return ::w7cry_desEcbEncrypt(out, size, clearText.c_str(), key.c_str());
    });
}
std::string CryNative::w7cry_desEcbEncryptDefault(const std::string& clearText, bool threadSafe) {
    return Encrypt(LengthOf(clearText) + DesBlock, threadSafe, [&](unsigned char* out, int size) {
        return ::w7cry_desEcbEncryptDefault(out, size, clearText.c_str());
    });
}
std::string CryNative::w7cry_desEcbDecrypt(const std::string& cipherText, const std::string& key,
                                           bool threadSafe) {
    // No minimum is needed, as the library is told the length of the cipher.
    return Decrypt(cipherText, 0, threadSafe,
                   [&](unsigned char* out, int size, const unsigned char* cipher, int length) {
                       return ::w7cry_desEcbDecrypt(out, size, cipher, length, key.c_str());
                   });
}
std::string CryNative::w7cry_desEcbDecryptDefault(const std::string& cipherText, bool threadSafe) {
    return Decrypt(cipherText, 0, threadSafe, ::w7cry_desEcbDecryptDefault);
}

}  // namespace W7
