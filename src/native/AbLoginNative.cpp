/*
 * Joins the game to a login library that speaks in plain C types. Calls outwards hand over strings
 * as C pointers and return the library's own result. Calls inwards arrive at the static functions
 * which w7ablogin_install has put into the callback memory, each with the handle of the listener;
 * Find turns it back into a pointer. Records pass through the listener in both directions, as text
 * or bytes according to the flag given at the installation, and the answers go back as numbers
 * from CoreNative.
 */
#include "native/AbLoginNative.h"

#include <array>

#include "engine/base/Log.h"
#include "native/CoreNative.h"
#include "native/ObjectStore.h"
#include "native/library/w7ab.h"

namespace W7 {

// Only the pointer is stored, so the listener must outlive the library's use of it. The flag is
// set first, as the conversions read it once the library can call back.
int AbLoginNative::w7ablogin_install(Listener& l, bool isBinaryLocalRecord) {
    _IsBinaryLocalRecord = isBinaryLocalRecord;
    // The library gets nothing but an address and a size, so the slot numbers are what tells the
    // callbacks apart: each function must stay in its slot with its signature.
    memory.Set(0, AsInitAbRecord);
    memory.Set(1, LocalRecord2AbRecord);
    memory.Set(2, AbRecord2LocalRecord);
    memory.Set(3, AfterLoginSuc);
    memory.Set(4, AfterLoginFail);
    memory.Set(5, Login3rd);
    memory.Set(6, Logout3rd);
    memory.Set(7, FetchUserInfo3rd);
    memory.Set(8, PauseGame);
    memory.Set(9, ResumeGame);
    return TheW7Ab().loginInstall(ObjectStore::Store(&l), memory.Address(), CallbackBlock::MemorySize);
}

int AbLoginNative::w7ablogin_uninstalls() { return TheW7Ab().loginUninstall(); }
int AbLoginNative::w7ablogin_setSyncUrl(const std::string& loginUrl, const std::string& gameUrl,
                                        const std::string& prefix) {
    return TheW7Ab().loginSetSyncUrl(loginUrl.c_str(), gameUrl.c_str(), prefix.c_str());
}
int AbLoginNative::w7ablogin_setNecessaryHeaders(const std::string& gameId, const std::string& channelId,
                                                 const std::string& deviceId) {
    return TheW7Ab().loginSetNecessaryHeaders(gameId.c_str(), channelId.c_str(), deviceId.c_str());
}
int AbLoginNative::w7ablogin_setVersionHeader(const std::string& version) {
    return TheW7Ab().loginSetVersionHeader(version.c_str());
}
int AbLoginNative::w7ablogin_login(EUdidType kind) { return TheW7Ab().login(static_cast<int>(kind)); }
int AbLoginNative::w7ablogin_quickLogin() { return TheW7Ab().quickLogin(); }
int AbLoginNative::w7ablogin_reLogin() { return TheW7Ab().reLogin(); }
int AbLoginNative::w7ablogin_rePull() { return TheW7Ab().rePull(); }
int AbLoginNative::w7ablogin_afterGet3rdLoginData(const std::string& data) {
    return TheW7Ab().afterGet3rdLoginData(data.c_str());
}
int AbLoginNative::w7ablogin_afterFetch3rdUserInfo(const std::string& data) {
    return TheW7Ab().afterFetch3rdUserInfo(data.c_str());
}

AbLoginNative::Bytes AbLoginNative::w7ablogin_loadByteRecord() {
    Bytes record(BUF_SIZE);
    int length = TheW7Ab().loadByteRecord(record.data(), BUF_SIZE);
    // A negative result becomes an empty record, and one beyond the buffer is cut to 8192.
    record.resize(static_cast<std::size_t>(std::clamp(length, 0, BUF_SIZE)));
    return record;
}
int AbLoginNative::w7ablogin_saveByteRecord(const Bytes& record) {
    return TheW7Ab().saveByteRecord(record.data(), static_cast<int>(record.size()));
}
std::string AbLoginNative::w7ablogin_loadStringRecord() {
    // One char more than the library is told of, and all zero, so that even a text of 8192 chars
    // ends with a null.
    std::array<char, BUF_SIZE + 1> record{};
    return TheW7Ab().loadStringRecord(record.data(), BUF_SIZE) < 1 ? "" : record.data();
}
int AbLoginNative::w7ablogin_saveStringRecord(const std::string& record) {
    // No length goes along, unlike with bytes, so the text ends at its first null.
    return TheW7Ab().saveStringRecord(record.c_str());
}

// --- What the library asks and tells ---

static AbLoginNative::Listener* Find(int handle, const char* caller) {
    std::any object = ObjectStore::Get(handle);
    if (object.has_value()) return std::any_cast<AbLoginNative::Listener*>(object);
    Log::Error(std::string("[ab] invalid handle, in ") + caller + ".");
    return nullptr;
}

int AbLoginNative::AsInitAbRecord(int handle) {
    Listener* listener = Find(handle, "AsInitAbRecord");
    return listener ? CoreNative::w7core_store(listener->AsInitAbRecord()) : 0;
}

int AbLoginNative::LocalRecord2AbRecord(int handle, const unsigned char* record, int len) {
    Listener* listener = Find(handle, "LocalRecord2AbRecord");
    if (!listener) return 0;
    // 8192 bytes still pass, 8193 don't.
    if (len < 0 || len > BUF_SIZE) {
        Log::Error("a record of " + std::to_string(len) + " bytes is too long for the account server");
        return 0;
    }
    // The text is built from both ends of the range, not up to a null, so zeros inside the record
    // stay in it.
    return CoreNative::w7core_store(_IsBinaryLocalRecord
                                        ? listener->LocalRecord2AbRecord(record, len)
                                        : listener->LocalRecord2AbRecord(std::string(record, record + len)));
}

int AbLoginNative::AbRecord2LocalRecord(int handle, const char* record, int len) {
    Listener* listener = Find(handle, "AbRecord2LocalRecord");
    if (!listener) return 0;
    // A negative length counts as 0, since as a size_t it would become a huge one.
    std::string text(record, static_cast<std::size_t>(std::max(len, 0)));
    if (!_IsBinaryLocalRecord) return CoreNative::w7core_store(listener->AbRecord2LocalRecord(text));
    Bytes local = listener->AbRecord2LocalRecord2(text);
    // Bytes may hold zeros, so their length has to go along.
    return CoreNative::w7core_store2(local.data(), static_cast<int>(local.size()));
}

void AbLoginNative::AfterLoginSuc(int handle, const char* userId, const char* token, const char* scene,
                                  int type) {
    // Each of the three texts becomes a std::string here, so none may be null.
    if (Listener* listener = Find(handle, "AfterLoginSuc"))
        listener->AfterLoginSuc(userId, token, scene, type);
}
void AbLoginNative::AfterLoginFail(int handle, const char* userId) {
    if (Listener* listener = Find(handle, "AfterLoginFail")) listener->AfterLoginFail(userId);
}
void AbLoginNative::Login3rd(int handle, int udidType) {
    if (Listener* listener = Find(handle, "Login3rd")) listener->Login3rd(udidType);
}
void AbLoginNative::Logout3rd(int handle, int udidType) {
    if (Listener* listener = Find(handle, "Logout3rd")) listener->Logout3rd(udidType);
}
void AbLoginNative::FetchUserInfo3rd(int handle, int udidType) {
    if (Listener* listener = Find(handle, "FetchUserInfo3rd")) listener->FetchUserInfo3rd(udidType);
}
void AbLoginNative::PauseGame(int handle) {
    if (Listener* listener = Find(handle, "PauseGame")) listener->PauseGame();
}
void AbLoginNative::ResumeGame(int handle) {
    if (Listener* listener = Find(handle, "ResumeGame")) listener->ResumeGame();
}

}  // namespace W7
