/*
 * Hands calls on to the C library of the core and brings its reports back to the game. The library
 * knows the listener only as a number from ObjectStore, which comes back with a report and leads
 * to the listener again. Start with w7core_init, as it sets up that store before anything is put
 * into it.
 */
#include "native/CoreNative.h"

#include <array>

#include "engine/base/Log.h"
#include "native/ObjectStore.h"
#include "native/library/w7core.h"

namespace W7 {

int CoreNative::w7core_init(const std::string& gameName, Listener& l, int maxStoreCount) {
    ObjectStore::Init(maxStoreCount);
    // Kept as a bare pointer, exactly the type that OnReportRecord casts back to, so the listener
    // must outlive the reports.
    int handle = ObjectStore::Store(&l);
    memory.Set(0, OnReportRecord);
    return ::w7core_init(gameName.c_str(), handle, memory.Address(), CallbackBlock::MemorySize);
}

int CoreNative::w7core_destroy() { return ::w7core_destroy(); }
int CoreNative::w7core_pause() { return ::w7core_pause(); }
int CoreNative::w7core_resume() { return ::w7core_resume(); }
int CoreNative::w7core_tick(unsigned long long milliseconds) { return ::w7core_tick(milliseconds); }

std::string CoreNative::w7core_getMainRecvQueue() {
    // Zeroed beforehand, so a name of up to 99 characters is sure to end in a zero.
    std::array<char, 100> name{};
    ::w7core_getMainRecvQueue(name.data(), static_cast<int>(name.size()));
    return name.data();
}

int CoreNative::w7core_createRecvQueue(const std::string& name) {
    return ::w7core_createRecvQueue(name.c_str());
}
int CoreNative::w7core_tickRecvQueue(const std::string& name) { return ::w7core_tickRecvQueue(name.c_str()); }
int CoreNative::w7core_destroyRecvQueue(const std::string& name) {
    return ::w7core_destroyRecvQueue(name.c_str());
}

int CoreNative::w7core_store(const std::string& text) { return ::w7core_store(text.c_str()); }
int CoreNative::w7core_store2(const unsigned char* bytes, int length) {
    return ::w7core_store2(bytes, length);
}

void CoreNative::OnReportRecord(int handle, const char* table, const char* data) {
    std::any object = ObjectStore::Get(handle);
    if (!object.has_value()) return Log::Error("[core] invalid handle, in OnReportRecord.");
    std::any_cast<Listener*>(object)->OnReportRecord(table, data);
}

}  // namespace W7
