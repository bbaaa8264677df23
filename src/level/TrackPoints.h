#pragma once

#include <vector>

#include "engine/base/Math.h"

// Two lines of points that face each other, and stretches of both.
class TrackPoints {
public:
    explicit TrackPoints(const std::vector<vec3>& points) : edges(SplitPoints(points)) {}

    static constexpr int edgeCount = 2;
    std::vector<std::vector<vec3>> edges;

    static std::vector<std::vector<vec3>> SplitPoints(const std::vector<vec3>& points);
    int EdgePointCount(int index) const {
        return static_cast<int>(edges[static_cast<std::size_t>(index)].size());
    }
    int TotalPointCount() const;
    std::vector<vec3> MergeEdges() const;
    // A stretch of the first line, then that of the second. At its line's end it stops, or goes on from the
    // beginning.
    std::vector<vec3> GetSegment(int index, int count, bool useOverflow = false) const;

    struct Part {
        std::size_t first;  // of its points, on the line
        std::vector<vec3> points;
    };
    // So many parts of equal length, each up to the beginning of the next one, and what is left over.
    std::vector<Part> Cut(int count) const;
};

// Triangles between lines of points.
class Triangulate2 {
public:
    // Lines behind each other, of equal length; with `onlyHalf`, without joining the end of one to the next.
    static std::vector<int> BandTrack(const std::vector<vec3>& points, int numAddLines, bool onlyHalf);
    static std::vector<int> BandSide(const std::vector<vec3>& points);
    static void MultiBandStrip(std::vector<int>& triangles, std::size_t& t, int vStartTop, int vStartBottom,
                               int trianglesPerBandHalf);
};
