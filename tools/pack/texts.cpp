// pack_texts ASSETS TARGET: takes over what the game reads as text - templates, tables, settings, materials -
// after the game's own code has read it. A mistake names file and place and fails the build.

#include <iostream>
#include <set>

#include "Stamp.h"
#include "engine/resources/Resources.h"
#include "engine/scene/Template.h"

namespace fs = std::filesystem;

namespace {

// Folder of the sources -> folder of the packed resources.
constexpr std::pair<const char*, const char*> Folders[] = {
    {"templates", "templates"},   {"materials", "materials"}, {"physics", "physics"},
    {"animations", "animations"}, {"tables", "data"},         {"settings", "data/settings"},
    {"streaming", "streaming"}};

bool CopyIfNewer(const fs::path& from, const fs::path& to) {
    if (fs::exists(to) && fs::last_write_time(to) >= fs::last_write_time(from)) return false;
    fs::create_directories(to.parent_path());
    fs::copy_file(from, to, fs::copy_options::overwrite_existing);
    return true;
}

}  // namespace

int main(int argc, char** argv) {
    if (argc != 3) return 2;
    fs::path assets = argv[1], target = argv[2];
    std::vector<std::string> templates;
    bool anyNew = false;
    for (auto [source, packed] : Folders) {
        std::set<fs::path> present;
        fs::path folder = assets / source;
        if (fs::exists(folder)) {
            for (const auto& entry : fs::recursive_directory_iterator(folder)) {
                if (!entry.is_regular_file()) continue;
                fs::path name = fs::relative(entry.path(), folder);
                present.insert(target / packed / name);
                anyNew |= CopyIfNewer(entry.path(), target / packed / name);
                if (std::string(source) == "templates")
                    templates.push_back(name.replace_extension().string());
            }
        }
        if (std::string(packed) != "templates" || !fs::exists(target / packed)) continue;
        for (const auto& entry : fs::recursive_directory_iterator(target / packed))
            if (entry.is_regular_file() && !present.contains(entry.path())) fs::remove(entry.path());
    }
    if (!anyNew && fs::exists(target / "templates.checked")) return 0;

    fs::remove(target / "templates.checked");
    Resources::SetFolder(target.string());
    for (const std::string& path : templates)
        if (!Resources::Load<Template>(path)) std::cerr << "The template " << path << " can't be read.\n";
    if (Template::MistakeCount() > 0) {
        std::cerr << Template::MistakeCount() << " mistakes in the templates.\n";
        return 1;
    }
    std::ofstream(target / "templates.checked") << templates.size() << " templates\n";
    return 0;
}
