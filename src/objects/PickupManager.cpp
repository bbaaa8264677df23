/*
 * Takes pickups by the name of their object, puts them back, and works out what they are worth.
 * PickUp adds plain coins to CoinsCollected at once, but a crate goes into Crates and is paid for
 * later. ResetPickups sets both and then shows or hides every pickup to match. At the finish
 * CashCratesIn hands out the boosters and, if there were some, moves the crate coins into
 * CoinsCollected.
 */
#include "objects/PickupManager.h"

#include <algorithm>

#include "bike/BikeStateData.h"
#include "data/LevelData.h"
#include "data/LevelState.h"
#include "engine/physics/Collider.h"
#include "engine/render/Renderer.h"
#include "engine/scene/Scene.h"
#include "objects/PSCollectible.h"
#include "objects/PSPreloadObject.h"
#include "objects/PickupBehaviour.h"
#include "objects/PickupCrate.h"
#include "race/BoostManager.h"
#include "race/GameManager.h"
#include "ui/AudioController.h"

using BoostType = BoostManager::BoostType;

// The texts are the kinds under which opened crates are kept, so KindOf, CoinCrateAmount and
// CashCratesIn must all go through this table.
static const std::pair<BoostType, const char*> boosters[] = {
    {BoostType::Nitro, "Nitro"}, {BoostType::Revive, "Revive"}, {BoostType::Invincibility, "Invincibility"}};

// The old booster crates, each of which is there once in a level.
struct BoostCrate {
    const char* name;
    const char* kind;
    // Points at the flag in the level's progress that tells whether this crate is gone;
    // IsStillThere reads it.
    bool LevelCollected::*isGone;
};
static const BoostCrate boostCrates[] = {
    {"Boost_magnet_crate", "magnet", &LevelCollected::BoostMagnetCrateCollected},
    {"Boost_invincibility_crate", "invincibility", &LevelCollected::BoostInvincibilityCrateCollected},
    {"Boost_ice_crate", "ice", &LevelCollected::BoostIceCrateCollected},
    {"Boost_fuel_crate", "fuel", &LevelCollected::BoostFuelCrateCollected},
};

// Null while no level is selected, so callers must check it before use.
static LevelCollected* Progress() {
    const auto& level = LevelLineupManager::data().SelectedRecord();
    return level ? &level->LevelCollected : nullptr;
}

// Adds up what the opened crates of one kind hold, not how many crates there are: two of 10 and 15
// give 25.
static int Contents(const std::string& kind) {
    int sum = 0;
    for (const OpenedCrate& crate : PickupManager::Crates) sum += crate.Kind == kind ? crate.Count : 0;
    return sum;
}

// --- Taking ---

static std::string KindOf(const std::string& name, const CrateBehaviour& crate) {
    // An empty result means that the name is no known crate, and PickUp then records nothing. Only
    // "CoinCrateOnce" is asked for boosters.
    if (name == "CoinCrate") return "coin";
    if (name == "CoinCrateOnce") {
        for (const auto& [type, kind] : boosters)
            if (crate.HasBooster && crate.boostType == type) return kind;
        return "coinOnce";
    }
    for (const BoostCrate& boost : boostCrates)
        if (name == boost.name) return boost.kind;
    return {};
}

static void Hide(SceneObject& pickup) {
    // A pickup with this component looks after its own picture; for others the sprites under the
    // parent go dark, as the picture may lie beside the touched part.
    if (Ref<PickupBehaviour> behaviour = pickup.Get<PickupBehaviour>()) return behaviour->MarkAsCollected();
    if (pickup.Parent())
        for (const auto& picture : pickup.Parent()->GetAllInChildren<SpriteRenderer>(true))
            picture->SetEnabled(false);
    GameManager::ShowChildren(pickup, false);
}

void PickupManager::PickUp(SceneObject& pickup) {
    auto earn = [](int coins, const char* sound) {
        CoinsCollected += coins;
        AudioController::PlaySound(sound, 0);
    };
    const std::string& name = pickup.Name();
    if (name == "Coin") earn(1, "PickupCoin");
    // The amount is kept on the parent, so an object of this name needs a parent with a
    // CoinX2Behaviour.
    if (name == "CoinX2") earn(pickup.Parent()->Get<CoinX2Behaviour>()->coinAmount, "PickupCoin2x");
    if (name == "Money_5") earn(Money_5, "PickupCoin2x");
    if (name == "Money_10") earn(Money_10, "PickupCoin2x");
    if (name == "Money_20") earn(Money_20, "PickupCoin2x");
    if (name == "DiamondEgg") {
        if (Progress()) Progress()->DiamondEggCollected = true;
        AudioController::PlaySound("PickupGoldenHelmet", 0);
    }
    if (Ref<CrateBehaviour> crate = pickup.Get<CrateBehaviour>()) {
        if (std::string kind = KindOf(name, *crate); !kind.empty()) {
            // The object is kept along with its kind, so that IsOpen can find this very crate
            // again after a reset.
            Crates.push_back({pickup, kind, crate->count});
            AudioController::PlaySound("PickupBox", 0);
        }
    }
    // This also happens to a pickup whose name earned nothing. With its collider off it can't be
    // touched a second time.
    Hide(pickup);
    if (Ref<Collider> own = pickup.Get<Collider>()) own->SetEnabled(false);
}

// --- Putting back ---

static bool IsStillThere(const std::string& name) {
    const LevelCollected* progress = Progress();
    // With no level selected there is no progress to ask, and everything is put back.
    if (!progress) return true;
    if (name == "DiamondEgg") return !progress->DiamondEggCollected;
    for (const BoostCrate& boost : boostCrates)
        if (name == boost.name) return !(progress->*boost.isGone);
    if (name != "CoinCrateOnce") return true;
    // Progress() was not null, so a record is selected here. In multiplayer this crate is never
    // put back; in edit mode it is, even if collected.
    if (LevelLineupManager::data().SelectedRecord()->IsMultiplayer()) return false;
    return LevelState::isEditMode || !progress->CoinCrateCollected;
}

static bool IsOpen(const SceneObject& pickup) {
    // Compares the objects themselves, since many crates share one name.
    return std::ranges::any_of(PickupManager::Crates,
                               [&](const OpenedCrate& crate) { return crate.Crate.Get() == &pickup; });
}

static void PutBack(SceneObject& pickup) {
    // A crate the rider has already opened stays hidden, and so does one that is gone from this
    // level for good.
    bool show = !IsOpen(pickup) && IsStillThere(pickup.Name());
    GameManager::ShowChildren(pickup, show);
    if (pickup.Parent())
        for (const auto& picture : pickup.Parent()->GetAllInChildren<SpriteRenderer>(true))
            picture->SetEnabled(show);
    if (Ref<Collider> own = pickup.Get<Collider>()) own->SetEnabled(show);
    if (Ref<PickupBehaviour> behaviour = pickup.GetInChildren<PickupBehaviour>(true)) behaviour->Reset();
    if (Ref<PSPreloadObject> group = pickup.GetInParents<PSPreloadObject>()) group->Reset();
}

void PickupManager::ResetPickups(int coins, std::vector<OpenedCrate> crates) {
    CoinsCollected = coins;
    // Must come before the loop below, because PutBack looks in Crates to see what stays open.
    Crates = std::move(crates);
    LandingBonuses = StuntBonuses = 0;
    for (const Ref<SceneObject>& pickup : Scene::FindAllWithTag("Pickup", true)) PutBack(*pickup);
    for (const Ref<PSCollectible>& collectible : Scene::FindComponents<PSCollectible>(true)) {
        collectible->Object().SetActive(false);  // it may be half taken
        collectible->Object().SetActive(true);
    }
}

// --- What it is worth ---

int PickupManager::CoinCrateAmount() {
    // With 30 coins in one crate and 20 in another this is 50, unless a booster replaces it below.
    // If a booster's type has the number 3, two of them make it -3002.
    int amount = Contents("coin") + Contents("coinOnce");
    // One number can tell of one type only: if several were collected, the last in the table wins.
    for (const auto& [type, kind] : boosters)
        if (Contents(kind) > 0) amount = -1000 * static_cast<int>(type) - Contents(kind);
    return amount;
}

// A negative amount tells of boosters and so is worth no coins.
int PickupManager::CrateCoins() { return std::max(CoinCrateAmount(), 0); }
int PickupManager::GetRewardForDoubleRewards() { return CoinsCollected + CrateCoins(); }

void PickupManager::CashCratesIn() {
    bool hasBooster = false;
    for (const auto& [type, kind] : boosters) {
        // Booster crates stay in Crates afterwards, so a second call would hand them out again.
        BoostManager::AddBoost(type, Contents(kind), true);
        hasBooster = hasBooster || Contents(kind) > 0;
    }
    if (Progress() && (hasBooster || Contents("coinOnce") > 0)) Progress()->CoinCrateCollected = true;
    // Without boosters the coin crates stay listed, as CrateCoins still counts them. With 40
    // coins, a crate of 25 and a booster, it gives 0, so the 25 move over and the reward becomes
    // 65 instead of 40.
    if (!hasBooster) return;
    // The amount of the crates now tells of boosters, so their coins count with the others.
    for (const char* kind : {"coin", "coinOnce"}) {
        CoinsCollected += Contents(kind);
        // Once added, these crates must go, or their coins could be counted again.
        std::erase_if(Crates, [&](const OpenedCrate& crate) { return crate.Kind == kind; });
    }
}

void PickupManager::GiveCoinsForTricks(int amount) {
    // Tricks after the finish earn nothing; if there is no player state, the coins do count.
    if (GameManager::playerState && GameManager::playerState->finished) return;
    CoinsCollected += amount;
}
