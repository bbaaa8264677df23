#include <gtest/gtest.h>

#include <filesystem>
#include <fstream>
#include <set>

#include "data/DataManager.h"
#include "engine/Device.h"
#include "engine/scene/EnumNames.h"
#include "engine/scene/Scene.h"
#include "engine/ui/Graphic.h"
#include "engine/ui/RectTransform.h"
#include "support/Journey.h"
#include "ui/UIManager.h"

// The texts of a language: all behind the keys of its rows.
static std::set<std::string> TextsOf(const std::string& language) {
    std::set<std::string> texts;
    for (const auto& file : std::filesystem::directory_iterator("assets/languages/" + language)) {
        std::ifstream rows(file.path());
        for (std::string row; std::getline(rows, row);) texts.insert(row.substr(row.find('|') + 1));
    }
    return texts;
}

// Every text is translated and has room on every screen, in every language of the game.
class Languages : public testing::TestWithParam<const char*> {
protected:
    static std::string PathOf(const SceneObject& object) {
        SceneObject* parent = object.Parent();
        return (parent && parent->Parent() ? PathOf(*parent) + "/" : "") + object.Name();
    }

    void SetUp() override {
        std::set<std::string> own = TextsOf(std::string(GetParam()) == "German" ? "de" : "ru");
        _english = TextsOf("en");
        std::erase_if(_english, [&](const std::string& text) { return own.contains(text); });
    }

    // Texts that don't fit although they took their least size, or that nobody has translated.
    void Look(Journey& game, GameScreenType type) {
        game.Wait(1);
        Ref<SceneObject> screen = UIManager::GetScreen(type);
        if (!screen) return;
        std::string name(EnumNames<GameScreenType>[static_cast<int>(type)]);
        for (Ref<Label> label : screen->GetAllInChildren<Label>()) {
            if (label->Text().empty()) continue;
            if (!label->Layout(label->Get<RectTransform>()->Rect().size).Fits() ||
                _english.contains(label->Text()))
                _mistakes.insert(PathOf(label->Object()) + ": " + label->Text());
        }
        game.Picture(name);
    }

    std::set<std::string> _english;
    std::set<std::string> _mistakes;
};

TEST_P(Languages, AreSpokenAndHaveRoomOnEveryScreen) {
    Device::Language = GetParam();
    Journey game(std::string("texts-") + GetParam());
    game.Start();
    for (int i = 0; i < static_cast<int>(std::size(EnumNames<GameScreenType>)); ++i) {
        auto type = static_cast<GameScreenType>(i);
        if (EnumNames<GameScreenType>[i].empty()) continue;
        UIManager::ToggleScreen(GameScreenType::PopupGenericError, false);  // of the one before
        UIManager::ToggleScreen(type, true);
        Look(game, type);
        UIManager::ToggleScreen(type, false);
    }
    for (const std::string& text : _mistakes) ADD_FAILURE() << text;
}

INSTANTIATE_TEST_SUITE_P(All, Languages, testing::Values("German", "Russian"),
                         [](const auto& language) { return std::string(language.param); });
