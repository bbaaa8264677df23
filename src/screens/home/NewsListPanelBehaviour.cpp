/*
 * Shows one waiting line of news of the panel's Type, or hides its contents if there is none. Each
 * OnEnable asks NewsListManager for an item and sets the text, the icon and the target of the
 * button from it. A press on a line that leads to the screen already open runs OnEnable again to
 * bring up the next one.
 */
#include "screens/home/NewsListPanelBehaviour.h"

#include "core/Utils.h"
#include "core/extensions/EngineUiExtensions.h"
#include "engine/scene/Fields.h"
#include "engine/scene/Scene.h"
#include "ui/NewsListManager.h"
#include "ui/UIManager.h"

using EngineUiExtensions::TrySetActive;

template struct Registered<NewsListPanelBehaviour>;

void NewsListPanelBehaviour::Describe(Fields& fields) { fields("Type", Type); }

void NewsListPanelBehaviour::OnCreate() {
    Insides = Object().Find("Insides");
    LevelsInfoPanel = Scene::Find("Canvas/Levels/InfoPanel");
    MainText = Insides->Find("MainText")->Get<Label>();
    ImageButtonOk = Insides->Find("ImageButtonOk");
    ImageButtonCancel = Insides->Find("ImageButtonCancel");
    ButtonScriptTab = Insides->Find("Button")->Get<UIButtonSwitchScreenTab>();
    ButtonScriptTab->Get<Button>()->Clicked.Add(Action<>(this, &NewsListPanelBehaviour::OnPressed));
    // The place in this list is the number of the item's type, by which OnEnable picks the icon.
    // Types 1 and 2 share "IcoMP".
    const char* names[] = {"IcoCoins", "IcoMP", "IcoMP", "IcoGarage", "IcoAchievements", "IcoBoosts"};
    for (std::size_t i = 0; i < Icons.size(); ++i) Icons[i] = Insides->Find(names[i]);
}

// Only reports a Type that doesn't suit the screen; the panel goes on with it all the same.
void NewsListPanelBehaviour::CheckPlace() {
    GameScreenType screen = UIManager::currentScreenType;
    if (screen == GameScreenType::Levels) {
        // A second way to the card, through the panel's own parent, if OnCreate didn't find it by
        // its path.
        if (!LevelsInfoPanel && Object().Parent()) LevelsInfoPanel = Object().Parent()->Find("InfoPanel");
        if (Type != 0) Utils::LogError(Object().Path() + ": home shows news of type 0 only");
    } else if (screen == GameScreenType::MultiplayerMenu && Type != 1 && Type != 2) {
        Utils::LogError(Object().Path() +
                        ": the menu of races against others shows news of types 1 and 2 only");
    }
}

void NewsListPanelBehaviour::OnEnable() {
    CheckPlace();
    std::optional<NewsListItem> item = NewsListManager::Pop(static_cast<NewsListItemType>(Type));
    // At home the card and the news take turns: one is shown exactly when the other isn't.
    if (Type == 0) TrySetActive(LevelsInfoPanel, !item);
    TrySetActive(Insides, item.has_value());
    if (!item) return;
    // The panel is used again for other lines, so the icon of the last one has to go first.
    for (const auto& icon : Icons) TrySetActive(icon, false);
    TrySetActive(Icons[static_cast<std::size_t>(item->Type)], true);
    MainText->SetText(item->Text);
    ButtonScriptTab->screen = item->GotoScreen;
    ButtonScriptTab->tab = item->GotoTab;
    ButtonScriptTab->subTab = item->GotoSubTab;
    bool leadsNowhere = item->GotoScreen == UIManager::currentScreenType;
    TrySetActive(ImageButtonOk, !leadsNowhere);
    TrySetActive(ImageButtonCancel, leadsNowhere);
    // A switched-off tab button is also the sign by which OnPressed knows that this line leads
    // nowhere.
    ButtonScriptTab->SetEnabled(!leadsNowhere);
}

// Whoever is there already only goes on to the next line, which isn't pressed yet.
void NewsListPanelBehaviour::OnPressed() {
    if (!ButtonScriptTab->Enabled()) CallLater(Action<>(this, &NewsListPanelBehaviour::OnEnable), 0);
}
