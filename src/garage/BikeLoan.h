#pragma once

#include <memory>

class BikeRecord;

// A locked bike that is lent for one race. It is marked only once the race really loads, and afterwards the
// player is back on the bike that he had before.
class BikeLoan {
public:
    static void Ask(std::shared_ptr<BikeRecord> bike);  // while the former one is still chosen
    static void BeginRace();                            // also of a race without a loan
    static void End();
    static std::shared_ptr<BikeRecord> PlayersChoice();  // the former one during a loan

private:
    static inline std::shared_ptr<BikeRecord> _asked;
    static inline std::shared_ptr<BikeRecord> _lent;
    static inline std::shared_ptr<BikeRecord> _former;
};
