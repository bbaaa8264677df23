#include "engine/resources/Resources.h"
void Resources::AddKind(std::type_index, std::string, Loader) {}
Ref<Asset> Resources::Load(std::type_index, std::string_view) { return {}; }
void Resources::StepRequests() {}
