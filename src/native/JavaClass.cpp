/*
 * Keeps a register of device helpers by name and calls their methods by name. Answers that come
 * later travel through MessageReceiver, which queues them until its next frame.
 */
#include "native/JavaClass.h"

#include <utility>

#include "engine/base/Log.h"
#include "engine/scene/Scene.h"

// Made at the first call, so helpers that are global objects can register whatever the order in
// which files are initialised.
static std::map<std::string, const JavaClass*>& Classes() {
    static std::map<std::string, const JavaClass*> classes;
    return classes;
}

JavaClass::JavaClass(const std::string& name, std::map<std::string, Method> methods)
    : _methods(std::move(methods)) {
    // Stores the address, so a helper must stay where it is. A second one of the same name
    // replaces the first.
    Classes()[name] = this;
}

std::string JavaClass::CallStatic(const std::string& method, const Arguments& arguments) const {
    auto found = _methods.find(method);
    if (found != _methods.end()) return found->second(arguments);
    Log::Error("the device's helpers have no call " + method);
    return "";
}

const JavaClass* LoadJavaClassHelper::LoadJavaClass(const std::string& name) {
    auto found = Classes().find(name);
    return found == Classes().end() ? nullptr : found->second;
}

void MessageReceiver::Send(const std::string& objectName, const std::string& method,
                           const std::string& text) {
    Ref<SceneObject> object = Scene::Find(objectName);
    // Without such an object or receiver the message is dropped.
    if (Ref<MessageReceiver> receiver = ComponentOf<MessageReceiver>(object))
        receiver->_messages.emplace_back(method, text);
}

void MessageReceiver::OnFrame() {
    // Takes the list away first: what is sent during OnMessage waits for the next frame and
    // doesn't disturb this loop.
    for (const auto& [method, text] : std::exchange(_messages, {})) OnMessage(method, text);
}
