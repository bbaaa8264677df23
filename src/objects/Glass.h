#pragma once

#include "engine/animation/Animator.h"
#include "level/IResettable.h"
#include "objects/ParameterSet.h"

// A pane that shatters, and lets one through a while later.
class GlassPane : public Component, public IResettable {
public:
    float lifeAfterExplosion = 5;    // seconds until it is open; 0: never
    bool animateOnCollision = true;  // else it shatters only when it opens

    void Reset() override;

    void Describe(Fields& fields) override;
    void OnCreate() override { Reset(); }
    void OnDisable() override { CancelCalls(); }

protected:
    void Explode();
    virtual void Shatter();

    Ref<Animator> animator;
    std::string animationName;

private:
    void Remove();

    bool exploded = false;
};

// The bike breaks it, and whatever is tagged "GlassBreaker".
class GlassBehaviour : public GlassPane {
public:
    GlassBehaviour() { animationName = "IceShatter"; }
    void OnContactBegin(const Contact& contact) override;

private:
    void Shatter() override;
};

// Everything breaks it that its layer meets; it makes no sound.
class GlassBehaviour2 : public GlassPane {
public:
    GlassBehaviour2() { animationName = "GlassShatters"; }
    void OnContactBegin(const Contact&) override { Explode(); }
};

class PSGlass : public ParameterSet {
public:
    void Describe(Fields& fields) override;

protected:
    void ListKeys(RecordKeys& keys) override;

    Ref<GlassPane> glassBehaviour;
};

class PSGlass2 : public PSGlass {
protected:
    void ListKeys(RecordKeys& keys) override;
    void Configure() override;

private:
    int layer = 0;  // 0: as the template has it
};
