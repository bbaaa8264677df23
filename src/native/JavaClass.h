#pragma once

#include <functional>
#include <map>
#include <string>
#include <vector>

#include "engine/scene/Component.h"

// One of the publisher's helpers on the device, reached by the names of its class and its static calls. Flags
// travel as "true" and "false".
class JavaClass {
public:
    using Arguments = std::vector<std::string>;
    using Method = std::function<std::string(const Arguments&)>;

    JavaClass(const std::string& name, std::map<std::string, Method> methods);  // known from now on

    std::string CallStatic(const std::string& method, const Arguments& arguments = {}) const;
    bool IsTrue(const std::string& method) const { return CallStatic(method) == "true"; }

private:
    std::map<std::string, Method> _methods;
};

class LoadJavaClassHelper {
public:
    // None if the device hasn't got it; the caller then does without.
    static const JavaClass* LoadJavaClass(const std::string& name);
};

// Hears what a helper has to say later: it names the scene object, and its words come in the object's next
// frame.
class MessageReceiver : public Component {
public:
    static void Send(const std::string& objectName, const std::string& method, const std::string& text);

    virtual void OnMessage(const std::string& method, const std::string& text) = 0;
    void OnFrame() override;

private:
    std::vector<std::pair<std::string, std::string>> _messages;
};
