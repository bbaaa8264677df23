#pragma once

#include <nlohmann/json.hpp>
#include <string>

using Recipe = nlohmann::ordered_json;

// One picture put together from others.
class Collage {
public:
    // Where a piece lies: its origin, then how it is turned (in degrees, anticlockwise) and scaled.
    struct Place {
        double x = 0, y = 0;
        double turn = 0;
        double scale = 1;
        double stretch = 1;           // upwards
        std::string tint = "FFFFFF";  // the piece is multiplied with it
    };

    void Add(const std::string& svg, const Place& place);
    std::string Write(double left, double top, double width, double height, double blur = 0) const;

private:
    std::string _content;
    int _pieces = 0;
};
