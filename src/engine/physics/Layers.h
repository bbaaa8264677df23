#pragma once

#include <cstdint>
#include <initializer_list>
#include <string>
#include <string_view>

// The 32 layers that an object can lie on, and which of them meet. The game names them; until then all meet
// all.
class Layers {
public:
    struct Layer {
        int number;
        std::string_view name;
        std::initializer_list<int> meets;  // taken both ways
    };
    static bool Define(std::initializer_list<Layer> layers);

    static int Find(std::string_view name);  // -1 if there is none
    static std::uint32_t Mask(std::initializer_list<std::string_view> names);
    static bool Meet(int a, int b);

    static constexpr std::uint32_t All = ~0u;
};
