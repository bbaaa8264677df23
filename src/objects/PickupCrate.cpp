#include "objects/PickupCrate.h"

#include "engine/scene/Fields.h"

template <>
inline constexpr std::string_view EnumNames<BoostManager::BoostType>[] = {"None", "Nitro", "Revive",
                                                                          "Invincibility"};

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

static const Registered<CrateBehaviour> behaviour("CrateBehaviour");
static const Registered<PSCrate> parameters("PSCrate");
