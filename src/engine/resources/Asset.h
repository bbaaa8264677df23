#pragma once

#include <memory>
#include <string>
#include <unordered_map>
#include <vector>

#include "engine/base/Ref.h"

// Something that ships with the game and is shared by whoever names it. `Resources` owns it.
class Asset : public Linkable {
public:
    const std::string& Path() const { return _path; }  // as it was first asked for
    // The last part of the path.
    std::string Name() const { return _path.substr(_path.rfind('/') + 1); }
    // Does anybody still refer to it, or to a part of it?
    virtual bool IsUsed() const { return IsLinked(); }

private:
    friend class AssetGroup;
    friend class Resources;
    std::string _path;
};

// An asset that holds others, as a sheet holds its sprites. They are found both under its own path and
// singly.
class AssetGroup : public Asset {
public:
    const std::vector<std::unique_ptr<Asset>>& Members() const { return _members; }
    void Add(const std::string& path, std::unique_ptr<Asset> member);
    Asset* Find(const std::string& path) const;  // letter case doesn't matter; null if there is none
    bool IsUsed() const override;

private:
    std::vector<std::unique_ptr<Asset>> _members;
    std::unordered_map<std::string, Asset*> _byPath;  // in lower case
};

// A packed file as it is: tables, settings, level files.
class DataAsset : public Asset {
public:
    std::string Bytes;
};
