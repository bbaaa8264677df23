/*
 * Fills in the error text on each enabling, either from the multiplayer loading or from this
 * class's own static message.
 */
#include "screens/popups/PopupGenericErrorBehaviour.h"

#include "core/StartupState.h"
#include "engine/ui/Button.h"
#include "online/MultiplayerLoadingBehaviour.h"

template struct Registered<PopupGenericErrorBehaviour>;

void PopupGenericErrorBehaviour::OnCreate() {
    if (Ref<SceneObject> close = Object().Find("ErrorPanel/CloseButton"))
        close->Get<Button>()->Clicked.Add(Action<>(this, &PopupGenericErrorBehaviour::OnClose));
}

void PopupGenericErrorBehaviour::OnEnable() {
    if (!StartupState::Initialized) return;
    using Loading = MultiplayerLoadingBehaviour;
    // Reading the flag clears it: the loading's message serves one opening, and the next falls
    // back to ErrorMessage unless the flag is set again.
    bool isOfLoading = std::exchange(Loading::HasError, false);
    Object()
        .Find("ErrorPanel/InfoText")
        ->Get<Label>()
        ->SetText(isOfLoading ? Loading::ErrorMessage : ErrorMessage);
}
