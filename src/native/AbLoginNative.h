/*
 * Declares the game's side of the login library: static calls that go out to it, and a Listener
 * through which it asks and tells. The game implements Listener and hands it to w7ablogin_install,
 * which has to come before any callback can arrive. The private functions mirror the Listener's
 * methods in plain C types, with a handle in front in place of an object. All state is static, so
 * there is one installation for the whole program.
 */
#pragma once

#include <string>
#include <vector>

#include "native/CallbackBlock.h"

namespace W7 {

// The numbers go to the library as they are, so they must not change.
enum class EUdidType {
    UdidType_None = 0,
    UdidType_Local = 1,
    UdidType_Guest = 2,
    UdidType_Facebook = 2001,
    UdidType_GooglePlay = 2002,
};

// The way to log in at the publisher's. The game turns its own record into his and back.
class AbLoginNative {
public:
    using Bytes = std::vector<unsigned char>;

    class Listener {
    public:
        virtual ~Listener() = default;
        virtual std::string AsInitAbRecord() = 0;
        // Which form of the conversions is called depends on the flag of the installation: the
        // ones with strings for a text record, the ones with bytes for a binary one. A listener
        // has to define both, as all are pure.
        virtual std::string LocalRecord2AbRecord(const std::string& local) = 0;
        virtual std::string AbRecord2LocalRecord(const std::string& ab) = 0;
        virtual std::string LocalRecord2AbRecord(const unsigned char* local, int len) = 0;
        // Takes the same argument as the one for text, and a different result alone can't make an
        // overload, hence the 2.
        virtual Bytes AbRecord2LocalRecord2(const std::string& ab) = 0;
        virtual void AfterLoginSuc(const std::string& userId, const std::string& token,
                                   const std::string& scene, int type) = 0;
        virtual void AfterLoginFail(const std::string& userId) = 0;
        virtual void Login3rd(int udidType) = 0;
        virtual void Logout3rd(int udidType) = 0;
        virtual void FetchUserInfo3rd(int udidType) = 0;
        virtual void PauseGame() = 0;
        virtual void ResumeGame() = 0;
    };

    static int w7ablogin_install(Listener& l, bool isBinaryLocalRecord);
    static int w7ablogin_uninstalls();
    static int w7ablogin_setSyncUrl(const std::string& loginUrl, const std::string& gameUrl,
                                    const std::string& prefix);
    static int w7ablogin_setNecessaryHeaders(const std::string& gameId, const std::string& channelId,
                                             const std::string& deviceId);
    static int w7ablogin_setVersionHeader(const std::string& version);
    static int w7ablogin_login(EUdidType kind);
    static int w7ablogin_quickLogin();
    static int w7ablogin_reLogin();
    static int w7ablogin_rePull();
    static int w7ablogin_afterGet3rdLoginData(const std::string& data);
    static int w7ablogin_afterFetch3rdUserInfo(const std::string& data);
    static Bytes w7ablogin_loadByteRecord();
    static int w7ablogin_saveByteRecord(const Bytes& record);
    static std::string w7ablogin_loadStringRecord();  // "" if there is none
    static int w7ablogin_saveStringRecord(const std::string& record);

private:
    static constexpr int BUF_SIZE = 8192;  // of a record; longer ones are refused

    static int AsInitAbRecord(int handle);
    static int LocalRecord2AbRecord(int handle, const unsigned char* record, int len);
    static int AbRecord2LocalRecord(int handle, const char* record, int len);
    static void AfterLoginSuc(int handle, const char* userId, const char* token, const char* scene, int type);
    static void AfterLoginFail(int handle, const char* userId);
    static void Login3rd(int handle, int udidType);
    static void Logout3rd(int handle, int udidType);
    static void FetchUserInfo3rd(int handle, int udidType);
    static void PauseGame(int handle);
    static void ResumeGame(int handle);

    // Static, so that the address given to the library stays good until the program ends. A second
    // installation overwrites the slots and the flag.
    static inline CallbackBlock memory;
    static inline bool _IsBinaryLocalRecord = false;
};

}  // namespace W7
