// make_collages ASSETS TARGET: draws pictures from other pictures, as "recipes/collages.json" says: each bike
// and rider in colours of their own, their portraits for the menus, and what else is put together from
// pieces.

#include <fstream>
#include <iostream>

#include "Hero.h"

namespace fs = std::filesystem;

namespace {

constexpr const char* Menus = "visuals/Sprites/GUI_sprites";

class Workshop {
public:
    Workshop(const fs::path& assets, fs::path target)
        : _sources(assets / "pictures"), _target(std::move(target)) {}

    void Write(const fs::path& name, const std::string& text) {
        fs::path file = _target / name;
        fs::create_directories(file.parent_path());
        if (!fs::exists(file) || ReadFile(file) != text) std::ofstream(file, std::ios::binary) << text;
    }

    void PaintRider(const std::string& name, const Recipe& recipe) {
        RepaintFolder("bikes", name, recipe.at("bike"), {185, 215});
        RepaintFolder("riders", name, recipe.at("rider"), {10, 48});
        std::string head = ReadFile(_target / "riders" / name / "head.svg");
        Collage whole, icon, locked;
        AddHero(whole, _target / "bikes" / name, _target / "riders" / name, {.scale = 1.2});
        icon.Add(head, {.scale = 0.6});
        locked.Add(head, {.scale = 0.6, .tint = "4A5480"});
        WriteMenu("GarageChars", name, whole.Write(-156, -200, 312, 306));
        WriteMenu("GarageIconsUnlocked", name, icon.Write(-24, -43, 62, 50));
        WriteMenu("GarageIconsLocked", name, locked.Write(-24, -43, 62, 50));
        WriteMenu("MapCharacters", name, icon.Write(-24, -43, 62, 50));
    }

    void PutTogether(const std::string& name, const Recipe& recipe) {
        Collage collage;
        for (const Recipe& piece : recipe.at("pieces")) {
            Collage::Place place{.x = piece.value("x", 0.0),
                                 .y = piece.value("y", 0.0),
                                 .turn = piece.value("turn", 0.0),
                                 .scale = piece.value("scale", 1.0),
                                 .stretch = piece.value("stretch", 1.0),
                                 .tint = piece.value("tint", "FFFFFF")};
            if (piece.contains("rider")) {
                auto rider = piece["rider"].get<std::string>();
                AddHero(collage, _target / "bikes" / rider, _target / "riders" / rider, place);
            } else {
                collage.Add(ReadFile(_sources / (piece.at("picture").get<std::string>() + ".svg")), place);
            }
        }
        const Recipe& size = recipe.at("size");
        Write(name + ".svg", collage.Write(0, 0, size.at(0), size.at(1), recipe.value("blur", 0.0)));
    }

private:
    void RepaintFolder(const std::string& folder, const std::string& name, const Recipe& recipe,
                       Repaint paint) {
        paint.turn = recipe.value("turn", 0.0);
        paint.light = recipe.value("light", 1.0);
        paint.strength = recipe.value("strength", 1.0);
        for (const auto& part : fs::directory_iterator(_sources / folder / "first"))
            Write(fs::path(folder) / name / part.path().filename(), paint(ReadFile(part.path())));
    }

    void WriteMenu(const char* folder, const std::string& name, const std::string& text) {
        Write(fs::path(Menus) / folder / (name + ".svg"), text);
    }

    fs::path _sources, _target;
};

}  // namespace

int main(int argc, char** argv) {
    if (argc != 3) return 2;
    fs::path recipes = fs::path(argv[1]) / "recipes/collages.json";
    try {
        Workshop workshop(argv[1], argv[2]);
        Recipe recipe = Recipe::parse(ReadFile(recipes));
        for (const auto& [folder, settings] : recipe.at("folders").items())
            workshop.Write(fs::path(folder) / "folder.json", settings.dump());
        for (const auto& [name, rider] : recipe.at("riders").items()) workshop.PaintRider(name, rider);
        for (const auto& [name, picture] : recipe.at("pictures").items()) workshop.PutTogether(name, picture);
    } catch (const std::exception& error) {
        std::cerr << recipes.string() << ": " << error.what() << '\n';
        return 1;
    }
    return 0;
}
