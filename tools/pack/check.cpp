// check_resources FOLDER: reads the packed resources with the game's own code. An unknown component, field,
// child, picture, sound or text is a mistake that names file and place, and fails the build. Beside the folder it
// lists in `plain-texts.txt` what no translator would find.

#include <algorithm>
#include <cctype>
#include <filesystem>
#include <fstream>
#include <iostream>
#include <map>

#include "data/Localization.h"
#include "engine/base/Log.h"
#include "engine/physics/PhysicsMaterial.h"
#include "engine/render/Material.h"
#include "engine/resources/Resources.h"
#include "engine/scene/Template.h"
#include "engine/ui/Graphic.h"
#include "ui/AudioController.h"
#include "ui/TranslatedText.h"
#include "ui/UIButtons.h"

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

bool IsDigit(unsigned char sign) { return std::isdigit(sign); }
bool IsLetter(unsigned char sign) { return std::isalpha(sign) || sign > 127; }

// Plain English on the screens that no file of languages/en/ holds, and where it stands first. That is no
// mistake, as the game's code often puts another text there, and developers read English.
std::map<std::string, std::string> plainTexts;

// Sounds and texts are looked up only when they are needed. Keys of texts have a colon within.
void CheckNames(const SceneObject& screen) {
    for (const Ref<UIClickSound>& click : screen.GetAllInChildren<UIClickSound>(true))
        if (!AudioController::Knows(click->soundName))
            Log::Error(click->Object().Path() + ": there is no sound \"" + click->soundName + "\"");
    for (const Ref<TranslatedText>& text : screen.GetAllInChildren<TranslatedText>(true)) {
        const std::string& key = text->Get<Label>()->Text();
        std::size_t colon = key.find(':');
        if (!Localization::Instance().Get(key, "").empty()) continue;
        if (colon != key.npos && colon + 1 < key.size() && std::isalpha(key[0]) && key[colon + 1] != ' ') {
            Log::Error(text->Object().Path() + ": there is no text \"" + key + "\"");
        } else if (screen.Name() != "Debug" && std::ranges::any_of(key, IsLetter) &&
                   std::ranges::none_of(key, IsDigit)) {
            plainTexts.emplace(key, text->Object().Path());
        }
    }
}

void CheckScreens() {
    fs::path folder = fs::path(Resources::Folder()) / "templates";
    if (!fs::exists(folder / "Prefabs/UI")) return;
    AudioController::Init();
    Localization::Instance().Initialize();
    SceneObject& stage = SceneObject::Create("Screens");
    stage.SetActive(false);  // nothing on it begins to work
    for (const auto& entry : fs::recursive_directory_iterator(folder / "Prefabs/UI"))
        if (entry.is_regular_file())
            if (auto screen = Resources::Load<Template>(
                    fs::relative(entry.path(), folder).replace_extension().string()))
                CheckNames(screen->Create(&stage));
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
    CheckScreens();
    Log::SetListener({});
    std::ofstream list(argv[1] + std::string("/../plain-texts.txt"));
    for (const auto& [text, place] : plainTexts) list << text << " (" << place << ")\n";
    if (mistakes == 0) return 0;
    std::cerr << mistakes << (mistakes == 1 ? " mistake" : " mistakes") << " in the resources.\n";
    return 1;
}
