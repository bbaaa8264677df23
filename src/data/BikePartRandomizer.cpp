/*
 * Picks a bike id and an upgrade type with a seeded generator, then fetches the matching record
 * from the part manager. One path weighs the bikes by the chances in RandomBikeParts and uses the
 * seed kept in the object. The other takes its seed from the caller, ignores those chances and can
 * be repeated to fill a list of prizes.
 */
#include "data/BikePartRandomizer.h"

#include <algorithm>

#include "core/ServerTime.h"
#include "data/BikeData.h"
#include "data/BikePartData.h"
#include "engine/base/Log.h"
#include "engine/base/Random.h"
#include "engine/base/Text.h"
#include "engine/scene/Fields.h"

void BikePartRandomizer::RandomBikePart::Describe(Fields& fields) {
    fields("BikeId", BikeId);
    fields("Chance", Chance);
}

void BikePartRandomizer::Describe(Fields& fields) { fields("RandomBikeParts", RandomBikeParts); }

BikePartRandomizer::BikePartRandomizer() : _seed(ServerTime::Now().Millisecond()) {}

int BikePartRandomizer::GenerateNewSeed(int /*seed*/) {
    return Random(static_cast<std::uint32_t>(ServerTime::Now().Millisecond())).Next(1, 10000);
}

// Adds up the chances until the sum reaches the drawn number: with 5 and 10, a 7 passes 5 and
// stops at 15, the second entry. Without universal parts the total skips entries by BikeId 0 but
// the loop skips the first by position, so both agree only while the one entry with BikeId 0
// stands first. An empty list logs the error and gives 0.
int BikePartRandomizer::GetRandomPartBikeId(Random& random, bool withUniversal) const {
    int total = 0;
    for (const RandomBikePart& part : RandomBikeParts)
        if (withUniversal || part.BikeId != 0) total += part.Chance;
    int drawn = random.Next(0, total + 1);
    int sum = 0;
    for (std::size_t i = withUniversal ? 0 : 1; i < RandomBikeParts.size(); ++i) {
        sum += RandomBikeParts[i].Chance;
        if (drawn <= sum) return RandomBikeParts[i].BikeId;
    }
    Log::Error("no prize has the number " + ToText(drawn) + " of " + ToText(sum));
    return 0;
}

std::shared_ptr<BikePartRecord> BikePartRandomizer::GetRandomBikePart(bool withUniversal,
                                                                      bool generateNewSeed) {
    // If no new seed is asked for, the old one starts the generator afresh, so a repeated call
    // makes the same draws.
    if (generateNewSeed) _seed = GenerateNewSeed(_seed);
    Random random(static_cast<std::uint32_t>(_seed));
    int bikeId = GetRandomPartBikeId(random, withUniversal);
    int type = random.Next(0, BikeUpgradeTypeCount);
    return BikePartManager::data().GetPartRecord(type, bikeId);
}

std::shared_ptr<BikePartRecord> BikePartRandomizer::GetRandomPartWithSpecificSeed(int seed,
                                                                                  bool withUniversal) {
    // The wheel draws its prize by the same seed, which must not decide on the part as well.
    Random random(~static_cast<std::uint32_t>(seed));
    int type = random.Next(0, BikeUpgradeTypeCount);
    int bikeId = random.Next(withUniversal ? 0 : 1, BikeLineupManager::LengthOfBikes() + 1);
    return BikePartManager::data().GetPartRecord(type, bikeId);
}

std::vector<BikePartRandomizer::RandomBikeRecord> BikePartRandomizer::GetRandomBikeParts(int amount, int seed,
                                                                                         bool withUniversal) {
    std::vector<RandomBikeRecord> parts;
    for (int i = 0; i < amount; ++i) {
        // Seed 100 with an amount of 3 uses 100, 101 and 102, so a larger amount extends the same
        // row of draws.
        auto record = GetRandomPartWithSpecificSeed(seed + i, withUniversal);
        if (!record) continue;
        // Compares the pointers, not the contents of the records.
        auto same = std::ranges::find(parts, record, &RandomBikeRecord::Record);
        if (same == parts.end()) {
            parts.push_back({std::move(record), 1});
        } else {
            ++same->Amount;
        }
    }
    return parts;
}
