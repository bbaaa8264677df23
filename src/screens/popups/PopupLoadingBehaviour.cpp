#include "core/Utils.h"
#include "engine/scene/SceneObject.h"

class PopupLoadingBehaviour : public Component {
public:
    void OnEnable() override { Utils::Log("PopupLoading is shown"); }
};

static const Registered<PopupLoadingBehaviour> registered("PopupLoadingBehaviour");
