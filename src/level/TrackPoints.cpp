/*
 * Cuts an outline, given as one list of two equally long lines, into stretches, and joins lines of
 * points with triangles. GetSegment and Cut put the first line's points before the second's, which
 * is the layout BandSide expects. BandTrack and BandSide return indices into the list they are
 * given, so a stretch is numbered from its own beginning.
 */
#include "level/TrackPoints.h"

#include <algorithm>

#include "level/TrackTypes.h"

std::string NameOf(TrackTypes type) {
    int last = static_cast<int>(std::size(EnumNames<TrackTypes>)) - 1;
    return std::string(EnumNames<TrackTypes>[std::clamp(static_cast<int>(type), 0, last)]);
}

std::vector<std::vector<vec3>> TrackPoints::SplitPoints(const std::vector<vec3>& points) {
    std::vector<std::vector<vec3>> edges;
    // With an odd number of points the last one is left out: 7 points give two lines of 3.
    auto length = static_cast<std::ptrdiff_t>(points.size()) / edgeCount;
    for (int edge = 0; edge < edgeCount; ++edge)
        edges.emplace_back(points.begin() + edge * length, points.begin() + (edge + 1) * length);
    return edges;
}

int TrackPoints::TotalPointCount() const {
    int count = 0;
    for (const auto& edge : edges) count += static_cast<int>(edge.size());
    return count;
}

std::vector<vec3> TrackPoints::MergeEdges() const {
    std::vector<vec3> all;
    for (const auto& edge : edges) all.insert(all.end(), edge.begin(), edge.end());
    return all;
}

std::vector<vec3> TrackPoints::GetSegment(int index, int count, bool useOverflow) const {
    std::vector<vec3> segment;
    for (const auto& edge : edges) {
        auto length = static_cast<int>(edge.size());
        if (index >= length) continue;
        int end = std::min(index + count, length);
        segment.insert(segment.end(), edge.begin() + index, edge.begin() + end);
        // What passes the end wraps around, by one whole line at most: 4 points from 8 on a line
        // of 10 are 8, 9, 0 and 1.
        int rest = useOverflow ? std::min(index + count - end, length) : 0;
        segment.insert(segment.end(), edge.begin(), edge.begin() + rest);
    }
    return segment;
}

std::vector<TrackPoints::Part> TrackPoints::Cut(int count) const {
    int length = EdgePointCount(0), each = length / count, rest = length - count * each;
    std::vector<Part> parts;
    auto add = [&](int first, int points) {
        parts.push_back({static_cast<std::size_t>(first), GetSegment(first, points)});
    };
    // Each part takes one point more than its share, so that it meets the next without a gap. With
    // 70 points and 32 parts the share is 2, and the last 6 points form an extra part from 64.
    for (int i = 0; i < count; ++i) add(i * each, each + 1);
    if (rest > 0) add(count * each, rest);
    return parts;
}

std::vector<int> Triangulate2::BandTrack(const std::vector<vec3>& points, int numAddLines, bool onlyHalf) {
    int line = static_cast<int>(points.size()) / (numAddLines + 1), all = numAddLines * line;
    std::vector<int> triangles;
    if (line == 0) return triangles;
    auto isLineEnd = [&](int i) { return onlyHalf && (i + 1) % line == 0; };
    for (int i = 0; i < all; ++i)
        if (!isLineEnd(i)) triangles.insert(triangles.end(), {i, line + i, i + 1});
    for (int i = 0; i < all - 1; ++i)
        if (!isLineEnd(i)) triangles.insert(triangles.end(), {line + i, line + i + 1, i + 1});
    // Closes the band: with two lines of 3 points, this triangle 2, 3, 0 and the earlier 2, 5, 3
    // join the ends to the beginnings.
    if (!onlyHalf) triangles.insert(triangles.end(), {line - 1, line, 0});
    return triangles;
}

std::vector<int> Triangulate2::BandSide(const std::vector<vec3>& points) {
    int count = static_cast<int>(points.size());
    if (count < 4) return {};
    std::vector<int> triangles(static_cast<std::size_t>(3 * count - 6));
    std::size_t t = 0;
    MultiBandStrip(triangles, t, 0, count / 2, (count - 2) / 2);
    return triangles;
}

// Writes six indices for each step at t and moves t on, so the caller must have made the list long
// enough; two lines of 3 points need 12.
void Triangulate2::MultiBandStrip(std::vector<int>& triangles, std::size_t& t, int vStartTop,
                                  int vStartBottom, int trianglesPerBandHalf) {
    for (int i = 0; i < trianglesPerBandHalf; ++i)
        for (int index : {vStartTop + i, vStartTop + i + 1, vStartBottom + i, vStartTop + i + 1,
                          vStartBottom + i + 1, vStartBottom + i})
            triangles[t++] = index;
}
