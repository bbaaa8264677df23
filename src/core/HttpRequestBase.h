#pragma once

#include <cstdint>
#include <string>

#include "engine/base/Action.h"
#include "engine/scene/Routine.h"

struct HttpRespondBase {
    std::string data;
    std::string message;
    std::int64_t time = 0;
};

// A question to a server. Derived ones say what becomes of the reply.
class HttpRequestBase : public Linkable {
public:
    // Told after `RequestCallback`: whether it went well, the reply, and the number that was sent along.
    Action<bool, std::string, std::int64_t> callback;

    Routine Send(std::string url, int other = 0);

protected:
    virtual void RequestCallback(bool /*success*/, const std::string& /*url*/, const std::string& /*body*/,
                                 int /*other*/) {}
};
