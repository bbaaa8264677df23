#include "ads/GDPRManager.h"
#include "data/Localization.h"
#include "engine/ui/Button.h"

namespace {

// Adds to the text beside it that the player can take his consent back, where the settings let him.
class PrivacyNote : public Component {
public:
    void OnCreate() override {
        if (!GDPRManager::Instance().CheckIsGDPREnforcedCountry()) return;
        Ref<Label> label = Get<Label>();
        label->SetText(label->Text() + " " + Translated("Consent:CanChange"));
    }
};

// Lets the player have advertisements that suit him, also after he has refused them.
class AcceptAdsButton : public Component {
public:
    void OnCreate() override {
        Get<Button>()->Clicked.Add({this, [] { GDPRManager::Instance().CloseSpecialAD(true); }});
    }
};

}  // namespace

template struct Registered<PrivacyNote>;
template struct Registered<AcceptAdsButton>;
