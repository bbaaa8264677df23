#pragma once

#include "engine/ui/Graphic.h"
#include "ui/UIButtonSimpleDelegate.h"

// The foot of the home screen. When it is shown, a new period for winning parts begins if the old one is over.
class FooterBehaviour : public Component {
public:
    void CheckIfOnline();  // and logs in as soon as it is

    void OnEnable() override;
};

// One of them. While it is locked it shows a lock, and a press lets a bubble grow out of it that tells why.
class FooterButton : public Component {
public:
    void PressedInfo();

    void Describe(Fields& fields) override;
    void OnCreate() override;
    void OnFrame() override;

protected:
    virtual void OnClicked() = 0;

    void ShowLock(bool isLocked) const;
    void Announce();         // opens the bubble until the button is pressed; several wait for one another
    void CloseInfo();        // at once
    static void GoOnline();  // if the server couldn't be reached before
    static std::string FillStars(const std::string& key, int stars);

    Ref<UIButtonSimpleDelegate> _button;
    Ref<UIButtonSimpleDelegate> _infoButton;
    Ref<SceneObject> _info;
    float _secondsUntilClose = 3;
    Ref<SceneObject> _lockImage;
    Ref<SceneObject> _openImage;
    Ref<Label> _description;

private:
    void GrowInfo(float size);
    void SetOpen(bool opens);
    bool IsAnotherOpen() const;

    bool _closed = true;
    bool _forceOpen = false;                   // until the button is pressed
    bool _waits = false;                       // until no other bubble is open
    float _timer = 0;                          // seconds that the bubble has been open
    static inline Ref<FooterButton> _speaker;  // the last one whose bubble opened
};

// A mode that opens at some time: then its bubble says so until it is used.
class FooterModeButton : public FooterButton {
public:
    void EnableMPButton(bool);  // the answer of a log-in has come

    void Describe(Fields& fields) override;
    void OnEnable() override;
    void OnDisable() override;

protected:
    virtual bool IsLocked() const = 0;
    virtual bool HasEarned() const = 0;  // else he doesn't only lack the log-in
    virtual bool WasSeen() const = 0;
    virtual std::string LockedText() const = 0;
    virtual const char* UnlockedKey() const = 0;
    virtual int BubbleCount() const = 0;  // on its badge; 0: none
    virtual std::string Note() const = 0;
    void PressedLocked();

private:
    void TellWhyLocked();
    void ShowState();

    Ref<SceneObject> _bubble;
    Ref<Label> _bubbleText;
    Ref<Label> _infoTitle;
    Ref<Label> _note;
    Ref<SceneObject> _terms;    // when it opens
    Ref<SceneObject> _offline;  // instead of them, once he has fulfilled them
};

class FooterMultiplayerBehaviour : public FooterModeButton {
public:
    void OnMultiplayerClicked();

protected:
    void OnClicked() override { OnMultiplayerClicked(); }
    bool IsLocked() const override;
    bool HasEarned() const override;
    bool WasSeen() const override;
    std::string LockedText() const override;
    const char* UnlockedKey() const override { return "MultiplayerUnlocked"; }
    int BubbleCount() const override;
    std::string Note() const override;
};

class FooterRankBehaviour : public FooterModeButton {
public:
    void OnRankClicked();

protected:
    void OnClicked() override { OnRankClicked(); }
    bool IsLocked() const override;
    bool HasEarned() const override;
    bool WasSeen() const override;
    std::string LockedText() const override;
    const char* UnlockedKey() const override { return "RankedMatchUnlocked"; }
    int BubbleCount() const override;
    std::string Note() const override;
};

class FooterLeaderBoardBehaviour : public FooterButton {
public:
    bool LeaderBoardLocked() const;
    void OnLeaderBoardClicked();

    void Describe(Fields& fields) override;
    void OnEnable() override;

protected:
    void OnClicked() override { OnLeaderBoardClicked(); }

private:
    int _starsToUnlock = 20;
};
