#pragma once

#include <string>

#include "core/SingletonInstance.h"

namespace qvt::native {

// Hands a text to whatever the player posts with: here it waits in the clipboard, and he is told so.
class NativeSharingHandler : public SingletonInstance<NativeSharingHandler> {
public:
    void Share(const std::string& text) const { Share("", text); }
    void Share(const std::string& title, const std::string& text) const;
};

}  // namespace qvt::native
