/*
 * Shares by copying title and text to the clipboard, on separate lines, and asking the player to
 * paste them.
 */
#include "native/NativeSharingHandler.h"

#include "data/Localization.h"
#include "engine/Device.h"
#include "native/AndroidToast.h"

void qvt::native::NativeSharingHandler::Share(const std::string& title, const std::string& text) const {
    Device::CopyText(title.empty() ? text : title + "\n" + text);
    AndroidToast::Show(Translated("Copied. Paste it wherever your friends are"));
}
