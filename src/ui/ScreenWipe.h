#pragma once

#include "engine/render/Texture.h"
#include "engine/ui/Graphic.h"

// Between one place and another, a slanted band covers what was there, and then uncovers what is new. The
// screens of one race are one place. A level that loads within a moment does so behind the band.
class ScreenWipe : public Graphic {
public:
    void LoadingEndsSoon();            // one that is still hidden stays so for a moment more
    bool ShowsLoadingBriefly() const;  // so far: it would flash if it went now

    void Draw(DrawList& list, const Rect& rect, const mat4& space) override;
    void Describe(Fields& fields) override;
    void OnCreate() override { TakesTouches = false; }
    void OnEnable() override;
    void OnLateFrame() override;

private:
    static int CurrentPlace();
    void ChangePlace(int place);
    void KeepPicture();
    void DrawFormer(DrawList& list) const;

    Color EdgeTint{1, 0.788f, 0.235f, 1};
    float Seconds = 0.22f;   // to cover, and again to uncover
    float Patience = 0.6f;   // so long a loading may stay hidden
    float _time = 1000;      // since it began to cover
    float _loadingTime = 0;  // since the loading began
    float _frameBefore = 0;  // how long it took
    int _place = -1;
    float _placeTime = 0;                         // since one came there
    Texture _former{1, 1, std::string(4, '\0')};  // what it covers
};
