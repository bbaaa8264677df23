/*
 * Holds settings as one JSON object in memory, loaded from its file at the first access. Changes
 * stay in that object and raise `hasChanged`; `Save` hands the whole text to `Files::Keep`, and
 * `Reload` makes the next access read again.
 */
#include "engine/storage/Preferences.h"

#include <utility>

#include "engine/base/JsonNode.h"
#include "engine/base/Text.h"
#include "engine/storage/Files.h"

static JsonNode values;
static bool isLoaded = false;
static bool hasChanged = false;

static std::string Path() { return Files::Folder() + "/preferences.json"; }

static JsonNode& Values() {
    if (!isLoaded) {
        isLoaded = true;
        auto text = Files::ReadGood(
            Path(), [](const std::string& bytes) { return JsonNode::Parse(bytes).has_value(); });
        // `ReadGood` returns only text that its check could parse, so the second parse has a
        // value.
        values = text ? *JsonNode::Parse(*text) : JsonNode::Object();
    }
    return values;
}

static void Set(const std::string& key, std::string value) {
    Values().Set(key, std::move(value));
    hasChanged = true;
}

int Preferences::GetInt(const std::string& key, int fallback) {
    // Numbers are stored as text; what can't be read as one gives the fallback.
    return ParseInt(Values()[key].AsText()).value_or(fallback);
}

float Preferences::GetFloat(const std::string& key, float fallback) {
    return ParseFloat(Values()[key].AsText()).value_or(fallback);
}

std::string Preferences::GetText(const std::string& key, const std::string& fallback) {
    // Asks `Has` first, so that a stored empty text isn't taken for a missing one.
    return Has(key) ? Values()[key].AsText() : fallback;
}

void Preferences::SetInt(const std::string& key, int value) { Set(key, ToText(value)); }
void Preferences::SetFloat(const std::string& key, float value) { Set(key, ToText(value)); }
void Preferences::SetText(const std::string& key, const std::string& value) { Set(key, value); }

bool Preferences::Has(const std::string& key) { return Values().Has(key); }

void Preferences::Delete(const std::string& key) {
    Values().Remove(key);
    hasChanged = true;
}

void Preferences::DeleteAll() {
    Values() = JsonNode::Object();
    hasChanged = true;
}

void Preferences::Save() {
    // The mark can be cleared at once, because `Files` holds on to the content if writing fails.
    if (std::exchange(hasChanged, false)) Files::Keep(Path(), Values().Print());
}

// Also needed after `Files::SetFolder`, since loaded values stay those of the old folder.
void Preferences::Reload() { isLoaded = hasChanged = false; }
