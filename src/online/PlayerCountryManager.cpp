/*
 * Asks the game server for the player's country while none is stored. A failed request, unreadable
 * JSON or anything but two letters stores nothing, so a later Init asks again.
 */
#include "online/PlayerCountryManager.h"

#include <algorithm>

#include "core/StartupState.h"
#include "data/PlayerState.h"
#include "engine/base/JsonNode.h"
#include "online/GameServer.h"

void PlayerCountryManager::Init() {
    if (PlayerState::Country.empty()) StartupState::MB->StartRoutine(Check());
}

Routine PlayerCountryManager::Check() {
    WebRequest request = WebRequest::Get(GameServer::Address("country"));
    co_await request.Finished();
    auto reply = request.Error().empty() ? JsonNode::Parse(request.Text()) : std::nullopt;
    if (!reply) co_return;
    const std::string& code = (*reply)["country"].AsText();
    // std::isalpha is undefined for negative values, hence the unsigned char.
    auto isLetter = [](unsigned char sign) { return std::isalpha(sign) != 0; };
    if (code.size() == 2 && std::ranges::all_of(code, isLetter)) PlayerState::Country = code;
}
