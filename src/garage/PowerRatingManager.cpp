/*
 * Sums up the four levels of a bike as one rating by looking each up in its own table, and spends
 * an amount of rating on raising them in turn.
 */
#include "garage/PowerRatingManager.h"

static constexpr const PowerRatingManager::Rating* ratings[] = {
    &PowerRatingManager::AccelerationRating, &PowerRatingManager::AccelerationStartRating,
    &PowerRatingManager::MaxSpeedRating, &PowerRatingManager::BreakSpeedRating};

static int RatingOf(std::size_t track, int level) {
    return ratings[track]->at(static_cast<std::size_t>(level));
}

int PowerRatingManager::Calculate(const Levels& levels) {
    int sum = 0;
    for (std::size_t i = 0; i < levels.size(); ++i) sum += RatingOf(i, levels[i]);
    return sum;
}

void PowerRatingManager::IncreasePowerEvenlyBy(int amount, Levels& levels) {
    for (bool hasRisen = true; hasRisen;) {
        hasRisen = false;
        // From all zeros with 30, the first pass pays 10, 5 and 10 and skips the 20; the next pays
        // the last 5, giving levels 1, 2, 0, 1.
        for (std::size_t i = 0; i < levels.size(); ++i) {
            if (levels[i] + 1 == static_cast<int>(ratings[i]->size())) continue;
            int step = RatingOf(i, levels[i] + 1) - RatingOf(i, levels[i]);
            if (step > amount) continue;
            amount -= step;
            ++levels[i];
            hasRisen = true;
        }
    }
}
