#pragma once

#include <string>

namespace W7 {

// Ciphers and digests. Texts come in and go out; whatever fails gives an empty one. Only calls that are
// `threadSafe` may run at the same time: the others share their memory.
class CryNative {
public:
    // Keys are texts, or with `isFile` the names of files that hold them.
    static bool w7cry_rsaGenKey(int bits, std::string& pub, std::string& pri, const std::string& pubFilePath,
                                const std::string& priFilePath);
    static std::string w7cry_rsaPubEncrypt(const std::string& publicKey, const std::string& payload,
                                           bool isFile, bool threadSafe);
    static std::string w7cry_rsaPriDecrypt(const std::string& privateKey, const std::string& encrypted,
                                           bool isFile, bool threadSafe);

    static std::string w7cry_base64Encode(const unsigned char* bytes, int len, bool acceptNewLine,
                                          bool threadSafe);

    static std::string w7cry_md5(const unsigned char* bytes, int len, bool threadSafe);
    static std::string w7cry_md5(const std::string& text, bool threadSafe);
    static std::string w7cry_md5File(const std::string& path, bool threadSafe);
    static std::string w7cry_sha256(const unsigned char* bytes, int len, bool threadSafe);
    static std::string w7cry_sha256(const std::string& text, bool threadSafe);
    static std::string w7cry_sha256File(const std::string& path, bool threadSafe);

    static std::string w7cry_desEcbEncrypt(const std::string& clearText, const std::string& key,
                                           bool threadSafe);
    static std::string w7cry_desEcbDecrypt(const std::string& cipherText, const std::string& key,
                                           bool threadSafe);
    static std::string w7cry_desEcbEncryptDefault(const std::string& clearText, bool threadSafe);
    static std::string w7cry_desEcbDecryptDefault(const std::string& cipherText, bool threadSafe);
};

}  // namespace W7
