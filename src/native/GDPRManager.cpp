/*
 * Asks the player for consent, remembers it on disk and tells the rest of the game. GDPRManager
 * listens to a signal that NodraGDPRUtils raises, either from a button of the dialog or, if
 * consent was kept earlier, from its next frame. Both ways end in onGDPRAgree, so the manager need
 * not know which it was. Only then does the manager count as initialised, or the game quits.
 */
#include "native/GDPRManager.h"

#include <algorithm>
#include <array>

#include "data/RecordFile.h"
#include "engine/Device.h"
#include "engine/Engine.h"
#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/resources/Resources.h"
#include "engine/scene/Scene.h"
#include "engine/scene/Template.h"
#include "engine/storage/Files.h"
#include "engine/ui/Button.h"
#include "native/SDKManager.h"

// --- The module ---

bool GDPRManager::Init() {
    NodraGDPRUtils::Initialize();
    // Subscribed before the question is shown, so that no answer can be missed. Initialize has to
    // come first, since showGDPRDialog is called on the Instance it sets.
    NodraGDPRUtils::onGDPRAgreeEvent.AddOnce({this, &GDPRManager::HandleOnGDPRAgreeEvent});
    NodraGDPRUtils::Instance->showGDPRDialog("NodraGDPRUtils");
    // Says only that the question is under way; IsInited stays false until the player agrees.
    return true;
}

void GDPRManager::Finish() {
    NodraGDPRUtils::onGDPRAgreeEvent.Remove({this, &GDPRManager::HandleOnGDPRAgreeEvent});
}

void GDPRManager::HandleOnGDPRAgreeEvent(bool isAgree) {
    SDKManager::Instance().AgreedToConsent = isAgree;
    agreeStatus = isAgree;
    if (!isAgree) Engine::Quit();
}

bool GDPRManager::CheckIsGDPREnforcedCountry() const {
    return NodraGDPRUtils::Instance && NodraGDPRUtils::Instance->checkIsGDPREnforcedCountry();
}

void GDPRManager::SetGDPRAgreedAdStayInformed(bool isAgreed) {
    if (NodraGDPRUtils::Instance) NodraGDPRUtils::Instance->setGDPRAgreedAdStayInformed(isAgreed);
}

bool GDPRManager::CheckIfGDPRAgreedAdStayInformed() const {
    return NodraGDPRUtils::Instance && NodraGDPRUtils::Instance->checkIfGDPRAgreedAdStayInformed();
}

// Changes both the running SDKManager and the kept answer, so that they don't drift apart.
void GDPRManager::CloseSpecialAD(bool isAgreed) {
    SDKManager::Instance().AgreedToPersonalisedAds = isAgreed;
    SetGDPRAgreedAdStayInformed(isAgreed);
}

// --- The question ---

static const Registered<NodraGDPRUtils> registered("NodraGDPRUtils");
Ref<NodraGDPRUtils> NodraGDPRUtils::Instance;
Signal<bool> NodraGDPRUtils::onGDPRAgreeEvent;

static std::string AnswersFile() { return Files::Folder() + "/consent.json"; }

static JsonNode Answers() {
    try {
        return RecordFile::Read(AnswersFile());
    } catch (const std::exception& error) {
        Log::Error(error.what());
        return {};  // he is asked again
    }
}

// Reads all the answers and writes them back with one changed, so the other one survives.
static void Keep(const char* name, bool answer) {
    JsonNode answers = Answers();
    answers.Set(name, answer);
    RecordFile::Write(AnswersFile(), answers);
}

void NodraGDPRUtils::Initialize() {
    if (Instance) return;
    Log::Info("Initialize NodraGDPRUtils");
    Ref<SceneObject> object = Scene::FindOrCreate("NodraGDPRUtils");
    Instance = object->GetOrAdd<NodraGDPRUtils>();
    Scene::Keep(*object);
}

void NodraGDPRUtils::showGDPRDialog(const std::string& /*msgReceiverName*/) {
    if (Answers()["agreed"].AsBool()) {
        // Answers in the next frame and not at once, so the signal comes after Init has returned,
        // just as it does with a dialog.
        _mustAnswer = true;
        return;
    }
    SceneObject& dialog = Resources::Load<Template>("scenes/Consent")->Create();
    // The buttons hold this reference by value because they are clicked long after this method has
    // ended, and the dialog might be gone by then.
    Ref<SceneObject> shown = dialog;
    auto bind = [&](const char* name, bool answer) {
        dialog.Find(name)->Get<Button>()->Clicked.Add({this, [this, shown, answer] {
                                                           if (shown) shown->Destroy();
                                                           Answer(answer);
                                                       }});
    };
    bind("Panel/Accept", true);
    bind("Panel/Refuse", false);
}

void NodraGDPRUtils::OnFrame() {
    // Clears the flag before the signal goes out, so a kept consent is announced once.
    if (std::exchange(_mustAnswer, false)) onGDPRAgree("true");
}

// A refusal isn't written down, so the question returns at the next start. An earlier choice about
// advertisements is left as it is.
void NodraGDPRUtils::Answer(bool isAgreed) {
    if (isAgreed) {
        Keep("agreed", true);
        if (!Answers().Has("personalisedAds")) Keep("personalisedAds", true);
    }
    onGDPRAgree(isAgreed ? "true" : "false");
}

void NodraGDPRUtils::onGDPRAgree(const std::string& isAgreed) {
    Log::Info("NodraGDPRUtils onGDPRAgree  msg received@@@@@@   return value:" + isAgreed);
    bool agrees = EqualsIgnoringCase(isAgreed, "true");
    // Any text other than these two raises no signal, and the game goes on waiting.
    if (agrees || EqualsIgnoringCase(isAgreed, "false")) onGDPRAgreeEvent(agrees);
}

bool NodraGDPRUtils::checkIsGDPREnforcedCountry() const {
    // The 27 states of the European Union with Iceland, Liechtenstein and Norway, and also
    // Switzerland and the United Kingdom. The comparison is exact: "DE" is found, "de" and "US"
    // are not.
    static constexpr auto countries = std::to_array<std::string_view>(
        {"AT", "BE", "BG", "CH", "CY", "CZ", "DE", "DK", "EE", "ES", "FI", "FR", "GB", "GR", "HR", "HU",
         "IE", "IS", "IT", "LI", "LT", "LU", "LV", "MT", "NL", "NO", "PL", "PT", "RO", "SE", "SI", "SK"});
    return std::ranges::find(countries, std::string_view(Device::Region)) != countries.end();
}

bool NodraGDPRUtils::checkIfGDPRAgreedAdStayInformed() const { return Answers()["personalisedAds"].AsBool(); }
void NodraGDPRUtils::setGDPRAgreedAdStayInformed(bool isAgreed) { Keep("personalisedAds", isAgreed); }
