/*
 * Asks the player for consent through the device's dialog and quits the game if he refuses. The
 * module makes the controller component, listens for its event and opens the dialog; the answer
 * comes back as a text message, becomes a bool and reaches the module, which passes it to
 * SDKManager. Further calls go through to the Java class; without that class the questions answer
 * no and the orders do nothing.
 */
#include "ads/GDPRManager.h"

#include "ads/NODRAAdmobManager.h"
#include "ads/SDKManager.h"
#include "engine/Engine.h"
#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/scene/Scene.h"

// --- The module ---

bool GDPRManager::Init() {
    // Instance is used unchecked two lines below, so the component has to exist and its OnCreate
    // to have run by then.
    NodraGDPRUtils::Initialize();
    // Subscribed before the dialog opens, so that no answer can come while nobody listens.
    NodraGDPRUtils::onGDPRAgreeEvent.AddOnce({this, &GDPRManager::HandleOnGDPRAgreeEvent});
    NodraGDPRUtils::Instance->showGDPRDialog("NodraGDPRUtils");
    // Says only that the question was put. IsInited stays false until the player has agreed.
    return true;
}

void GDPRManager::Finish() {
    NodraGDPRUtils::onGDPRAgreeEvent.Remove({this, &GDPRManager::HandleOnGDPRAgreeEvent});
}

void GDPRManager::HandleOnGDPRAgreeEvent(bool isAgree) {
    SDKManager::Instance().SetGDPRAgreedStatus(isAgree);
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

void GDPRManager::CloseSpecialAD(bool isAgreed) {
    NODRAAdmobManager::SetGDPRAgreedStaus(isAgreed);
    SetGDPRAgreedAdStayInformed(isAgreed);
}

// --- The controller ---

template struct Registered<NodraGDPRUtils>;

void NodraGDPRUtils::Initialize() {
    if (Instance) return;
    Scene::FindOrCreate("NodraGDPRUtils")->GetOrAdd<NodraGDPRUtils>();
}

void NodraGDPRUtils::OnCreate() {
    // A second component leaves the first one in place and does not look up the class.
    if (Instance) return;
    Instance = this;
    constexpr const char* name = "com.nodra.policy.gdpr.GDPRController";
    _controller = LoadJavaClassHelper::LoadJavaClass(name);
    if (!_controller) Log::Error(std::string("the device has no class ") + name);
    Scene::Keep(Object());
}

void NodraGDPRUtils::showGDPRDialog(const std::string& msgReceiverName) {
    if (_controller) _controller->CallStatic("showGDPRDialog", {msgReceiverName});
}

bool NodraGDPRUtils::checkIsGDPREnforcedCountry() const {
    return _controller && _controller->IsTrue("checkIsGDPREnforcedCountry");
}

bool NodraGDPRUtils::checkIfGDPRAgreedAdStayInformed() const {
    return _controller && _controller->IsTrue("checkIfGDPRAgreedAdStayInformed");
}

void NodraGDPRUtils::setGDPRAgreedAdStayInformed(bool isAgreed) {
    if (_controller) _controller->CallStatic("setGDPRAgreedAdStayInformed", {ToText(isAgreed)});
}

bool NodraGDPRUtils::checkIfGDPRAgreedPolicyUpdates() const {
    return _controller && _controller->IsTrue("checkIfGDPRAgreedPolicyUpdates");
}

void NodraGDPRUtils::setDebug(bool open) {
    if (_controller) _controller->CallStatic("setDebug", {ToText(open)});
}

void NodraGDPRUtils::OnMessage(const std::string& method, const std::string& text) {
    if (method == "onGDPRAgree") onGDPRAgree(text);
    if (method == "doReport") Log::Info("a report on the consent came: " + text);
}

void NodraGDPRUtils::onGDPRAgree(const std::string& isAgreed) {
    Log::Info("the player's consent: " + isAgreed);
    bool agrees = EqualsIgnoringCase(isAgreed, "true");
    // Case does not matter: "True" agrees and "FALSE" refuses. Other text raises no event, since
    // counting it as a refusal would quit the game.
    if (agrees || EqualsIgnoringCase(isAgreed, "false")) onGDPRAgreeEvent(agrees);
}
