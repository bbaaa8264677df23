#pragma once

#include <vector>

#include "engine/base/Color.h"
#include "engine/scene/SceneObject.h"

// Draws the way that its object has come, as debug lines; between resets in a colour of its own, if wanted.
// No template has it yet.
class TrajectoryPainter : public Component {
public:
    void Reset() { historic ? HistoricReset() : SimpleReset(); }

    void Describe(Fields& fields) override;
    void OnFrame() override;

private:
    void SimpleReset();
    void HistoricReset();
    void Paint() const;

    std::vector<vec3> points;
    int frequency = 5;  // frames between two of them
    bool historic = false;
    bool show = false;
    std::vector<Color> colors{Color::Hex("0000FF")};
    std::vector<int> resetIndices;  // points that begin a new run
};
