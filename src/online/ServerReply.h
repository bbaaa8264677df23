#pragma once

#include <functional>
#include <memory>
#include <string>

#include "engine/base/JsonNode.h"
#include "engine/scene/Routine.h"

// The answer to `GameServer::Ask`, once it has come.
struct ServerReply {
    bool HasCome = false;
    int Code = 0;      // of the server; 0 if it couldn't be reached
    std::string Body;  // empty if it refused

    // A routine waits for it: `co_await ServerReply::Arrival(reply);`.
    static RoutineWait Arrival(std::shared_ptr<ServerReply> reply) {
        return Until([reply] { return reply->HasCome; });
    }

    // Hands over what a reply holds. What that throws is logged, and what it had applied before stays.
    static bool Read(const std::string& body, const std::function<void(const JsonNode&)>& apply);
    static int Whole(const JsonNode& reply, const char* member);  // throws if it is no whole number
};
