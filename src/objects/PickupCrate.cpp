/*
 * Registers the crate components and lists the fields and record keys they are loaded and saved
 * by. PSCrate writes straight into its CrateBehaviour, while PSCoinCrate keeps the number itself
 * and copies it to its child on loading and on enabling.
 */
#include "objects/PickupCrate.h"

#include "engine/scene/Fields.h"

template struct Registered<CoinCrateBehaviour>;
template struct Registered<PSCoinCrate>;
template struct Registered<CrateBehaviour>;
template struct Registered<PSCrate>;

void CrateBehaviour::Describe(Fields& fields) {
    fields("count", count);
    fields("HasBooster", HasBooster);
    fields("boostType", boostType);
}

void PSCrate::Describe(Fields& fields) {
    ParameterSet::Describe(fields);
    fields("_crate", _crate);
}

void PSCrate::ListKeys(RecordKeys& keys) {
    keys("count", _crate->count);
    keys("booster", _crate->HasBooster);
    keys("type", _crate->boostType);
}

void PSCrate::OnStart() { Object().SetLocalScale(vec3(1.2f)); }

void CoinCrateBehaviour::Describe(Fields& fields) { fields("coinCount", coinCount); }

void PSCoinCrate::Load(const JsonNode& node) {
    coinCount = node["coinCount"].AsInt();
    // Without this, a number loaded after the object was enabled would stay here and not reach the
    // child.
    OnEnable();
}

JsonNode PSCoinCrate::Save() {
    JsonNode record = JsonNode::Object();
    record.Set("coinCount", coinCount);
    return record;
}

void PSCoinCrate::OnEnable() {
    if (auto behaviour = Object().Find<CoinCrateBehaviour>("CoinCrate")) behaviour->coinCount = coinCount;
}
