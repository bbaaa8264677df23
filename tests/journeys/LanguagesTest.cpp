/*
 * Opens every screen in each language and collects the labels whose text is cut off or still
 * English. The setup compares the text files of the language with the English ones and keeps only
 * the English texts that the language doesn't contain itself. The game is then filled with
 * progress, names and numbers that make the labels long, and each screen is shown, examined and
 * closed. Mistakes are gathered in a set and reported at the end, so one run lists them all.
 */
#include <gtest/gtest.h>

#include <filesystem>
#include <fstream>
#include <map>
#include <set>

#include "data/BikeData.h"
#include "data/DataManager.h"
#include "data/LevelData.h"
#include "data/Localization.h"
#include "data/OnlineProfile.h"
#include "engine/Device.h"
#include "engine/base/Text.h"
#include "engine/scene/EnumNames.h"
#include "engine/scene/Scene.h"
#include "engine/ui/Graphic.h"
#include "engine/ui/RectTransform.h"
#include "rewards/RewardChestManager.h"
#include "support/Journey.h"
#include "ui/NewsListManager.h"
#include "ui/UIManager.h"

// With the folder of their texts.
static const std::map<std::string, std::string> AllLanguages{
    {"English", "en"},    {"German", "de"}, {"French", "fr"},  {"Spanish", "es"}, {"Italian", "it"},
    {"Portuguese", "pt"}, {"Polish", "pl"}, {"Russian", "ru"}, {"Turkish", "tr"}};

// The texts of a language: all behind the keys of its rows.
static std::set<std::string> TextsOf(const std::string& folder) {
    std::set<std::string> texts;
    for (const auto& file : std::filesystem::directory_iterator("assets/languages/" + folder)) {
        std::ifstream rows(file.path());
        // A row such as "Key|Text" gives "Text". Without a bar, find returns npos, adding 1 makes
        // it 0, and the whole row is kept.
        for (std::string row; std::getline(rows, row);) texts.insert(row.substr(row.find('|') + 1));
    }
    return texts;
}

// Every text is translated and has room on every screen, in every language of the game.
class Languages : public testing::TestWithParam<std::pair<const std::string, std::string>> {
protected:
    static std::string PathOf(const SceneObject& object) {
        SceneObject* parent = object.Parent();
        // The outermost object is left out: a label C in B in A gives "B/C".
        return (parent && parent->Parent() ? PathOf(*parent) + "/" : "") + object.Name();
    }

    void SetUp() override {
        std::set<std::string> own = TextsOf(GetParam().second);
        _english = TextsOf("en");
        // Words that are the same in both languages are no mistake. For English itself nothing
        // remains, so only the room is checked.
        std::erase_if(_english, [&](const std::string& text) { return own.contains(text); });
    }

    // Texts that don't fit although they took their least size, or that nobody has translated.
    void Look(Journey& game, GameScreenType type) {
        game.Wait(0.5f);
        Ref<SceneObject> screen = UIManager::GetScreen(type);
        if (!screen) return;
        bool isPictured = Device::Language == "German";  // they take long, and its words are the longest
        for (Ref<Label> label : screen->GetAllInChildren<Label>()) {
            const std::string& text = label->Text();
            // Lays the text out in the label's present size, which is what the player sees.
            bool fits = label->Layout(label->Get<RectTransform>()->Rect().size).Fits();
            // Passed over if empty, or if it both fits and isn't among the untranslated texts.
            if (text.empty() || (fits && !_english.contains(text))) continue;
            _mistakes.insert(PathOf(label->Object()) + ": " + text);
            // A screen with a mistake is pictured in any language, to show what is wrong.
            isPictured = true;
        }
        if (isPictured) game.Picture(std::string(NameOf(type)));
    }

    std::set<std::string> _english;
    std::set<std::string> _mistakes;
};

TEST_P(Languages, AreSpokenAndHaveRoomOnEveryScreen) {
    // Set before the game starts, so that it comes up in this language.
    Device::Language = GetParam().first;
    Journey game("texts-" + Device::Language);
    game.Start();
    DataManager::SetStars(240);  // large numbers and long titles take the most room
    for (int i = 0; i < 79; ++i) LevelLineupManager::data().GetLevelFromList(i)->SetWinState();
    // Claims until nothing is left, so that the wins above leave no chest waiting.
    while (RewardChestManager::Instance().CanClaim(RewardChestType::Level))
        RewardChestManager::Instance().ClaimReward(RewardChestType::Level);
    OnlineProfile::SetPlayerName("WildWombats");
    DataManager::PlayerXPLevel = 2;
    DataManager::RaceCount = 1;  // before, most of the first screen is hidden
    game.Wait(3);
    for (int i = 0; i < static_cast<int>(std::size(EnumNames<GameScreenType>)); ++i) {
        auto type = static_cast<GameScreenType>(i);
        if (EnumNames<GameScreenType>[i].empty()) continue;
        // These may open by themselves and lie over the screen that is to be examined.
        for (GameScreenType uninvited :
             {GameScreenType::PopupSubscriptionRewards, GameScreenType::PopupDailyCheckIn,
              GameScreenType::PopupGenericError})
            UIManager::ToggleScreen(uninvited, false);
        if (type == GameScreenType::PopupBikeUnlocked)  // it needs one to announce
            BikeLineupManager::data().GetBike(3)->Unlock();
        UIManager::ToggleScreen(type, true);
        Look(game, type);
        UIManager::ToggleScreen(type, false);
    }
    // The screen with the levels is examined once more, now with a news item that carries a large
    // number.
    NewsListManager::Push(Fill(Translated("News:InviteBonusCoins"), {"250000"}), NewsListItemType::prize,
                          GameScreenType::Levels, "", "");
    UIManager::SwitchScreen(GameScreenType::Levels);
    Look(game, GameScreenType::Levels);
    for (const std::string& text : _mistakes) ADD_FAILURE() << text;
}

// The language becomes part of the test's name, so that one can be run alone.
INSTANTIATE_TEST_SUITE_P(All, Languages, testing::ValuesIn(AllLanguages),
                         [](const auto& language) { return language.param.first; });
