// check_resources FOLDER: reads the packed resources with the game's own code. An unknown component, field,
// child, picture or sound is a mistake that names file and place, and fails the build.

#include <filesystem>
#include <iostream>

#include "engine/base/Log.h"
#include "engine/physics/PhysicsMaterial.h"
#include "engine/render/Material.h"
#include "engine/resources/Resources.h"
#include "engine/scene/Template.h"

namespace fs = std::filesystem;

namespace {

template <class T>
void ReadAll(const std::string& kind) {
    fs::path folder = fs::path(Resources::Folder()) / kind;
    if (!fs::exists(folder)) return;
    for (const auto& entry : fs::recursive_directory_iterator(folder))
        if (entry.is_regular_file())
            Resources::Load<T>(fs::relative(entry.path(), folder).replace_extension().string());
}

}  // namespace

int main(int argc, char** argv) {
    if (argc != 2) return 2;
    int mistakes = 0;
    Log::SetListener([&](Log::Level level, const std::string&) { mistakes += level == Log::Level::Error; });
    Resources::SetFolder(argv[1]);
    ReadAll<Template>("templates");
    ReadAll<Material>("materials");
    ReadAll<PhysicsMaterial>("physics");
    Log::SetListener({});
    if (mistakes == 0) return 0;
    std::cerr << mistakes << (mistakes == 1 ? " mistake" : " mistakes") << " in the resources.\n";
    return 1;
}
