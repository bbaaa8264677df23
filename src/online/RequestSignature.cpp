/*
 * Derives a mark from the time, and a SHA-1 digest that ties the mark to the player's ids and the
 * key.
 */
#include "online/RequestSignature.h"

#include "engine/base/DateTime.h"
#include "engine/base/Digest.h"
#include "engine/base/Text.h"

RequestSignature::RequestSignature(const DateTime& now, const std::string& uid, const std::string& fbid,
                                   const std::string& key) {
    constexpr std::int64_t ticksPerUnit = 100;
    TimeSpan since = now - DateTime(1970, 1, 1, 8);  // the server's clock counts from its own midnight
    // Adding half a unit rounds to the nearest one: 149 ticks give 1, 150 give 2.
    Mark = ToText(static_cast<long long>((since.Ticks + ticksPerUnit / 2) / ticksPerUnit));
    // The digest depends on the order of the parts.
    MarkIV = Sha1Hex(Mark + uid + fbid + key);
}
