#pragma once

#include <string>

class Fields;

// Where the game leads outside of itself, as settings/Addresses.json says.
struct Addresses {
    std::string Site;  // the game's own, which shared links begin with; ends with "/"
    std::string Store;
    std::string Social;
    std::string AdChoices;
    std::string Privacy;
    std::string Terms;
    std::string DeleteData;

    void Describe(Fields& fields);
    static const Addresses& Get();
    static void Open(const std::string& address);  // or tells the player that there is nothing yet
};
