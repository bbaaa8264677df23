#include "core/StartupState.h"
#include "engine/scene/Fields.h"
#include "engine/ui/Graphic.h"
#include "level/LevelManager.h"

// Gives the image beside it a picture only while it is shown. No template has it yet.
class RuntimeImageLoader : public Component {
public:
    void Describe(Fields& fields) override {
        fields("spriteName", spriteName);
        fields("spritePath", spritePath);
        fields("DeleteAfterClosing", DeleteAfterClosing);
        fields("DontWaitForInitialize", DontWaitForInitialize);
    }
    void OnEnable() override {
        bool isTime = StartupState::Initialized || DontWaitForInitialize;
        if (isTime && !Sheet().empty() && !spriteName.empty())
            Get<Image>()->Sprite = LevelManager::GetSprite(Sheet(), spriteName);
    }
    void OnDisable() override {
        if (DeleteAfterClosing && !Sheet().empty()) Get<Image>()->Sprite = nullptr;
    }

protected:
    virtual std::string Sheet() const { return spritePath; }

    std::string spriteName;

private:
    std::string spritePath;  // of its sheet
    bool DeleteAfterClosing = true;
    bool DontWaitForInitialize = false;
};

// The same for pictures of the interface, which have a sheet each. No template has it yet.
class UILoadImageLater : public RuntimeImageLoader {
protected:
    std::string Sheet() const override { return "Visuals/Sprites/GUI_sprites/" + spriteName; }
};

template struct Registered<RuntimeImageLoader>;
template struct Registered<UILoadImageLater>;
