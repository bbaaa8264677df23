/*
 * Joins SVG texts into one picture. Add strips a piece of its outer tag, makes its names unique
 * and appends it to the content inside a group that places it. Write puts a header with the
 * visible area around what has been gathered so far. Later pieces cover earlier ones, so the order
 * of the Add calls is the order of painting.
 */
#include "Collage.h"

#include "engine/base/Color.h"
#include "engine/base/Text.h"

void Collage::Add(const std::string& svg, const Place& place) {
    // Each piece keeps its own names of gradients and clips.
    std::string name = "p" + ToText(_pieces++) + "-";
    // The piece's own viewBox goes with its tag, so its coordinates count from its origin.
    std::size_t start = svg.find('>', svg.find("<svg")) + 1;
    std::string piece = svg.substr(start, svg.rfind("</svg>") - start);
    // The space before id keeps names such as data-id out. In the first piece url(#a) becomes
    // url(#p0-a), matching id="p0-a".
    for (const char* link : {" id=\"", "url(#", "href=\"#"}) piece = ReplaceAll(piece, link, link + name);

    std::string filter;
    if (place.tint != "FFFFFF") {
        // The matrix multiplies each colour channel and keeps alpha. Without the sRGB setting SVG
        // would calculate in linear light and give other shades.
        Color tint = Color::Hex(place.tint);
        _content += "<filter id=\"" + name + "tint\" color-interpolation-filters=\"sRGB\"><feColorMatrix " +
                    "values=\"" + ToText(tint.r) + " 0 0 0 0 0 " + ToText(tint.g) + " 0 0 0 0 0 " +
                    ToText(tint.b) + " 0 0 0 0 0 1 0\"/></filter>\n";
        filter = " filter=\"url(#" + name + "tint)\"";
    }
    // SVG applies these from right to left: scale, turn, then move. Its angles run clockwise,
    // hence the minus.
    _content += "<g transform=\"translate(" + ToText(place.x) + " " + ToText(place.y) + ") rotate(" +
                ToText(-place.turn) + ") scale(" + ToText(place.scale) + " " +
                ToText(place.scale * place.stretch) + ")\"" + filter + ">" + piece + "</g>\n";
}

std::string Collage::Write(double left, double top, double width, double height, double blur) const {
    std::string picture =
        "<svg xmlns=\"http://www.w3.org/2000/svg\" xmlns:xlink=\"http://www.w3.org/1999/xlink\" viewBox=\"" +
        ToText(left) + " " + ToText(top) + " " + ToText(width) + " " + ToText(height) + "\">\n";
    if (blur == 0) return picture + _content + "</svg>\n";
    // Towards its edges the soft picture fades, so the sharp one lies below.
    return picture + "<filter id=\"soft\"><feGaussianBlur stdDeviation=\"" + ToText(blur) +
           "\"/></filter>\n<g id=\"all\">\n" + _content +
           "</g>\n<use xlink:href=\"#all\" filter=\"url(#soft)\"/>\n</svg>\n";
}
