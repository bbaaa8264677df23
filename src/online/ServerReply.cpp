/*
 * Reads the server's JSON answers so that a bad one ends in a log entry and a false result. Whole
 * throws on a bad member, and when it is called from within apply, Read catches that.
 */
#include "online/ServerReply.h"

#include <algorithm>
#include <stdexcept>

#include "core/FromOutside.h"
#include "engine/base/Log.h"
#include "engine/base/Text.h"

bool ServerReply::Read(const std::string& body, const std::function<void(const JsonNode&)>& apply) {
    try {
        auto reply = JsonNode::Parse(body);
        if (!reply || reply->Type() != JsonNode::Kind::Object) throw std::runtime_error("it is no record");
        // Runs inside the try, so a std::exception thrown by apply also makes Read return false.
        apply(*reply);
        return true;
    } catch (const std::exception& error) {
        Log::Error(std::string("the server's answer can't be used: ") + error.what() + ": " +
                   FromOutside::Excerpt(body));
        return false;
    }
}

int ServerReply::Whole(const JsonNode& reply, const char* member) {
    if (auto number = ParseInt(reply[member].AsText()))
        return std::clamp(*number, -FromOutside::MostAmount, FromOutside::MostAmount);
    throw std::runtime_error(std::string("\"") + member + "\" is no whole number");
}
