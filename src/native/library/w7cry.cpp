/*
 * Wraps OpenSSL for RSA, DES and base64, and the engine's digests, as functions that fill a
 * caller's buffer. Results are first built in a string and then go through Give, which alone
 * decides whether they fit and what number goes back. RSA in both directions shares Transform, DES
 * shares Des. Nothing is kept between calls but the default DES key, which is loaded when first
 * needed.
 */
#include "native/library/w7cry.h"

#include <openssl/bio.h>
#include <openssl/evp.h>
#include <openssl/pem.h>
#include <openssl/rsa.h>

#include <algorithm>
#include <cstring>
#include <fstream>
#include <memory>
#include <sstream>
#include <string>

#include "core/persistance/Settings.h"
#include "engine/base/Digest.h"
#include "engine/storage/Files.h"

namespace {

constexpr int Failed = -1;

// Makes a deleter type out of one of OpenSSL's free functions, so that the pointers below clean up
// on each early return.
template <class T, void (*Free)(T*)>
struct Freed {
    void operator()(T* thing) const { Free(thing); }
};
using Key = std::unique_ptr<EVP_PKEY, Freed<EVP_PKEY, EVP_PKEY_free>>;
using KeyWork = std::unique_ptr<EVP_PKEY_CTX, Freed<EVP_PKEY_CTX, EVP_PKEY_CTX_free>>;
using CipherWork = std::unique_ptr<EVP_CIPHER_CTX, Freed<EVP_CIPHER_CTX, EVP_CIPHER_CTX_free>>;
using Memory = std::unique_ptr<BIO, Freed<BIO, BIO_free_all>>;

// Copies all or nothing. Five bytes fill an `out` of 5 without a 0 after them, get the 0 in an
// `out` of 6, and fail in one of 4, which stays untouched. An empty result counts as failed too,
// so decrypting to an empty text gives -1.
int Give(const std::string& bytes, void* out, int size) {
    if (bytes.empty() || static_cast<int>(bytes.size()) > size) return Failed;
    std::memcpy(out, bytes.data(), bytes.size());
    if (static_cast<int>(bytes.size()) < size) static_cast<char*>(out)[bytes.size()] = 0;
    return static_cast<int>(bytes.size());
}

// A file that can't be opened reads as empty, without an error.
std::string ReadFile(const char* path) {
    std::ifstream file(path, std::ios::binary);
    return (std::ostringstream() << file.rdbuf()).str();
}

// --- Two keys ---

Key ReadKey(const char* text, bool isFile, bool isPublic) {
    std::string pem = isFile ? ReadFile(text) : text;
    // The BIO reads from `pem` in place and doesn't copy it, so the string has to outlive it. Text
    // that holds no such key gives an empty Key, which Transform turns into a failure.
    Memory memory(BIO_new_mem_buf(pem.data(), static_cast<int>(pem.size())));
    return Key(isPublic ? PEM_read_bio_PUBKEY(memory.get(), nullptr, nullptr, nullptr)
                        : PEM_read_bio_PrivateKey(memory.get(), nullptr, nullptr, nullptr));
}

std::string Print(EVP_PKEY* key, bool isPublic) {
    Memory memory(BIO_new(BIO_s_mem()));
    if (isPublic) {
        PEM_write_bio_PUBKEY(memory.get(), key);
    } else {
        PEM_write_bio_PrivateKey(memory.get(), key, nullptr, nullptr, 0, nullptr, nullptr);
    }
    char* text = nullptr;
    long length = BIO_get_mem_data(memory.get(), &text);
    // Copied here because `text` points into the BIO's own memory, which goes when this function
    // returns.
    return std::string(text, static_cast<std::size_t>(length));
}

using Step = int (*)(EVP_PKEY_CTX*, unsigned char*, std::size_t*, const unsigned char*, std::size_t);

// Asks OpenSSL twice: first without a target, for the most bytes the result can take, then for the
// result itself. `begin` has to come before the padding is set, since it decides what the context
// is for.
int Transform(const Key& key, int (*begin)(EVP_PKEY_CTX*), Step step, const unsigned char* bytes,
              std::size_t length, unsigned char* out, int size) {
    if (!key) return Failed;
    KeyWork work(EVP_PKEY_CTX_new(key.get(), nullptr));
    std::size_t written = 0;
    if (!work || begin(work.get()) <= 0 ||
        EVP_PKEY_CTX_set_rsa_padding(work.get(), RSA_PKCS1_OAEP_PADDING) <= 0 ||
        step(work.get(), nullptr, &written, bytes, length) <= 0)
        return Failed;
    std::string result(written, '\0');
    if (step(work.get(), reinterpret_cast<unsigned char*>(result.data()), &written, bytes, length) <= 0)
        return Failed;
    // The first length was an upper bound. Decrypting five bytes with a 2048-bit key reserves 256
    // and ends with 5.
    result.resize(written);
    return Give(result, out, size);
}

// --- One key ---

// Three rounds with one and the same key are as good as one.
int Des(const unsigned char* bytes, int length, const std::string& key, bool encrypts, unsigned char* out,
        int size) {
    constexpr std::size_t KeyLength = 8;
    // A longer key is cut to eight bytes, a shorter one is filled up with zero bytes: "abc"
    // becomes these three and five zeros.
    std::string once = key.substr(0, KeyLength);
    once.resize(KeyLength);
    std::string keys = once + once + once;
    // Padding adds one to eight bytes, so one more block is enough: 5 bytes become 8, and 8 become
    // 16.
    std::string result(static_cast<std::size_t>(length) + KeyLength, '\0');
    auto* target = reinterpret_cast<unsigned char*>(result.data());
    int written = 0, rest = 0;
    CipherWork work(EVP_CIPHER_CTX_new());
    if (length < 0 ||
        !EVP_CipherInit_ex(work.get(), EVP_des_ede3_ecb(), nullptr,
                           reinterpret_cast<const unsigned char*>(keys.data()), nullptr, encrypts) ||
        !EVP_CipherUpdate(work.get(), target, &written, bytes, length) ||
        !EVP_CipherFinal_ex(work.get(), target + written, &rest))
        return Failed;
    // Update leaves the last block to Final, which pads it or, when decrypting, checks the padding
    // and takes it off. Only both counts together give the length.
    result.resize(static_cast<std::size_t>(written + rest));
    return Give(result, out, size);
}

// Loaded at the first use and then kept, so a later change of the setting has no effect until the
// program starts again.
const std::string& DefaultKey() {
    static const std::string key = [] {
        struct {
            std::string DesKey;
            void Describe(Fields& fields) { fields("DesKey", DesKey); }
        } settings;
        qvt::core::persistance::LoadSettings("Crypto", settings);
        return settings.DesKey;
    }();
    return key;
}

const unsigned char* Bytes(const char* text) { return reinterpret_cast<const unsigned char*>(text); }
int Length(const char* text) { return static_cast<int>(std::strlen(text)); }
// A negative length counts as zero instead of becoming a huge size.
std::string_view View(const unsigned char* bytes, int length) {
    return {reinterpret_cast<const char*>(bytes), static_cast<std::size_t>(std::max(length, 0))};
}

}  // namespace

int w7cry_install() { return 0; }
int w7cry_uninstall() { return 0; }

int w7cry_rsaGenKey(int bits, char* publicKey, int publicSize, char* privateKey, int privateSize,
                    const char* publicFile, const char* privateFile) {
    Key key(EVP_RSA_gen(static_cast<unsigned>(bits)));
    if (!key) return Failed;
    std::string open = Print(key.get(), true), secret = Print(key.get(), false);
    // Both texts have to fit before a file is written. If only the second doesn't, the first
    // buffer has been filled already.
    if (Give(open, publicKey, publicSize) <= 0 || Give(secret, privateKey, privateSize) <= 0) return Failed;
    // An empty path skips its file. The private key's file comes second and isn't tried if the
    // public one has failed.
    bool isWritten = (!*publicFile || Files::Write(publicFile, open)) &&
                     (!*privateFile || Files::Write(privateFile, secret));  // which nobody else can read
    return isWritten ? 0 : Failed;
}

// OAEP takes 42 bytes of the key's size, so a 2048-bit key encrypts at most 256 - 42 = 214 bytes;
// a longer payload fails.
int w7cry_rsaPubEncrypt(unsigned char* out, int size, const char* publicKey, const char* payload,
                        bool isFile) {
    return Transform(ReadKey(publicKey, isFile, true), EVP_PKEY_encrypt_init, EVP_PKEY_encrypt,
                     Bytes(payload), std::strlen(payload), out, size);
}

int w7cry_rsaPriDecrypt(unsigned char* out, int size, const char* privateKey, const unsigned char* encrypted,
                        bool isFile) {
    Key key = ReadKey(privateKey, isFile, false);
    // The caller gives no length: an RSA cipher text is as long as the key, so `encrypted` must
    // hold that many bytes, 256 for 2048 bits. Without a key, Transform fails before it reads any.
    std::size_t length = key ? static_cast<std::size_t>(EVP_PKEY_get_size(key.get())) : 0;
    return Transform(key, EVP_PKEY_decrypt_init, EVP_PKEY_decrypt, encrypted, length, out, size);
}

int w7cry_base64Encode(unsigned char* out, int size, const unsigned char* bytes, int length,
                       bool acceptNewLine) {
    constexpr std::size_t LineLength = 64;
    // Four signs for each three bytes begun, and one more for the 0 that EVP_EncodeBlock appends:
    // 4 bytes need 6 / 3 * 4 + 1 = 9. The resize then drops that 0.
    std::string text((static_cast<std::size_t>(std::max(length, 0)) + 2) / 3 * 4 + 1, '\0');
    text.resize(static_cast<std::size_t>(
        EVP_EncodeBlock(reinterpret_cast<unsigned char*>(text.data()), bytes, length)));
    // The step is 65 because each inserted break moves the rest along. 130 signs get breaks at 64
    // and 129, which makes lines of 64, 64 and 2. Nothing follows the last line.
    if (acceptNewLine)
        for (std::size_t end = LineLength; end < text.size(); end += LineLength + 1)
            text.insert(end, 1, '\n');
    return Give(text, out, size);
}

int w7cry_base64Decode(unsigned char* out, int size, const char* text, bool acceptNewLine) {
    std::string signs = text;
    if (acceptNewLine) std::erase_if(signs, [](char sign) { return sign == '\n' || sign == '\r'; });
    // EVP_DecodeBlock counts three bytes for each four signs, even where "=" stands for none.
    // "TQ==" gives 3, and taking off the padding of 2 leaves the one real byte.
    std::size_t padding = signs.ends_with("==") ? 2 : signs.ends_with("=") ? 1 : 0;
    // EVP_DecodeBlock would itself skip blanks at either end, and the sizes reckoned here would no
    // longer match. So breaks that weren't accepted above make it fail.
    if (signs.empty() || signs.size() % 4 != 0 || signs.find_first_of("\n\r ") != std::string::npos)
        return Failed;
    std::string bytes(signs.size() / 4 * 3, '\0');
    int written = EVP_DecodeBlock(reinterpret_cast<unsigned char*>(bytes.data()), Bytes(signs.data()),
                                  static_cast<int>(signs.size()));
    if (written < 0) return Failed;
    bytes.resize(static_cast<std::size_t>(written) - padding);
    return Give(bytes, out, size);
}

int w7cry_md5(const unsigned char* bytes, int length, unsigned char* out, int size) {
    return Give(Md5Hex(View(bytes, length)), out, size);
}
int w7cry_sha256(const unsigned char* bytes, int length, unsigned char* out, int size) {
    return Give(Sha256Hex(View(bytes, length)), out, size);
}
int w7cry_md5File(const char* path, unsigned char* out, int size) {
    // Opened first, because ReadFile gives the same empty text for a missing file as for an empty
    // one, and that has a digest too.
    return std::ifstream(path) ? Give(Md5Hex(ReadFile(path)), out, size) : Failed;
}
int w7cry_sha256File(const char* path, unsigned char* out, int size) {
    return std::ifstream(path) ? Give(Sha256Hex(ReadFile(path)), out, size) : Failed;
}

int w7cry_desEcbEncrypt(unsigned char* out, int size, const char* clearText, const char* key) {
    return Des(Bytes(clearText), Length(clearText), key, true, out, size);
}
// Cipher text may contain zero bytes, so its length is given, while the clear text for encrypting
// ends at its first 0.
int w7cry_desEcbDecrypt(unsigned char* out, int size, const unsigned char* cipher, int length,
                        const char* key) {
    return Des(cipher, length, key, false, out, size);
}
int w7cry_desEcbEncryptDefault(unsigned char* out, int size, const char* clearText) {
    return w7cry_desEcbEncrypt(out, size, clearText, DefaultKey().c_str());
}
int w7cry_desEcbDecryptDefault(unsigned char* out, int size, const unsigned char* cipher, int length) {
    return w7cry_desEcbDecrypt(out, size, cipher, length, DefaultKey().c_str());
}
