/*
 * Passes a text on to the engine's SHA-1 function, which gives hex.
 */
#pragma once

#include "engine/base/Digest.h"

class Sha1 {
public:
    static std::string Sha1Sum(std::string_view text) { return Sha1Hex(text); }
};
