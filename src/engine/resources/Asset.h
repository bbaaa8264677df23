#pragma once

#include <string>
#include <vector>

#include "engine/base/Ref.h"

// Something that ships with the game and is shared by whoever names it. `Resources` owns it.
class Asset : public Linkable {
public:
    const std::string& Path() const { return _path; }  // as it was first asked for
    // The last part of the path.
    std::string Name() const { return _path.substr(_path.rfind('/') + 1); }

private:
    friend class Resources;
    std::string _path;
};

// A packed file as it is: tables, settings, level files.
class DataAsset : public Asset {
public:
    std::string Bytes;
};
