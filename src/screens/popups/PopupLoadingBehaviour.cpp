#include "engine/scene/SceneObject.h"

// Marks the screen that is shown during waits. It has nothing to do.
class PopupLoadingBehaviour : public Component {};

template struct Registered<PopupLoadingBehaviour>;
