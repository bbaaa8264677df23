#pragma once

namespace qvt::core {

// A record that a repository finds by its number. Below 1 it has none yet.
struct IHaveID {
    int ID = 0;
};

}  // namespace qvt::core
