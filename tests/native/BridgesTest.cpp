/*
 * Calls the native bridges as the game does and checks what comes back: ciphers and hashes,
 * records exchanged with the login library, object handles, and answers to web requests. Results
 * of requests don't arrive inside the call but wait in a named queue until somebody ticks it, so
 * those tests pump the queue themselves. The object store, the library's table and the handler are
 * shared by the whole process, so the tests that use the store set its size first.
 */
#include <gtest/gtest.h>
#include <unistd.h>

#include <filesystem>
#include <thread>

#include "engine/storage/Files.h"
#include "native/AbLoginNative.h"
#include "native/CryNative.h"
#include "native/DlNative.h"
#include "native/HttpNative.h"
#include "native/ObjectStore.h"
#include "native/W7SdkHandler.h"
#include "native/library/RecvQueue.h"
#include "native/library/w7ab.h"
#include "native/library/w7core.h"
#include "support/LocalServer.h"

using W7::CryNative;
using W7::ObjectStore;

TEST(Ciphers, BringEveryTextBack) {
    // The process id keeps test runs that go on side by side out of each other's folder.
    std::string open, secret, folder = testing::TempDir() + "dirtwing-keys-" + std::to_string(getpid());
    Files::MakeFolder(folder);
    // The key pair comes back both as text and as files. Below, encryption takes the public key as
    // text and decryption takes the secret one by its path; the flag after the text tells which.
    ASSERT_TRUE(CryNative::w7cry_rsaGenKey(2048, open, secret, folder + "/open", folder + "/secret"));
    EXPECT_GT(secret.size(), 1600u);
    using std::filesystem::perms;
    perms others = perms::group_all | perms::others_all;
    EXPECT_EQ(std::filesystem::status(folder + "/secret").permissions() & others, perms::none);
    // "open" is a file by now, so nothing can be written beneath it, and the failure must come
    // back as false.
    EXPECT_FALSE(CryNative::w7cry_rsaGenKey(2048, open, secret, "", folder + "/open/secret")) << "no folder";
    // The first three texts are shorter than a DES block of 8 bytes, and the last one spans
    // several. Each goes through both values of the thread flag.
    for (const char* text : {"x", "ab", "abc", "a rider's long secret, in more than one block of eight"}) {
        for (bool threadSafe : {true, false}) {
            std::string cipher = CryNative::w7cry_rsaPubEncrypt(open, text, false, threadSafe);
            EXPECT_EQ(CryNative::w7cry_rsaPriDecrypt(folder + "/secret", cipher, true, threadSafe), text);
            cipher = CryNative::w7cry_desEcbEncrypt(text, "key", threadSafe);
            EXPECT_EQ(CryNative::w7cry_desEcbDecrypt(cipher, "key", threadSafe), text);
            EXPECT_NE(CryNative::w7cry_desEcbDecrypt(cipher, "another", threadSafe), text);
            cipher = CryNative::w7cry_desEcbEncryptDefault(text, threadSafe);
            EXPECT_EQ(CryNative::w7cry_desEcbDecryptDefault(cipher, threadSafe), text);
        }
    }
    // Eight Base64 characters hold the first 6 bytes of the cipher. They all come from the first
    // block, so the result doesn't depend on how the end is padded.
    EXPECT_EQ(
        CryNative::w7cry_desEcbEncrypt("Now is t", "\x01\x23\x45\x67\x89\xAB\xCD\xEF", true).substr(0, 8),
        "P6QOiphN")
        << "as every other single DES does it";
    // Bad keys and unreadable input give an empty string and don't throw.
    EXPECT_EQ(CryNative::w7cry_rsaPubEncrypt("no key", "x", false, true), "");
    EXPECT_EQ(CryNative::w7cry_desEcbDecrypt("no base64!", "key", true), "");
    EXPECT_EQ(CryNative::w7cry_base64Encode(reinterpret_cast<const unsigned char*>("ab"), 2, false, true),
              "YWI=");
    EXPECT_EQ(CryNative::w7cry_md5("abc", false), "900150983cd24fb0d6963f7d28e17f72");
    // Holds only if the file contains exactly the text that was handed back as the public key.
    EXPECT_EQ(CryNative::w7cry_sha256File(folder + "/open", true), CryNative::w7cry_sha256(open, true));
    EXPECT_EQ(CryNative::w7cry_md5File(folder + "/none", true), "");
    Files::DeleteFolder(folder);
}

TEST(RecordSync, GivesTheLibraryWhatItAsksFor) {
    using Record = int (*)(int, const unsigned char*, int);
    // Static, because the library's entry below is a lambda without captures and has no other way
    // to hand these out.
    static int handle = 0;
    static void** callbacks = nullptr;
    ObjectStore::Init(10);
    W7SdkHandler& game = W7SdkHandler::Instance();
    EXPECT_LT(W7::AbLoginNative::w7ablogin_install(game, true), 0) << "there is no library";
    EXPECT_EQ(W7::AbLoginNative::w7ablogin_loadStringRecord(), "");

    // From here on an install succeeds, and the handle and the block of callbacks are kept so that
    // the test can call them as the library would.
    TheW7Ab().loginInstall = [](int newHandle, void* block, int) {
        handle = newHandle;
        callbacks = static_cast<void**>(block);
        return 0;
    };
    // A callback doesn't return the answer but a number, for which w7core_fetch then copies out
    // the bytes. A negative length means that there is no answer.
    auto ask = [](std::size_t slot, int who, const std::string& record) {
        int number = reinterpret_cast<Record>(callbacks[slot])(
            who, reinterpret_cast<const unsigned char*>(record.data()), static_cast<int>(record.size()));
        std::string answer(100, '\0');
        int length = w7core_fetch(number, reinterpret_cast<unsigned char*>(answer.data()), 100);
        return length < 0 ? "refused" : answer.substr(0, static_cast<std::size_t>(length));
    };
    ASSERT_EQ(W7::AbLoginNative::w7ablogin_install(game, true), 0);
    // 8192 bytes is the longest record taken; one more is refused.
    EXPECT_EQ(ask(1, handle, std::string(8192, 'x')), R"({"aa":"cccc"})");
    EXPECT_EQ(ask(1, handle, std::string(8193, 'x')), "refused");
    EXPECT_EQ(ask(2, handle, "{}"), "\x01\x01");
    EXPECT_EQ(ask(1, 9, "x"), "refused") << "nobody listens there";
    // Without the flag the record comes back unchanged instead of being answered by the game.
    W7::AbLoginNative::w7ablogin_install(game, false);
    EXPECT_EQ(ask(1, handle, "as it is"), "as it is");
}

TEST(ObjectStore, KnowsWhomItHas) {
    int one = 0, other = 0;
    ObjectStore::Init(2);
    // Handles count from 1, which leaves 0 for null. Asking again for the same object gives the
    // same handle, and removing one doesn't renumber the other.
    EXPECT_EQ(ObjectStore::GetHandle(&one), 1);
    EXPECT_EQ(ObjectStore::GetHandle(&other), 2);
    EXPECT_EQ(ObjectStore::GetHandle(&one), 1);
    ObjectStore::Remove(1);
    EXPECT_EQ(ObjectStore::GetHandle(&other), 2);
    EXPECT_EQ(ObjectStore::GetHandle<int>(nullptr), 0);
}

TEST(HttpBridge, AnswersInTheQueueThatTheRequestNames) {
    LocalServer slow;
    // The server takes three seconds, longer than the timeout of one second set below.
    slow.Get("/", [](const auto&, auto&) { std::this_thread::sleep_for(std::chrono::seconds(3)); });
    W7SdkHandler::Instance().onStart();
    W7::HttpNative::w7http_setTimeout(1, 1);
    std::vector<int> codes;
    W7::HttpNative::w7http_httpGet(
        slow.Start() + "/",
        [&](bool, const std::string&, int code, const std::string&, int) { codes.push_back(code); }, "mine",
        0);
    // 300 rounds of 5 ms are at least 1.5 seconds, enough for the timeout to pass. The handler's
    // updates must still leave the answer in "mine".
    for (int i = 0; i < 300; ++i) {
        std::this_thread::sleep_for(std::chrono::milliseconds(5));
        W7SdkHandler::Instance().onUpdate(1);
    }
    EXPECT_TRUE(codes.empty()) << "the core ticks its own queue";
    W7::HttpNative::w7http_tickRecvQueue("mine");
    EXPECT_EQ(codes, std::vector{408}) << "it took too long";
    W7SdkHandler::Instance().onAppQuit();
}

TEST(DownloadBridge, FreesEveryPlace) {
    W7SdkHandler::Instance().onStart();
    // One place only, so a single download that isn't given back blocks the next one.
    ObjectStore::Init(1);
    std::vector<int> codes;
    auto download = [&](bool isCareless) {
        W7::DlNative::w7dl_httpDownload(
            "http://127.0.0.1:1/none", testing::TempDir() + "dirtwing-none-" + std::to_string(getpid()),
            false,
            [&codes, isCareless](const std::string&, const std::string&, int code) {
                // isCareless is captured by value, since the listener runs long after this call
                // has returned.
                codes.push_back(code);
                if (isCareless) throw std::runtime_error("the listener's own trouble");
            },
            RecvQueue::Main);
    };
    // The second round gets its place only if the first gave it back, although the listener threw.
    for (std::size_t round : {1, 2}) {
        codes.clear();
        download(true);
        EXPECT_TRUE(codes.empty());
        download(false);  // all places are taken
        EXPECT_TRUE(codes.empty());
        // Waits up to 20 seconds but stops once both have answered. The refused download also
        // reports 0 through the queue, not from within its own call.
        for (int i = 0; i < 4000 && codes.size() < 2; ++i) {
            std::this_thread::sleep_for(std::chrono::milliseconds(5));
            W7SdkHandler::Instance().onUpdate(1);
        }
        EXPECT_EQ(codes, (std::vector{0, 0})) << round;
    }
}
