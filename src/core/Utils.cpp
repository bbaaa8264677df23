/*
 * Helpers for logging, for switching scene objects and graphics, and for turning text into
 * colours, numbers and digests. The parsers meet bad input in two ways: ParseInt and ParseFloat
 * return the caller's fallback, while HexToColor and ParseIntArray throw. No state is kept between
 * calls.
 */
#include "core/Utils.h"

#include "engine/base/Digest.h"
#include "engine/base/Log.h"
#include "engine/ui/Graphic.h"

namespace Utils {

void Log(std::string_view message, LogType type, bool force) {
    if (type == LogType::ERROR) ::Log::Error(message);
    if (type == LogType::DEBUG && force) ::Log::Info(message);
}

void LogError(std::string_view message) { Log(message, LogType::ERROR); }
void LogWarning(std::string_view message, bool force) { Log(message, LogType::WARNING, force); }

void Active(Ref<SceneObject> object, bool show) {
    // A null object is passed over, and SetActive is called only where the state really changes.
    if (object && object->Active() != show) object->SetActive(show);
}

void Active(Ref<Component> component, bool show) {
    if (component) Active(component->Object(), show);
}

void ShowChildrenGraphics(const SceneObject& uiObject, bool show) {
    for (Ref<Graphic> graphic : uiObject.GetAllInChildren<Graphic>()) graphic->SetEnabled(show);
}

void EnableChildrenWithGraphics(const SceneObject& uiObject, bool enable) {
    // Switches the whole object that carries the graphic, where ShowChildrenGraphics leaves it
    // active and switches only the graphic.
    for (Ref<Graphic> graphic : uiObject.GetAllInChildren<Graphic>()) graphic->Object().SetActive(enable);
}

Color HexToColor(std::string_view hex) {
    // Only the first six characters are tested and used, so the last two of "FF8000CC" have no
    // effect.
    std::string_view digits = hex.substr(0, 6);
    if (hex.starts_with('#') || !Color::IsHex(digits))
        throw std::invalid_argument("\"" + std::string(hex) + "\" is no colour");
    return Color::Hex(digits);
}

Color HexToColor(std::uint32_t hexARGB) {
    // 0x80FF4020 gives red 255, green 64, blue 32 and, from the top byte, alpha 128.
    auto byte = [&](int shift) { return static_cast<int>(hexARGB >> shift & 0xFF); };
    return Color::Bytes(byte(16), byte(8), byte(0), byte(24));
}

int ParseInt(std::string_view value, int fallback) { return ::ParseInt(value).value_or(fallback); }
float ParseFloat(std::string_view value, float fallback) { return ::ParseFloat(value).value_or(fallback); }

std::vector<int> ParseIntArray(std::string_view value) {
    if (value.empty()) return {0};
    std::vector<int> numbers;
    // One bad piece discards the whole list, so a caller never gets part of it.
    for (const std::string& piece : Split(value, ",")) {
        auto number = ::ParseInt(piece);
        if (!number) throw std::invalid_argument("\"" + std::string(value) + "\" is no list of numbers");
        numbers.push_back(*number);
    }
    return numbers;
}

std::string EncryptString(std::string_view text) { return Sha256Hex(text); }

}  // namespace Utils
