#include "engine/scene/Component.h"

// Marks the word of warning before an advertisement. It has nothing to do.
class AdTipsActive : public Component {};

static const Registered<AdTipsActive> registered("AdTipsActive");
