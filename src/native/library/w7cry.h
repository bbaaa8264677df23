#pragma once

// Ciphers, as plain functions: where the publisher ships a library of his own, that one takes its place. A
// result above 0 is the number of bytes that were written, without the 0 after a text; else it has failed,
// as when `out` is too small.
extern "C" {

int w7cry_install();
int w7cry_uninstall();

// Keys are texts (PEM) or, with `isFile`, names of files that hold them. Success is 0 here; a path may be
// empty.
int w7cry_rsaGenKey(int bits, char* publicKey, int publicSize, char* privateKey, int privateSize,
                    const char* publicFile, const char* privateFile);
int w7cry_rsaPubEncrypt(unsigned char* out, int size, const char* publicKey, const char* payload,
                        bool isFile);
int w7cry_rsaPriDecrypt(unsigned char* out, int size, const char* privateKey, const unsigned char* encrypted,
                        bool isFile);

int w7cry_base64Encode(unsigned char* out, int size, const unsigned char* bytes, int length,
                       bool acceptNewLine);
int w7cry_base64Decode(unsigned char* out, int size, const char* text, bool acceptNewLine);

int w7cry_md5(const unsigned char* bytes, int length, unsigned char* out, int size);
int w7cry_sha256(const unsigned char* bytes, int length, unsigned char* out, int size);
int w7cry_md5File(const char* path, unsigned char* out, int size);
int w7cry_sha256File(const char* path, unsigned char* out, int size);

// The key counts with its first eight bytes. The default one is a setting.
int w7cry_desEcbEncrypt(unsigned char* out, int size, const char* clearText, const char* key);
int w7cry_desEcbDecrypt(unsigned char* out, int size, const unsigned char* cipher, int length,
                        const char* key);
int w7cry_desEcbEncryptDefault(unsigned char* out, int size, const char* clearText);
int w7cry_desEcbDecryptDefault(unsigned char* out, int size, const unsigned char* cipher, int length);
}
