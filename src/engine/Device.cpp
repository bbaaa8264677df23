/*
 * Answers questions about the machine and hands texts and addresses to the system. The public
 * values are filled at program start from the environment, the system and build constants, and can
 * be overwritten later. UniqueId keeps a random id in two files that repair each other, and
 * AndroidId is derived from it. Network asks the system unless SetNetwork has put a function in
 * its place.
 */
#include "engine/Device.h"

#include <SDL.h>
#include <ifaddrs.h>
#include <net/if.h>
#include <unistd.h>

#include <cstdlib>
#include <fstream>
#include <random>

#include "engine/base/Digest.h"
#include "engine/base/Log.h"
#include "engine/storage/Files.h"

namespace {

constexpr std::size_t IdLength = 32;

// Cuts a piece out of the first locale variable that is long enough and starts with a small
// letter, which passes over "C" and "POSIX". From "de_DE.UTF-8", (0, 2) gives "de" and (3, 2)
// gives "DE"; a bare "de" is too short for the region, so the next variable is tried.
std::string LocalePart(std::size_t start, std::size_t length) {
    for (const char* name : {"LC_ALL", "LC_MESSAGES", "LANG"}) {
        const char* value = std::getenv(name);
        if (value && std::string(value).size() >= start + length && value[0] >= 'a' && value[0] <= 'z')
            return std::string(value).substr(start, length);
    }
    return {};
}

std::string LanguageName() {
    constexpr std::pair<const char*, const char*> names[] = {
        {"de", "German"},     {"fr", "French"},   {"es", "Spanish"}, {"it", "Italian"}, {"pt", "Portuguese"},
        {"ru", "Russian"},    {"pl", "Polish"},   {"nl", "Dutch"},   {"tr", "Turkish"}, {"el", "Greek"},
        {"vi", "Vietnamese"}, {"ja", "Japanese"}, {"ko", "Korean"},  {"zh", "Chinese"}};
    std::string code = LocalePart(0, 2);
    for (auto [short_, name] : names)
        if (code == short_) return name;
    // Also the answer for an unset locale and for languages that aren't in the table.
    return "English";
}

bool IsId(const std::string& text) {
    return text.size() == IdLength && text.find_first_not_of("0123456789abcdef") == std::string::npos;
}

std::string NewId() {
    std::random_device chance;
    std::string bytes;
    for (int i = 0; i < 8; ++i) bytes += std::to_string(chance()) + " ";
    return Sha256Hex(bytes).substr(0, IdLength);
}

std::function<Reachability()> networkSource;

}  // namespace

std::string Device::Model = "PC";
std::string Device::System = "Linux";
std::string Device::AppVersion = APP_VERSION;
std::string Device::Language = LanguageName();
std::string Device::Region = LocalePart(3, 2).empty() ? "US" : LocalePart(3, 2);
// Pages times kilobytes per page, then megabytes: 4194304 pages of 4096 bytes give 4194304 * 4 /
// 1024 = 16384.
int Device::MemoryMegabytes =
    static_cast<int>(sysconf(_SC_PHYS_PAGES) * (sysconf(_SC_PAGE_SIZE) / 1024) / 1024);
bool Device::IsPhone = false;
bool Device::IsDevelopmentBuild = IS_DEVELOPMENT_BUILD;

// In files of its own, since a player who starts over empties the preferences. Without it, what he has won
// against others is somebody else's: so there are two.
std::string Device::UniqueId() {
    const std::string path = Files::Folder() + "/installation", copy = path + ".copy";
    std::string first = Files::Read(path).value_or(""), second = Files::Read(copy).value_or("");
    // The first file wins if both hold a valid id. If one is lost or damaged, the other restores
    // it below; only when both fail is there a new id.
    std::string id = IsId(first) ? first : IsId(second) ? second : NewId();
    if (first != id) Files::Keep(path, id);
    if (second != id) Files::Keep(copy, id);
    return id;
}

std::string Device::AndroidId() { return Sha256Hex("android " + UniqueId()).substr(0, 16); }

Reachability Device::Network() {
    if (networkSource) return networkSource();
    ifaddrs* all = nullptr;
    if (getifaddrs(&all) != 0) return Reachability::None;
    bool isUp = false;
    // An interface may come without an address, hence the null test before its family is read.
    // Only IPv4 counts, and loopback doesn't, since it is up without any network.
    for (ifaddrs* each = all; each; each = each->ifa_next)
        isUp |= each->ifa_addr && each->ifa_addr->sa_family == AF_INET && (each->ifa_flags & IFF_UP) &&
                !(each->ifa_flags & IFF_LOOPBACK);
    freeifaddrs(all);
    return isUp ? Reachability::Lan : Reachability::None;
}

void Device::SetNetwork(std::function<Reachability()> network) { networkSource = std::move(network); }

void Device::OpenAddress(const std::string& address) {
    if (!address.starts_with("https://") && !address.starts_with("http://")) {
        Log::Warning("only web addresses are opened");
        return;
    }
    SDL_OpenURL(address.c_str());
}

void Device::CopyText(const std::string& text) { SDL_SetClipboardText(text.c_str()); }

std::string Device::CopiedText() {
    // SDL hands over a copy that the caller must free, so the text moves into a string first.
    char* text = SDL_GetClipboardText();
    std::string copy = text ? text : "";
    SDL_free(text);
    return copy;
}

long long Device::UsedMemory() {
    long long all = 0, resident = 0;
    // The first two numbers are total and resident size, counted in pages. If the file can't be
    // read, the result is 0.
    std::ifstream("/proc/self/statm") >> all >> resident;
    return resident * sysconf(_SC_PAGE_SIZE);
}
