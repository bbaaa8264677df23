/*
 * Moves whole texts between storage and memory, with the path's type deciding where a read looks.
 * A read reports absence as no value, while a failed write throws.
 */
#include "core/persistance/EnginePath.h"

#include <stdexcept>

#include "engine/resources/Resources.h"
#include "engine/storage/Files.h"

namespace qvt::core::persistance {

EnginePath EnginePath::PersistantDataPath(std::string_view path) {
    return {ResourceType::PersistantDataPath, Files::Folder() + "/" + std::string(path)};
}

std::optional<std::string> EnginePath::Read() const {
    if (Type == ResourceType::PersistantDataPath) return Files::Read(Path);
    Ref<DataAsset> data;
    if (Type == ResourceType::Resources) data = ::Resources::Load<DataAsset>(Path);
    // The link is null both for a path of type None and for an asset that didn't load, so one test
    // covers both.
    if (!data) return {};
    return data->Bytes;
}

void EnginePath::Write(const std::string& text) const {
    if (!Files::Write(Path, text)) throw std::runtime_error("the file " + Path + " can't be written");
}

}  // namespace qvt::core::persistance
