#pragma once

#include <cstdint>
#include <string>
#include <vector>

// A part of a picture in which there is something to be seen, with upright sides. In shares of the picture's
// size, from its upper left corner.
struct PictureStrip {
    float left, right;
    float leftTop, leftBottom;
    float rightTop, rightBottom;
};

// The file of a packed folder of pictures: pages of pixels, and where on them each picture is.
struct SheetFile {
    struct Page {
        int width = 0;
        int height = 0;
        bool repeats = false;  // tiles across its edges
        std::string packed;    // RGBA, colours already multiplied by their opacity; see `PackBytes`
    };
    struct Picture {
        std::string name;
        int page = 0;
        float x = 0, y = 0, width = 0, height = 0;  // in pixels, from the upper left corner
        float originX = 0, originY = 0;             // its origin, from its own upper left corner
        float pixelsPerUnit = 1;
        float left = 0, top = 0, right = 0, bottom = 0;  // borders that don't stretch
        std::vector<PictureStrip> strips;
    };
    std::vector<Page> pages;
    std::vector<Picture> pictures;

    std::string Write() const;
    static SheetFile Read(const std::string& bytes);  // throws if the file is damaged
};
