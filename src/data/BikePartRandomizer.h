#pragma once

#include <memory>
#include <vector>

class BikePartRecord;
class Fields;
class Random;

// Draws the parts that rewards give. The same seed always draws the same parts, so that a prize can be shown
// before it is given.
class BikePartRandomizer {
public:
    struct RandomBikePart {
        int BikeId = 0;  // 0: one that fits every bike
        int Chance = 0;

        void Describe(Fields& fields);
    };
    struct RandomBikeRecord {
        std::shared_ptr<BikePartRecord> Record;
        int Amount = 0;
    };

    BikePartRandomizer();

    std::shared_ptr<BikePartRecord> GetRandomBikePart(bool withUniversal, bool generateNewSeed);
    static int GenerateNewSeed(int seed);  // from 1 to 9999
    static std::shared_ptr<BikePartRecord> GetRandomPartWithSpecificSeed(int seed, bool withUniversal);
    static std::vector<RandomBikeRecord> GetRandomBikeParts(int amount, int seed, bool withUniversal);

    void Describe(Fields& fields);

    std::vector<RandomBikePart> RandomBikeParts;  // the one for every bike comes first

private:
    int GetRandomPartBikeId(Random& random, bool withUniversal) const;

    int _seed = 0;
};
