#pragma once

#include <string>

class DateTime;

// Shows the game server that a request comes from the game, and when it was made.
struct RequestSignature {
    RequestSignature(const DateTime& now, const std::string& uid, const std::string& fbid,
                     const std::string& key);

    std::string Mark;    // the time in units of 10 microseconds
    std::string MarkIV;  // a digest of it with the player's ids and the key
};
