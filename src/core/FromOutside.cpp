/*
 * Tests file names, amounts and moments, and cuts names and replies down to what may be shown or
 * logged. Unfit values come back as false or as an empty optional, never as an exception raised
 * here. Nothing is remembered between calls.
 */
#include "core/FromOutside.h"

#include <algorithm>

#include "engine/Device.h"
#include "engine/base/Text.h"

constexpr std::size_t LongestFileName = 128;
constexpr std::size_t LongestPlayerName = 32;
constexpr std::size_t LongestExcerpt = 200;

bool FromOutside::IsFileName(std::string_view name) {
    auto isPlain = [](char c) {
        return (c >= 'a' && c <= 'z') || (c >= 'A' && c <= 'Z') || (c >= '0' && c <= '9') || c == '.' ||
               c == '_' || c == '-';
    };
    // Slashes aren't plain and a leading dot is refused, so neither "a/b" nor ".." passes.
    return !name.empty() && name.size() <= LongestFileName && name.front() != '.' &&
           std::ranges::all_of(name, isPlain);
}

// Two such amounts add up to 2,000,000,000 at most, which still fits a 32-bit int; three may not.
bool FromOutside::IsAmount(int number) { return number >= 0 && number <= MostAmount; }

std::optional<DateTime> FromOutside::Moment(const JsonNode& seconds) {
    long long time = seconds.AsLong();
    // The start of 2020 is included, that of 2100 isn't. A time in milliseconds, such as
    // 1,700,000,000,000, lies far beyond the end and is refused.
    if (time < DateTime(2020, 1, 1).ToUnix() || time >= DateTime(2100, 1, 1).ToUnix()) return {};
    return DateTime::FromUnix(time);
}

// Signs that break the line, turn the direction of writing, or begin a tag.
static bool IsTrick(char32_t sign) {
    return sign < 0x20 || (sign >= 0x7F && sign < 0xA0) || sign == '<' || sign == '>' || sign == 0x200E ||
           sign == 0x200F || (sign >= 0x2028 && sign <= 0x202E) || (sign >= 0x2066 && sign <= 0x2069) ||
           sign == 0xFEFF || sign == 0xFFFD;
}

std::string FromOutside::PlayerName(std::string_view name) {
    // A first cut at 512 bytes keeps a huge name from being decoded whole.
    std::u32string signs = ToSigns(name.substr(0, LongestPlayerName * 16));
    std::erase_if(signs, IsTrick);
    // Counted after the tricks are gone, so they use up none of the 32 places. The result may be
    // empty.
    return Trim(FromSigns(signs.substr(0, LongestPlayerName)));
}

std::string FromOutside::Excerpt(std::string_view reply) {
    if (!Device::IsDevelopmentBuild) return ToText(static_cast<long long>(reply.size())) + " bytes";
    if (reply.size() <= LongestExcerpt) return std::string(reply);
    return std::string(reply.substr(0, LongestExcerpt)) + " ..";
}

std::string FromOutside::Failure(int status, std::string_view reply) {
    return status == 0 ? "no answer" : "status " + ToText(status) + ", " + Excerpt(reply);
}
