#pragma once

#include <string>

class JavaClass;

// The way to the publisher's helper for facts about the device.
class NodraNativeUtil {
public:
    static NodraNativeUtil& Instance();
    void Init();
    std::string getAndroidId() const;  // "" without the helper

private:
    const JavaClass* _base = nullptr;
};
