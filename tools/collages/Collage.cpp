#include "Collage.h"

#include <algorithm>
#include <cmath>
#include <fstream>
#include <regex>
#include <stdexcept>

#include "engine/base/Color.h"
#include "engine/base/Text.h"

std::string ReadFile(const std::filesystem::path& file) {
    std::ifstream stream(file, std::ios::binary);
    if (!stream) throw std::runtime_error("there is no " + file.string());
    return {std::istreambuf_iterator<char>(stream), {}};
}

// --- Colours ---

static std::string Repainted(const std::string& hex, const Repaint& paint) {
    Color color = Color::Hex(hex);
    double high = std::max({color.r, color.g, color.b}), low = std::min({color.r, color.g, color.b});
    double light = (high + low) / 2, range = high - low;
    if (range == 0) return hex;
    double strength = light <= 0.5 ? range / (high + low) : range / (2 - high - low);
    double hue = high == color.r   ? (color.g - color.b) / range
                 : high == color.g ? 2 + (color.b - color.r) / range
                                   : 4 + (color.r - color.g) / range;
    hue = std::fmod(hue * 60 + 360, 360);
    if (strength < 0.3 || hue < paint.from || hue > paint.to) return hex;

    hue = std::fmod(hue + paint.turn + 720, 360) / 60;
    light = std::min(1.0, light * paint.light);
    strength = std::min(1.0, strength * paint.strength);
    double chroma = (1 - std::abs(2 * light - 1)) * strength;
    auto part = [&](double offset) {  // how much of red, green, blue lies in this hue
        double distance = std::abs(std::fmod(hue + offset, 6) - 3);
        return static_cast<float>(light + chroma * (std::clamp(distance - 1, 0.0, 1.0) - 0.5));
    };
    return "#" + Color{part(0), part(4), part(2), 1}.ToHex();
}

std::string Repaint::operator()(const std::string& svg) const {
    static const std::regex color("#[0-9A-Fa-f]{6}\\b");
    std::string painted;
    auto last = svg.begin();
    for (std::sregex_iterator found(svg.begin(), svg.end(), color), end; found != end; ++found) {
        painted.append(last, (*found)[0].first);
        painted += Repainted(found->str(), *this);
        last = (*found)[0].second;
    }
    return painted.append(last, svg.end());
}

// --- Pieces ---

void Collage::Add(const std::string& svg, const Place& place) {
    // Each piece keeps its own names of gradients and clips.
    std::string name = "p" + ToText(_pieces++) + "-";
    std::size_t start = svg.find('>', svg.find("<svg")) + 1;
    std::string piece = svg.substr(start, svg.rfind("</svg>") - start);
    for (const char* link : {" id=\"", "url(#", "href=\"#"}) piece = ReplaceAll(piece, link, link + name);

    std::string filter;
    if (place.tint != "FFFFFF") {
        Color tint = Color::Hex(place.tint);
        _content += "<filter id=\"" + name + "tint\" color-interpolation-filters=\"sRGB\"><feColorMatrix " +
                    "values=\"" + ToText(tint.r) + " 0 0 0 0 0 " + ToText(tint.g) + " 0 0 0 0 0 " +
                    ToText(tint.b) + " 0 0 0 0 0 1 0\"/></filter>\n";
        filter = " filter=\"url(#" + name + "tint)\"";
    }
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
