/*
 * Records the object's position every few frames and joins the points with debug lines. A historic
 * reset keeps the old points and begins a new run, with its first index in resetIndices and its
 * colour in colors.
 */
#include "app/debug/TrajectoryPainter.h"

#include <algorithm>

#include "engine/base/Random.h"
#include "engine/base/Time.h"
#include "engine/render/Graphics.h"
#include "engine/scene/Fields.h"

template struct Registered<TrajectoryPainter>;

static constexpr std::size_t MostPoints = 10000;

void TrajectoryPainter::Describe(Fields& fields) {
    fields("frequency", frequency);
    fields("historic", historic);
    fields("show", show);
    fields.Operation("Reset", this, &TrajectoryPainter::Reset);
}

void TrajectoryPainter::SimpleReset() { points.clear(); }

void TrajectoryPainter::HistoricReset() {
    if (points.size() == MostPoints) {  // nothing more would be drawn
        points.clear();
        resetIndices.clear();
        // Leaves the first colour, so that colors is again one entry longer than resetIndices.
        colors.resize(1);
    }
    colors.push_back({Random::Value(), Random::Value(), Random::Value(), 1});
    resetIndices.push_back(static_cast<int>(points.size()));
}

void TrajectoryPainter::OnFrame() {
    if (!show) return;
    if (Time::FrameCount % std::max(frequency, 1) == 0 && points.size() < MostPoints)
        points.push_back(Object().Position());
    Paint();
}

void TrajectoryPainter::Paint() const {
    std::size_t run = 0;
    for (std::size_t i = 1; i < points.size(); ++i) {
        bool begins = false;
        // A loop, since several resets may fall on one index. With a reset at 5, the line from
        // point 4 to 5 is left out and the next one takes colors[1].
        while (historic && run < resetIndices.size() && resetIndices[run] <= static_cast<int>(i))
            begins = resetIndices[run++] == static_cast<int>(i);
        if (begins) continue;
        Graphics::AddDebugLine(points[i - 1], points[i], colors[std::min(run, colors.size() - 1)]);
    }
}
