/*
 * Turns a failed request into one of three translated sentences and brings it to the player. The
 * sentence is chosen from an error text or a status code, then kept in
 * MultiplayerLoadingBehaviour::ErrorMessage, which is shared with the loading screen. Show keeps
 * it as well, and then either rewrites an open popup or opens one.
 */
#include "online/RequestError.h"

#include "data/Localization.h"
#include "engine/ui/Graphic.h"
#include "online/MultiplayerLoadingBehaviour.h"
#include "ui/UIManager.h"

static std::string Sentence(const char* name) {
    return Translated(std::string("UI:MultiplayerPopupLoading:") + name);
}

std::string RequestError::Offline() { return Sentence("FailNoInternet"); }
std::string RequestError::BadServer() { return Sentence("FailBadConnection"); }
std::string RequestError::TooSlow() { return Sentence("FailMatchTimeout"); }

// A text with neither phrase counts as being offline, a timeout included, so a caller who wants
// TooSlow has to check for that first.
std::string RequestError::Of(const std::string& error) {
    bool isServers = error.find("Internal Server Error") != std::string::npos ||
                     error.find("404 Not Found") != std::string::npos;
    return isServers ? BadServer() : Offline();
}

std::string RequestError::Of(int code) {
    // Meant for failures only: 500 gives BadServer, but so would 200.
    return code == 0 ? Offline() : code == 408 ? TooSlow() : BadServer();
}

void RequestError::Keep(const std::string& sentence) { MultiplayerLoadingBehaviour::ErrorMessage = sentence; }

void RequestError::Show(const std::string& sentence) {
    constexpr GameScreenType popup = GameScreenType::PopupGenericError;
    Keep(sentence);
    if (Ref<SceneObject> open = UIManager::GetScreen(popup)) {  // it has read its text already
        if (Ref<SceneObject> info = open->Find("ErrorPanel/InfoText"))
            if (auto label = info->Get<Label>()) label->SetText(sentence);
    } else {
        // Both the sentence and this flag are set before the popup opens.
        MultiplayerLoadingBehaviour::HasError = true;
        UIManager::ToggleScreen(popup, true);
    }
}
