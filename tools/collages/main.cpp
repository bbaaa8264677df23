// make_collages ASSETS TARGET: draws pictures from other pictures, as "recipes/collages.json" says: the
// riders' portraits for the menus, and what else is put together from pieces.

#include <algorithm>
#include <cstdio>
#include <iostream>
#include <map>

#include "Hero.h"
#include "ToolFiles.h"

namespace fs = std::filesystem;

namespace {

// Below the target folder; WriteMenu adds the menu's own folder and the rider's name.
constexpr const char* Menus = "visuals/Sprites/GUI_sprites";
constexpr double IconWidth = 62, IconHeight = 54;

// Where a picture fills a space from 0,0 on.
Collage::Place Fit(const std::string& svg, double width, double height) {
    double left, top, across, down;
    std::size_t box = svg.find("viewBox=\"");
    if (box == std::string::npos ||
        std::sscanf(svg.c_str() + box, "viewBox=\"%lf %lf %lf %lf", &left, &top, &across, &down) != 4)
        throw std::runtime_error("a head has no viewBox");
    // The smaller ratio lets the whole picture fit, and its middle goes to the middle of the
    // space. A viewBox of 0 0 100 100 in 62 by 54 gets the scale 0.54 and starts at 4,0.
    double scale = std::min(width / across, height / down);
    return {.x = width / 2 - (left + across / 2) * scale,
            .y = height / 2 - (top + down / 2) * scale,
            .scale = scale};
}

// Reads pieces from the assets and writes finished pictures to the target. DrawRider also notes
// the rider's folder, which AddRider looks up later, so a rider must be drawn before a picture can
// use him.
class Workshop {
public:
    Workshop(const fs::path& assets, fs::path target)
        : _sources(assets / "pictures"), _target(std::move(target)) {}

    // Unchanged pictures keep their old file and its time.
    void Write(const fs::path& name, const std::string& text) { WriteIfChanged(_target / name, text); }

    void DrawRider(const std::string& name, const std::string& folder) {
        // Must come before AddRider, which finds the folder by this name.
        _folders[name] = folder;
        Collage whole, icon, locked;
        AddRider(whole, name, {.scale = 1.12});
        std::string head = ReadFile(_sources / "riders" / folder / "head.svg");
        Collage::Place place = Fit(head, IconWidth, IconHeight);
        icon.Add(head, place);
        // The locked icon is the same head in the same place, only darkened by the tint.
        place.tint = "4A5480";
        locked.Add(head, place);
        // The middle of the bike lies at 0,0, so the view has to begin left of it and above: it
        // spans -156 to 156 across and -200 to 106 down.
        WriteMenu("GarageChars", name, whole.Write(-156, -200, 312, 306));
        WriteMenu("GarageIconsUnlocked", name, icon.Write(0, 0, IconWidth, IconHeight));
        WriteMenu("GarageIconsLocked", name, locked.Write(0, 0, IconWidth, IconHeight));
        WriteMenu("MapCharacters", name, icon.Write(0, 0, IconWidth, IconHeight));
    }

    void PutTogether(const std::string& name, const Recipe& recipe) {
        Collage collage;
        for (const Recipe& piece : recipe.at("pieces")) {
            // Whatever the recipe leaves out falls back to an untouched piece at the origin.
            Collage::Place place{.x = piece.value("x", 0.0),
                                 .y = piece.value("y", 0.0),
                                 .turn = piece.value("turn", 0.0),
                                 .scale = piece.value("scale", 1.0),
                                 .stretch = piece.value("stretch", 1.0),
                                 .tint = piece.value("tint", "FFFFFF")};
            // A piece names either a rider, drawn whole with his bike, or a picture. With neither,
            // at() throws and the tool stops.
            if (piece.contains("rider")) {
                AddRider(collage, piece["rider"].get<std::string>(), place);
            } else {
                collage.Add(ReadFile(_sources / (piece.at("picture").get<std::string>() + ".svg")), place);
            }
        }
        const Recipe& size = recipe.at("size");
        std::string text = collage.Write(0, 0, size.at(0), size.at(1), recipe.value("blur", 0.0));
        // Follows the closing tag as a comment, so it travels with the file without changing the
        // drawing.
        if (recipe.contains("slice")) text += "<!-- slice: " + recipe["slice"].get<std::string>() + " -->\n";
        Write(name + ".svg", text);
    }

private:
    void AddRider(Collage& collage, const std::string& name, const Collage::Place& place) {
        // An unknown name throws here instead of adding an empty folder, as operator[] would.
        const std::string& folder = _folders.at(name);
        AddHero(collage, _sources / "bikes" / folder, _sources / "riders" / folder, place);
    }

    void WriteMenu(const char* folder, const std::string& name, const std::string& text) {
        Write(fs::path(Menus) / folder / (name + ".svg"), text);
    }

    fs::path _sources, _target;
    std::map<std::string, std::string> _folders;  // of each rider's pictures
};

}  // namespace

int main(int argc, char** argv) {
    // 2 means a wrong call, 1 a failure while working, 0 success.
    if (argc != 3) return 2;
    fs::path recipes = fs::path(argv[1]) / "recipes/collages.json";
    try {
        Workshop workshop(argv[1], argv[2]);
        Recipe recipe = Recipe::parse(ReadFile(recipes));
        // The settings are written out just as the recipe holds them, one folder.json for each
        // folder named there.
        for (const auto& [folder, settings] : recipe.at("folders").items())
            workshop.Write(fs::path(folder) / "folder.json", settings.dump());
        // Riders go before pictures, since the pictures look up folders noted here.
        for (const auto& [name, rider] : recipe.at("riders").items()) workshop.DrawRider(name, rider);
        for (const auto& [name, picture] : recipe.at("pictures").items()) workshop.PutTogether(name, picture);
    } catch (const std::exception& error) {
        // The recipe's path leads the message even when another file caused the error; what() has
        // the details.
        std::cerr << recipes.string() << ": " << error.what() << '\n';
        return 1;
    }
    return 0;
}
