// pack_texts ASSETS TARGET: takes over what the game reads as text: templates, tables, settings, languages.
//
// A table may be written in parts, so that two people rarely need the same file: the folder
// "Sounds/SoundData.parts" becomes the table "Sounds/SoundData", and each folder of "languages" one language.
// The lines of such a table are rows "key|value|..", and each key stands in one part only. A first line that
// all parts share is the table's head. What hasn't been translated yet stays English.

#include <algorithm>
#include <iostream>
#include <iterator>
#include <map>
#include <set>

#include "ToolFiles.h"
#include "engine/base/Text.h"

namespace fs = std::filesystem;

namespace {

constexpr std::pair<const char*, const char*> Folders[] = {
    {"templates", "templates"},   {"materials", "materials"}, {"physics", "physics"},
    {"animations", "animations"}, {"tables", "data"},         {"settings", "data"},
    {"streaming", "streaming"}};
constexpr const char* List = "texts.list";  // what the last run has made

int mistakes = 0;

void Report(const fs::path& file, std::size_t line, const std::string& problem) {
    std::cerr << file.string() << ":" << line << ": " << problem << '\n';
    ++mistakes;
}

std::vector<std::string> ReadLines(const fs::path& file) {
    std::vector<std::string> lines = Split(ReplaceAll(ReadFile(file), "\r", ""), "\n");
    while (!lines.empty() && lines.back().empty()) lines.pop_back();
    return lines;
}

std::vector<fs::path> FilesIn(const fs::path& folder) {
    std::vector<fs::path> files;
    for (const auto& entry : fs::directory_iterator(folder))
        if (!entry.path().filename().string().starts_with('.')) files.push_back(entry.path());
    std::sort(files.begin(), files.end());
    return files;
}

std::string KeyOf(const std::string& row) { return row.substr(0, row.find('|')); }

std::string JoinParts(const fs::path& folder) {
    std::string table, head;
    std::map<std::string, fs::path> keys;
    for (const fs::path& file : FilesIn(folder)) {
        std::vector<std::string> lines = ReadLines(file);
        for (std::size_t i = 0; i < lines.size(); ++i) {
            if (lines[i].empty() || (i == 0 && lines[i] == head)) continue;
            if (table.empty()) head = lines[i];
            std::string key = KeyOf(lines[i]);
            if (key.size() == lines[i].size()) Report(file, i + 1, "a row is written key|value");
            auto [before, isNew] = keys.emplace(key, file);
            if (!isNew) Report(file, i + 1, "\"" + key + "\" stands in " + before->second.string() + " too");
            table += lines[i] + "\n";
        }
    }
    return table;
}

class Target {
public:
    explicit Target(fs::path folder) : _folder(std::move(folder)) {}

    // The game finds a file by its path without extension and letter case, so that must be unique.
    void Write(const fs::path& name, const std::string& bytes, const fs::path& source) {
        fs::path path = name;
        auto [before, isNew] = _sources.emplace(ToLower(path.replace_extension().string()), source);
        if (!isNew) Report(source, 1, "the game can't tell it from " + before->second.string());
        _list += name.string() + "\n";
        _names.insert(name.string());
        WriteIfChanged(_folder / name, bytes);
    }

    // What was made before from files that are gone.
    void RemoveOthers() {
        if (fs::exists(_folder / List))
            for (const std::string& name : ReadLines(_folder / List))
                if (!_names.contains(name)) fs::remove(_folder / name);
        WriteFile(_folder / List, _list);
    }

private:
    fs::path _folder;
    std::map<std::string, fs::path> _sources;
    std::set<std::string> _names;
    std::string _list;
};

std::set<std::string> KeysOf(const std::vector<std::string>& rows) {
    std::set<std::string> keys;
    std::ranges::transform(rows, std::inserter(keys, keys.end()), KeyOf);
    return keys;
}

// That is no mistake, but the translator wants to know. A new language lacks almost everything.
void ReportMissing(const fs::path& language, const std::vector<std::string>& keys) {
    constexpr std::size_t most = 12;
    if (keys.empty()) return;
    std::cerr << language.string() << " lacks " << keys.size() << (keys.size() == 1 ? " text:" : " texts:");
    for (std::size_t i = 0; i < std::min(keys.size(), most); ++i) std::cerr << " \"" << keys[i] << '"';
    std::cerr << (keys.size() > most ? " ..\n" : "\n");
}

// What a language lacks is said in English.
void PackLanguages(const fs::path& folder, const fs::path& name, Target& target) {
    const std::string english = JoinParts(folder / "en");
    const std::vector<std::string> rows = Split(english, "\n");
    const std::set<std::string> known = KeysOf(rows);
    for (const fs::path& entry : FilesIn(folder)) {
        std::string table = entry.filename() == "en" ? english : JoinParts(entry);
        const std::set<std::string> own = KeysOf(Split(table, "\n"));
        std::vector<std::string> missing;
        for (const std::string& row : rows)
            if (!own.contains(KeyOf(row))) {
                missing.push_back(KeyOf(row));
                table += row + "\n";
            }
        ReportMissing(entry, missing);
        for (const std::string& key : own)
            if (!known.contains(key))
                std::cerr << entry.string() << " has \"" << key << "\", which English lacks\n";
        target.Write(name / (entry.filename().string() + ".txt"), table, entry);
    }
}

void Pack(const fs::path& folder, const fs::path& name, Target& target) {
    for (const fs::path& entry : FilesIn(folder)) {
        fs::path packed = name / entry.filename();
        if (!fs::is_directory(entry)) {
            target.Write(packed, ReadFile(entry), entry);
        } else if (entry.extension() == ".parts") {
            target.Write(packed.replace_extension(".txt"), JoinParts(entry), entry);
        } else {
            Pack(entry, packed, target);
        }
    }
}

}  // namespace

int main(int argc, char** argv) try {
    if (argc != 3) return 2;
    Target target(argv[2]);
    fs::path assets = argv[1];
    for (auto [folder, name] : Folders)
        if (fs::exists(assets / folder)) Pack(assets / folder, name, target);
    if (fs::exists(assets / "languages"))
        PackLanguages(assets / "languages", "data/Localization/Languages", target);
    target.RemoveOthers();
    return mistakes ? 1 : 0;
} catch (const std::exception& error) {
    std::cerr << error.what() << '\n';
    return 1;
}
