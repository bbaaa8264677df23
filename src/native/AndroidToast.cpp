/*
 * Shows one short message at a time, made from a template that holds a ToastView. Show passes the
 * text to the main thread, where ShowRunnable replaces the toast before; the view then removes
 * itself.
 */
#include "native/AndroidToast.h"

#include "core/StartupState.h"
#include "engine/resources/Resources.h"
#include "engine/scene/Fields.h"
#include "engine/scene/Scene.h"
#include "engine/scene/Standstill.h"
#include "engine/scene/Template.h"
#include "engine/ui/Graphic.h"

namespace {

class ToastView : public Component {
public:
    static inline Ref<ToastView> Latest;

    void SetText(const std::string& text) { _text->SetText(text); }

    void Describe(Fields& fields) override { fields("_text", _text); }
    void OnStart() override { StartRoutine(Leave()); }

private:
    Routine Leave() {
        // Real seconds, so the toast also goes while the game's time stands still.
        co_await RealSeconds(2);
        Object().Destroy();
    }

    Ref<Label> _text;
};

}  // namespace

template struct Registered<ToastView>;

void AndroidToast::Show(const std::string& message) {
    // The message is copied into the lambda, which may run after Show has returned. Without
    // StartupState::MB it is dropped.
    if (StartupState::MB) StartupState::MB->MoveToMainThread([message] { ShowRunnable(message); });
}

void AndroidToast::ShowRunnable(const std::string& message) {
    if (ToastView::Latest) ToastView::Latest->Object().Destroy();
    SceneObject& toast = Resources::Load<Template>("scenes/Toast")->Create();
    Scene::Keep(toast);
    Standstill::Spare(toast);
    ToastView::Latest = toast.Get<ToastView>();
    ToastView::Latest->SetText(message);
}
