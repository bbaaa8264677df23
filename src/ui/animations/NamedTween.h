#pragma once

#include "engine/animation/Ease.h"
#include "engine/ui/Graphic.h"

// An element that animates itself when its screen shows it. Its tween is known by a word and the name of the
// object: those of one name stop each other.
class NamedTween : public Component {
public:
    void Play();

    void Describe(Fields& fields) override;
    void OnEnable() override;
    void OnFrame() override;

protected:
    explicit NamedTween(const char* prefix) : _prefix(prefix) {}

    virtual bool Begin() = 0;  // to where it starts; false if it shan't play
    virtual vec4 From() const { return vec4(0); }
    virtual vec4 To() const { return vec4(1); }
    virtual void OnTweenUpdate(vec4) {}
    virtual void OnTweenComplete() {}
    Ref<Graphic> TextOrImage() const;  // beside it
    void StopEverywhere() const;
    void StopHere() const;

    bool playsWhenEnabled = true;
    float time = 0.5f;
    float delay = 0;
    bool ignoreTimescale = true;
    Ease easeType = Ease::Linear;
    bool waitsForTime = true;  // doesn't begin while time stands still

private:
    std::string TweenName() const { return _prefix + Object().Name(); }

    const char* _prefix;
    bool update = false;  // it begins in the next frame
};
