/*
 * Creates a bike from its template under BikeContainer and makes it either the player's or a
 * ghost's. LoadBike picks the record and the template; then SetUpPlayer adds input, stats and the
 * camera, or SetUpGhost hands over a recorded ride and lets Strip reduce the bike to what that
 * ride needs. PlayerBike and aiCount carry over from call to call and Strip reads them, so the
 * order in which bikes are loaded matters.
 */
#include "bike/BikeManager.h"

#include "bike/AngleCorrectionTest.h"
#include "bike/BikeCamera.h"
#include "bike/BikeControl.h"
#include "bike/BikeDirtBehaviour.h"
#include "bike/BikeEntityTrigger.h"
#include "bike/BikeInputDevice.h"
#include "bike/BikeInputFile.h"
#include "bike/BikeStateData.h"
#include "bike/BikeWheelTrigger.h"
#include "bike/GameReplay.h"
#include "bike/RagdollBehaviour.h"
#include "bike/RiderAnimationControl.h"
#include "bike/RiderBoosterBehaviour.h"
#include "bike/RiderLimb.h"
#include "core/Utils.h"
#include "data/BikeData.h"
#include "data/DataManager.h"
#include "data/LocationData.h"
#include "data/OnlineProfile.h"
#include "data/RaceState.h"
#include "engine/animation/Animator.h"
#include "engine/base/Text.h"
#include "engine/physics/Joint.h"
#include "engine/physics/Layers.h"
#include "engine/render/Renderer.h"
#include "engine/resources/Resources.h"
#include "engine/scene/Scene.h"
#include "engine/scene/Template.h"
#include "engine/storage/Files.h"

template struct Registered<BikeInput>;

static constexpr float GhostAlpha = 0.45f;

// Writes the default name back into name when it falls back, so that LoadBike names the new object
// after the template in use. The result is null if the default is missing too, and LoadBike then
// creates nothing.
static Ref<Template> FindTemplate(std::string& name) {
    Ref<Template> found = Resources::Load<Template>("Prefabs/Bikes/" + name);
    if (found) return found;
    Utils::LogError("there is no bike Prefabs/Bikes/" + name + "; the usual one takes its place");
    name = BikeData::DefaultBikePrefabName;
    found = Resources::Load<Template>("Prefabs/Bikes/" + name);
    if (!found) Utils::LogError("there is no bike Prefabs/Bikes/" + name);
    return found;
}

void BikeManager::LoadBike(bool playerControlled, std::shared_ptr<LocationRecord> locationRecord,
                           const std::string& /*inputData*/, std::shared_ptr<BikeRecord> bikeRecord) {
    // Without a record the first bike of the lineup is ridden; with an empty lineup nothing is
    // created.
    if (!bikeRecord) {
        if (BikeLineupManager::LengthOfBikes() == 0) return Utils::LogError("there are no bikes");
        bikeRecord = BikeLineupManager::data().GetBike(0);
    }
    std::string name = bikeRecord->BikePrefabRecord->BikePrefabName;
    Ref<Template> source = FindTemplate(name);
    Ref<SceneObject> container = Scene::Find("BikeContainer");
    if (!source || !container) return;
    // An empty container starts a new set of bikes. A count left over from the last set would make
    // Strip treat the first ghost as a later one.
    if (container->ChildCount() == 0) {
        PlayerBike = nullptr;
        aiCount = 0;
    }
    SceneObject& root = source->Create(container.Get());
    root.SetName(name);
    if (playerControlled) {
        RaceState::RaceBike = bikeRecord;
        SetUpPlayer(root, locationRecord, *bikeRecord);
    } else {
        SetUpGhost(root);
    }
}

void BikeManager::SetUpPlayer(SceneObject& root, const std::shared_ptr<LocationRecord>& locationRecord,
                              BikeRecord& bikeRecord) {
    PlayerBike = root;
    Ref<SceneObject> bike = root.Find("Bike");
    if (bike) {
        bike->Add<BikeInputDevice>();
        if (auto marker = bike->Get<BikeInput>()) marker->Destroy();
        if (auto dirt = root.Get<BikeDirtBehaviour>()) {
            dirt->SetData(locationRecord);
            dirt->Init();
        }
        if (auto control = bike->Get<BikeControl>())
            control->SetStats(bikeRecord.Upgrades, bikeRecord.Features);
    }
    if (auto camera = Scene::FindComponent<BikeCamera>()) {
        camera->SetTarget(bike ? bike : Ref<SceneObject>(root), false);
    } else {
        Utils::LogError("the scene has no BikeCamera");
    }
    bikeRecord.JustUsed(BikeRecord::UnlockReason::None);
}

void BikeManager::LoadBestRide(const std::string& level) {
    if (!Files::Exists(DataManager::AssemblePath(level + "_best", true))) return;
    std::shared_ptr<BikeRecord> bike;
    // A level with no stored choice leaves bike null, and LoadBike then takes the first of the
    // lineup.
    auto stored = DataManager::_singleSelectedBike.find(level);
    if (stored != DataManager::_singleSelectedBike.end())
        BikeLineupManager::data().GetBikeByID(ParseInt(stored->second).value_or(-1), bike);
    LoadBike(false, nullptr, "", bike);
}

void BikeManager::LoadRide(SceneObject& ghost) {
    auto ride = DataManager::LoadLevelBikeGhost();
    // Without a ghost for this level an empty ride takes its place, so that EnemyReplayData isn't
    // left null and the bike still gets its BikeInputFile.
    if (!ride) ride = std::make_shared<ReplayData>();
    OnlineProfile::EnemyReplayData = ride;
    ghost.GetOrAdd<BikeInputFile>().SetData(ride->Replay);
}

void BikeManager::SetUpGhost(SceneObject& root) {
    AIBike = root;
    Ref<SceneObject> bike = root.Find("Bike");
    if (!bike) return;
    bike->SetTag("AI");
    LoadRide(*bike);
    if (auto marker = bike->Get<BikeInput>()) marker->Destroy();
    Strip(root, *bike);
    // Counted only after Strip, which has to see 0 for the first ghost. The trigger below also
    // waits for Strip, whose list of kept types doesn't name it.
    ++aiCount;
    if (Ref<SceneObject> trigger = bike->Find("entity_trigger")) trigger->Add<AIBikeEntityTrigger>();
    if (Ref<SceneObject> shadow = bike->Find("Shadow")) shadow->SetActive(false);
}

// What a ghost still needs of its bike, besides bodies, joints, shapes and pictures.
template <class... Kept>
static bool IsAnyOf(const Component& component) {
    // The cast also accepts types derived from a listed one, so a new kind of Collider, say, is
    // kept without an entry of its own.
    return (dynamic_cast<const Kept*>(&component) || ...);
}

static bool IsKept(const Component& component) {
    return IsAnyOf<RigidBody, Collider, Joint, Renderer, Animator, BikeControl, BikeInput, BikeInputDevice,
                   BikeInputFile, BikeStateData, RiderAnimationControl, AngleCorrectionTest, RiderLimb,
                   RiderBoosterBehaviour, BikeWheelTrigger, RagdollBehaviour>(component);
}

void BikeManager::Strip(SceneObject& t, const SceneObject& temp) {
    for (int i = 0; i < t.ChildCount(); ++i) Strip(t.Child(i), temp);
    if (t.HasTag("PlayerRagdoll") || t.Name() == "ExhaustSmoke" || t.Name() == "magnet_trigger")
        t.SetActive(false);
    // Bodies with a circle shape keep their layer only on the first ghost, and only without a
    // player's bike: aiCount is still 0 then, but 1 for the next ghost, whose circles go to
    // Nothing.
    bool keepsRolling = !PlayerBike && aiCount == 0 && t.Get<RigidBody>() && t.Get<CircleCollider>();
    if (t.Layer() != Layers::Find("Ragdoll") && !keepsRolling) t.SetLayer(Layers::Find("Nothing"));
    for (const Ref<Component>& component : t.GetAll<Component>())
        if (!IsKept(*component)) component->Destroy();
    // Multiplying keeps the differences between pictures: an alpha of 1 becomes 0.45, one of 0.5
    // becomes 0.225. Stripping the same bike twice would fade it twice.
    for (const Ref<SpriteRenderer>& picture : t.GetAll<SpriteRenderer>()) picture->Tint.a *= GhostAlpha;
    // Only bikes have the orders from 20 to 40. All of a ghost lies below the player, and above the rest.
    for (const Ref<Renderer>& part : t.GetAll<Renderer>())
        if (part->SortingOrder >= 20 && part->SortingOrder <= 40)
            part->SortingOrder = 19 + part->SortingOrder / 100;
}
