/*
 * Shows the progress of the star offer and counts down its time. Actualize is the one place that
 * decides whether the button is visible; it runs on enabling, on a click and when the countdown
 * ends. The countdown rewrites the time once a second, while the star count changes only in
 * Actualize.
 */
#include "core/StartupState.h"
#include "core/Utils.h"
#include "core/extensions/DateTimeExtensions.h"
#include "core/extensions/EngineUiExtensions.h"
#include "engine/base/Text.h"
#include "engine/scene/Fields.h"
#include "engine/ui/Button.h"
#include "rewards/gifts/BikeForStarsOfferManager.h"

using namespace EngineUiExtensions;
using Offer = BikeForStarsOfferManager;

// How many stars the offer still takes, and how long it lasts. Hidden while there is none.
// No template has it yet.
class StarButtonBehaviour : public Component {
public:
    void Actualize() {
        // The old countdown goes first, so repeated calls don't leave several running.
        _countdown.Stop();
        Offer::Refresh();
        // Read after Refresh, so that the choice rests on the refreshed offer.
        bool isOn = Offer::OfferAvailable() && !Offer::OfferCompleted();
        SetVisibility(isOn);
        TrySetText(starText,
                   ToText(Offer::StarsCollectedSinceOfferStart()) + "/" + ToText(Offer::STARS_TO_COLLECT));
        if (isOn) _countdown = StartRoutine(CountDown());
    }
    void SetVisibility(bool value) {
        // Hides by switching off the button and the graphics, not the object, so OnFrame can still
        // react to the two flags.
        button->SetEnabled(value);
        Utils::ShowChildrenGraphics(Object(), value);
    }

    // For developers, who set the first two by hand.
    void Describe(Fields& fields) override {
        fields("reset", reset);
        fields("init", init);
    }
    void OnCreate() override {
        button = Get<Button>();
        timeText = Object().Find("TimeText")->Get<Label>();
        starText = Object().Find("StarText")->Get<Label>();
        button->Clicked.Add(Action<>(this, &StarButtonBehaviour::Actualize));
    }
    void OnEnable() override {
        // Before startup is done nothing is shown or started here; Actualize must then be called
        // later.
        if (StartupState::Initialized) Actualize();
    }
    void OnDisable() override { _countdown.Stop(); }
    void OnFrame() override {
        // The exchange clears the flag, so one tick acts once. With both set, the reset comes
        // before the new start.
        if (std::exchange(reset, false)) Offer::Reset();
        if (std::exchange(init, false)) Offer::StartOffer();
    }

private:
    Routine CountDown() {
        using qvt::core::extensions::DateTimeExtensions::ToShortTimeString;
        while (Offer::OfferAvailable()) {
            TrySetText(timeText, ToShortTimeString(Offer::TimeTillOfferEnd()));
            co_await Seconds(1);
        }
        // The offer has run out, so this call hides the button and starts no new countdown.
        Actualize();
    }

    Ref<Button> button;
    Ref<Label> timeText;
    Ref<Label> starText;
    bool reset = false;
    bool init = false;
    RoutineHandle _countdown;
};

template struct Registered<StarButtonBehaviour>;
