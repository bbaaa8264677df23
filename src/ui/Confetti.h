#pragma once

#include "engine/ui/Graphic.h"

// Flakes that burst out of the middle of its rectangle and float down, each time it is shown. They fly while
// the game is paused, too.
class Confetti : public Graphic {
public:
    void Draw(DrawList& list, const Rect& rect, const mat4& space) override;
    void Describe(Fields& fields) override;
    void OnEnable() override;

private:
    struct Flake;
    Flake FlakeAt(int index, float seconds) const;

    Ref<Sprite> Picture;
    std::vector<Color> Colours;
    int Count = 60;
    float Delay = 0;
    float Seconds = 4;  // until the last one has faded
    float Speed = 900;  // of the fastest, at first
    float Spread = 70;  // degrees to both sides of straight up; 180: all around
    float Fall = 120;   // how fast they sink in the end
    float Scale = 1;
    double _start = 0;
    std::uint32_t _seed = 1;
};
