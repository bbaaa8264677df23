// The publisher's helpers, for devices on which he has none: the question for the player's consent, with what
// he has answered, and the small services of the advertisements.

#include <algorithm>
#include <array>

#include "data/RecordFile.h"
#include "engine/Device.h"
#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/resources/Resources.h"
#include "engine/scene/Scene.h"
#include "engine/scene/Standstill.h"
#include "engine/scene/Template.h"
#include "engine/storage/Files.h"
#include "engine/ui/Button.h"
#include "native/JavaClass.h"

namespace {

// --- Consent ---

// Apart from everything that a player can reset.
std::string AnswersFile() { return Files::Folder() + "/consent.json"; }

// Reads the file anew at each call, so an answer that Keep has just written shows in the next one.
// A file that can't be read gives an empty node instead of an exception.
JsonNode Answers() {
    try {
        return RecordFile::Read(AnswersFile());
    } catch (const std::exception& error) {
        Log::Error(error.what());
        return {};  // he is asked again
    }
}

// Reads all the answers, changes one and writes them all back, so that the others stay as they
// were.
void Keep(const char* name, bool answer) {
    JsonNode answers = Answers();
    answers.Set(name, answer);
    RecordFile::Write(AnswersFile(), answers);
}

// A refusal isn't kept, so the next showGDPRDialog opens the dialog again. Agreeing fills in
// "personalisedAds" only where there is no answer yet: whoever has set it to false before and then
// accepts keeps his false.
void Answer(const std::string& receiver, bool isAgreed) {
    if (isAgreed) {
        Keep("agreed", true);
        if (!Answers().Has("personalisedAds")) Keep("personalisedAds", true);
    }
    // Sent for a refusal too, as the receiver learns the outcome from this message and not from a
    // returned value.
    MessageReceiver::Send(receiver, "onGDPRAgree", ToText(isAgreed));
}

// Returns an empty text at once. The player's choice follows later as "onGDPRAgree", when one of
// the two buttons is clicked.
std::string ShowConsentDialog(const JavaClass::Arguments& arguments) {
    std::string receiver = arguments.at(0);
    // Who has agreed before sees no dialog, but the receiver still gets its message. Going through
    // Answer also fills in "personalisedAds" if it isn't there.
    if (Answers()["agreed"].AsBool()) {
        Answer(receiver, true);
        return "";
    }
    Ref<SceneObject> dialog = Resources::Load<Template>("scenes/Consent")->Create();
    auto bind = [&](const char* name, bool answer) {
        Ref<Button> button = dialog->Find(name)->Get<Button>();
        // The click comes long after this function has returned, so the inner lambda copies the
        // dialog, the receiver's name and the answer. References would point to locals that are
        // gone by then.
        button->Clicked.Add({button.Get(), [=] {
                                 dialog->Destroy();
                                 Answer(receiver, answer);
                             }});
    };
    bind("Panel/Accept", true);
    bind("Panel/Refuse", false);
    return "";
}

// Where the law asks for consent: the European Economic Area, Switzerland and the United Kingdom.
std::string IsEnforcedCountry(const JavaClass::Arguments&) {
    static constexpr auto countries = std::to_array<std::string_view>(
        {"AT", "BE", "BG", "CH", "CY", "CZ", "DE", "DK", "EE", "ES", "FI", "FR", "GB", "GR", "HR", "HU",
         "IE", "IS", "IT", "LI", "LT", "LU", "LV", "MT", "NL", "NO", "PL", "PT", "RO", "SE", "SI", "SK"});
    // Compares the whole text, case included: "DE" is found, "de" isn't.
    return ToText(std::ranges::find(countries, std::string_view(Device::Region)) != countries.end());
}

// The class and its methods are found by these texts, so their spelling has to match the caller's.
// Answers go back as text, also where they mean yes or no.
const JavaClass consent("com.nodra.policy.gdpr.GDPRController",
                        {{"showGDPRDialog", ShowConsentDialog},
                         {"checkIsGDPREnforcedCountry", IsEnforcedCountry},
                         {"checkIfGDPRAgreedPolicyUpdates",
                          [](const auto&) { return ToText(Answers()["agreed"].AsBool()); }},
                         {"setDebug", [](const auto&) { return ""; }},
                         {"checkIfGDPRAgreedAdStayInformed",
                          [](const auto&) { return ToText(Answers()["personalisedAds"].AsBool()); }},
                         {"setGDPRAgreedAdStayInformed", [](const auto& arguments) {
                              // Just the exact text "true" counts as yes; whatever else comes is
                              // kept as false.
                              Keep("personalisedAds", arguments.at(0) == "true");
                              return "";
                          }}});

// --- The device ---

const JavaClass nativeUtil("com.nodra.base.util.NodraNativeUtil",
                           {{"init", [](const auto&) { return ""; }},
                            {"getAndroidId", [](const auto&) { return Device::AndroidId(); }}});

// --- Advertisements ---

std::string Report(const JavaClass::Arguments& arguments) {
    constexpr std::size_t MostBytes = 1'000'000;
    // One line for each report, with the two arguments parted by a space: "login" and "ok" become
    // "login ok". With fewer than two, at() throws and nothing is written.
    Files::AppendLine(Files::Folder() + "/reports.log", arguments.at(0) + ' ' + arguments.at(1), MostBytes);
    return "";
}

// Tells an object when there is a network again.
class NetworkWatch : public Component {
public:
    void OnStart() override {
        Standstill::Spare(*this);
        StartRoutine(Watch());
    }

private:
    // Looks at the network every two seconds and speaks up only when it has come back. It starts
    // as if there had been one, so a network that is there from the beginning isn't reported. With
    // none, none, Lan in three looks, the third sends "wifi". A change from mobile to wifi sends
    // nothing, nor does a gap that falls between two looks.
    Routine Watch() {
        bool wasThere = true;
        while (true) {
            Reachability network = Device::Network();
            bool isThere = network != Reachability::None;
            if (isThere && !std::exchange(wasThere, isThere))
                MessageReceiver::Send(Object().Name(), "onNetWorkAviable",
                                      network == Reachability::Lan ? "wifi" : "mobile");
            // Needed for the loss of the network: while there is none, the && above stops before
            // its exchange, and `wasThere` would stay true.
            wasThere = isThere;
            co_await RealSeconds(2);
        }
    }
};

std::string RegisterNetworkReceiver(const JavaClass::Arguments& arguments) {
    // Registering the same object twice leaves it with one watch, and so with one message for each
    // return. An unknown name does nothing.
    if (Ref<SceneObject> receiver = Scene::Find(arguments.at(0))) receiver->GetOrAdd<NetworkWatch>();
    return "";
}

const JavaClass adUtils("com.nodra.ad.AdUtils",
                        {{"registeredNetWorkChangeReceiver", RegisterNetworkReceiver}});
const JavaClass bridge("com.nodra.NativeBridge", {{"setAdmobConsentStatus", [](const auto& arguments) {
                                                       // Has a name of its own among the kept answers, so
                                                       // it changes neither "agreed" nor "personalisedAds".
                                                       Keep("adNetworks", arguments.at(0) == "true");
                                                       return "";
                                                   }}});
const JavaClass reports("com.nodra.report.NodraReportUtils", {{"reportData", Report}});
// The test mode stays off: "isOpenAdTest" answers "false" whatever "setOpenAdTestManual" was told.
const JavaClass system("com.nodra.base.util.SystemProperty",
                       {{"setOpenAdTestManual", [](const auto&) { return ""; }},
                        {"isOpenAdTest", [](const auto&) { return "false"; }},
                        {"getTestDevice", [](const auto&) { return ""; }}});

}  // namespace
