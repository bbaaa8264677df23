#pragma once

class BikeForStarsOfferManager {
public:
    static void Init() {}
};
