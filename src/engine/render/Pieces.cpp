/*
 * Turns flat rectangles with a piece of texture into corners and triangles for a DrawList, each
 * moved through a matrix. The plain way is one quad; the sliced way cuts a bordered sprite into up
 * to nine parts and hands each to the plain one. Rectangles have y upwards but texture areas have
 * it downwards, so strips and slices are turned over.
 */
#include "engine/render/Pieces.h"

#include <algorithm>

void DrawPiece(DrawList& list, const Texture& texture, const Rect& place, const Rect& area, const mat4& space,
               Color tint, Look look) {
    vec2 max = place.Max();
    const vec2 flat[] = {place.min, {max.x, place.min.y}, max, {place.min.x, max.y}};
    vec3 corners[4];
    for (int i = 0; i < 4; ++i) corners[i] = vec3(space * vec4(flat[i], 0, 1));
    list.Quad(texture, corners, area, tint, look);
}

void DrawStrips(DrawList& list, const Sprite& sprite, const Rect& place, const Rect& area, const mat4& space,
                Color tint, Look look) {
    // The area may run backwards, where the sprite is mirrored.
    bool isMirrored = area.size.x < 0, isUpsideDown = area.size.y < 0;
    std::vector<DrawVertex> vertices;
    std::vector<std::uint32_t> indices;
    auto corner = [&](float x, float y) {
        // Strips are given in shares of the unmirrored picture. Where the area runs backwards, x =
        // 0.2 becomes 0.8: it lands at 0.8 of the rectangle, yet counted back from the area's far
        // end that is still 0.2 of the picture.
        vec2 share{isMirrored ? 1 - x : x, isUpsideDown ? 1 - y : y};
        vec2 flat = place.min + place.size * vec2(share.x, 1 - share.y);
        vertices.push_back(
            {vec3(space * vec4(flat, 0, 1)), area.min + area.size * share, tint.Packed(), ModeOf(look)});
    };
    for (const PictureStrip& strip : sprite.Strips) {
        auto first = static_cast<std::uint32_t>(vertices.size());
        corner(strip.left, strip.leftBottom);
        corner(strip.right, strip.rightBottom);
        corner(strip.right, strip.rightTop);
        corner(strip.left, strip.leftTop);
        for (std::uint32_t index : {0, 1, 2, 0, 2, 3}) indices.push_back(first + index);
    }
    list.Triangles(*sprite.Texture, vertices, indices);
}

void DrawSliced(DrawList& list, const Sprite& sprite, const Rect& place, const mat4& space, Color tint,
                Look look) {
    const vec4& border = sprite.Border;  // left, top, right, bottom
    // Cuts along one way: where they are in the rectangle, and where each part lies on the texture. A middle
    // that has less room than in the picture shows less of it: pressed together it would blur.
    struct Cuts {
        float at[4];
        float from[3];
        float to[3];
    };
    auto cut = [](float start, float length, float first, float last, float size, float areaStart,
                  float areaLength) {
        // Borders of 2 and 2 on a length of 2 shrink by half, to 1 each, and leave the middle no
        // room.
        float shrink = first + last > 0 ? std::min(1.0f, length / (first + last)) : 1;
        float scale = areaLength / size, middle = size - first - last;
        // What the middle lacks is cut evenly from both its sides: size 10 with borders of 2, on a
        // length of 8, has room for 4 of its 6, so 3 to 7 is shown. Without borders nothing is
        // hidden.
        float hidden = first + last > 0 ? std::clamp(middle - (length - first - last), 0.0f, middle) / 2 : 0;
        return Cuts{{start, start + first * shrink, start + length - last * shrink, start + length},
                    {areaStart, areaStart + (first + hidden) * scale, areaStart + areaLength - last * scale},
                    {areaStart + first * scale, areaStart + areaLength - (last + hidden) * scale,
                     areaStart + areaLength}};
    };
    Cuts x = cut(place.min.x, place.size.x, border.x, border.z, sprite.Size.x, sprite.Area.min.x,
                 sprite.Area.size.x);
    // The bottom border comes first, as y goes upwards here. Starting at 0 gives distances from
    // the picture's lower edge, which are then taken from `lower`.
    Cuts y = cut(place.min.y, place.size.y, border.w, border.y, sprite.Size.y, 0, sprite.Area.size.y);
    float lower = sprite.Area.min.y + sprite.Area.size.y;
    for (int row = 0; row < 3; ++row) {
        for (int column = 0; column < 3; ++column) {
            Rect part{{x.at[column], y.at[row]},
                      {x.at[column + 1] - x.at[column], y.at[row + 1] - y.at[row]}};
            // Missing borders and a middle without room end up here.
            if (part.size.x <= 0 || part.size.y <= 0) continue;
            Rect area{{x.from[column], lower - y.to[row]},
                      {x.to[column] - x.from[column], y.to[row] - y.from[row]}};
            DrawPiece(list, *sprite.Texture, part, area, space, tint, look);
        }
    }
}
