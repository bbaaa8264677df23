#include "engine/scene/Component.h"

// Marks the word of warning before an advertisement. It has nothing to do.
class AdTipsActive : public Component {};

template struct Registered<AdTipsActive>;
