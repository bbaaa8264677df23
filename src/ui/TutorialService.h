#pragma once

#include <string>

#include "engine/base/JsonNode.h"
#include "engine/base/Ref.h"

// What the tutorial shows.
enum class TutorialType {
    NONE,
    POPUP,
    WELCOME,
    NAMECHANGE,
    AUTOSPIN,
    PRE_GAME,
    REVIVE,
    SHIELD,
    NITRO,
    SELECT_BOOST,
    BRAKES
};

// What a step has for the overlay.
struct TutorialViewData {
    TutorialType Type = TutorialType::NONE;
    std::string Ui;    // the screen
    JsonNode SubData;  // texts and places, from the script

    void Clear() { *this = {}; }
};

class ITutorialViewData {
public:
    virtual ~ITutorialViewData() = default;
    virtual void Changed() = 0;
};

// The tutorial as the rest of the game sees it.
class ITutorial {
public:
    // What it is told of, beside the buttons that its script names.
    static constexpr const char* RESTARTED = "Restarted";
    static constexpr const char* POSTGAME = "PostGame";
    static constexpr const char* RACE = "Race";
    static constexpr const char* BUY = "Buy";

    virtual ~ITutorial() = default;
    virtual void PressedButton(const std::string& type) = 0;
    virtual bool IsTaskCompleted(const std::string& type) const = 0;
    virtual void Initialize() = 0;
    virtual bool HidePreGame() const = 0;  // an explanation will stand there
    virtual bool IsTaskActive(const std::string& type) const = 0;
    virtual void ForceDone() = 0;
};

class TutorialService {
public:
    static ITutorial& Tutorial();
    static void Start() { Tutorial().Initialize(); }
    static void ForceFinish() { Tutorial().ForceDone(); }  // the task that runs

    static bool CheckIfBrakesTutorial();
    static void SetBrakesSeen();  // on the chosen level

    // The one record that the overlay shows.
    static void ChangeViewData(TutorialViewData data);
    static void ClearViewData() { ChangeViewData({}); }
    static const TutorialViewData& GetViewData();
    static void AddListener(Ref<ITutorialViewData> listener);
    static void RemoveListener(Ref<ITutorialViewData> listener);
};
