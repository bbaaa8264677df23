#include "ads/AdService.h"

#include "app/ServerTime.h"
#include "engine/base/Text.h"

JsonNode AdService::Serialize() const {
    std::vector<std::string> bikes;
    for (int bike : Bikes) bikes.push_back(ToText(bike));
    JsonNode section = JsonNode::Object();
    section.Set("Coins", Coins);
    section.Set("Bikes", Join(bikes, ","));
    section.Set("Date", static_cast<long long>(Date.ToUnix()));
    return section;
}

void AdService::Deserialize(const JsonNode& section) {
    Coins = section["Coins"].AsInt();
    if (section.Has("Bikes")) {
        Bikes.clear();
        for (const std::string& bike : Split(section["Bikes"].AsText(), ","))
            if (auto id = ParseInt(bike)) Bikes.insert(*id);
    }
    DateTime now = ServerTime::Now();
    Date = section.Has("Date") ? DateTime::FromUnix(section["Date"].AsLong()) : now;
    if (Date.Date() >= now.Date()) return;
    Coins = 0;
    Bikes.clear();
    Date = now;
}
