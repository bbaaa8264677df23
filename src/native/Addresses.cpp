/*
 * Reads the game's outside addresses from its settings on the first Get and keeps them until the
 * program ends, so later changes to the settings aren't seen. Open takes one of them and shows a
 * toast if it is empty.
 */
#include "native/Addresses.h"

#include "core/persistance/Settings.h"
#include "data/Localization.h"
#include "engine/Device.h"
#include "native/AndroidToast.h"

void Addresses::Describe(Fields& fields) {
    fields("Site", Site);
    fields("Store", Store);
    fields("Social", Social);
    fields("AdChoices", AdChoices);
    fields("Privacy", Privacy);
    fields("Terms", Terms);
    fields("DeleteData", DeleteData);
}

const Addresses& Addresses::Get() {
    static const Addresses addresses = [] {
        Addresses read;
        qvt::core::persistance::LoadSettings("Addresses", read);
        return read;
    }();
    return addresses;
}

void Addresses::Open(const std::string& address) {
    if (!address.empty()) return Device::OpenAddress(address);
    AndroidToast::Show(Translated("Alert:NoAddress"));
}
