/*
 * Checks the helpers that work on scene objects, sprites and pools inside a running engine.
 * Resources are registered under paths in memory, so no asset files are needed. Loading and
 * destruction finish over frames, which is why several tests call Frames before looking at the
 * outcome. A Ref turns empty once its object is destroyed, and many expectations use this to see
 * what was kept and what was thrown away.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "core/extensions/EngineExtensions.h"
#include "core/extensions/EngineUiExtensions.h"
#include "core/pools/DefaultResourceProvider.h"
#include "core/resources/AtlasHelper.h"
#include "core/resources/ResourceCacheBase.h"
#include "engine/Engine.h"
#include "engine/base/Text.h"

using namespace qvt::core::extensions;
using namespace qvt::core::resources;
using testing::ElementsAre;

namespace {

void Frames(int count) {
    for (int i = 0; i < count; ++i) Engine::Frame(0.02, false);
}

// Each sprite is stored under the sheet's path plus its name, such as "icons/Brakes".
void AddSheet(const std::string& path, std::initializer_list<const char*> names) {
    auto sheet = std::make_unique<SpriteSheet>();
    for (const char* name : names) sheet->Add(path + "/" + name, std::make_unique<Sprite>());
    Resources::Add(path, std::move(sheet));
}

// Leaves a space after the last name too, which the expected strings have to include.
std::string NamesOf(const std::vector<Ref<SceneObject>>& objects) {
    std::string names;
    for (Ref<SceneObject> object : objects) names += object->Name() + " ";
    return names;
}

// Loads riders by their number, as the garage does.
class RiderCache : public ResourceCacheBase<Ref<Sprite>, int> {
public:
    // Counts loads of both kinds, so a test can tell a cached answer from a new load.
    int Loads = 0;

protected:
    static std::string PathOf(int rider) { return "riders/" + ToText(rider); }
    bool RequestLoadAsync(const int& rider) override {
        // Negative numbers are refused before anything starts, so they don't count as a load.
        if (rider < 0) return false;
        ++Loads;
        // The rider's number travels along with the request and comes back with the response,
        // which lets the cache find the entry.
        EngineResourceLoader::Default().LoadAsync<Sprite>(PathOf(rider), rider,
                                                          Ref<IAsyncResourceListener>(this));
        return true;
    }
    bool RequestLoadSync(const int& rider, Ref<Sprite>& value) override {
        ++Loads;
        // Feeds the result through the same path as an asynchronous response, so that both kinds
        // fill the entry in one place.
        OnProcessed(EngineResourceLoader::Default().Load<Sprite>(PathOf(rider), rider));
        return IsLoadedAndSuccess(rider, value);
    }
    bool FillFromResponse(const IAsyncResourceResponse& response, ResourceLoadingEntry& entry) override {
        // Done is set for failures as well; this is what keeps a missing sprite from being loaded
        // again and again.
        entry.Done = true;
        entry.Value = response.Resource.As<Sprite>();
        return entry.Success = entry.Value != nullptr;
    }
};

// Collects what it is told in one string, so both a missing and a repeated message would show.
struct Waiter : Linkable, ISpriteListener<Ref<Sprite>> {
    std::string Told;
    void OnRetrieved(const Ref<Sprite>& sprite, CacheResult result) override {
        Told += result.Success ? sprite->Name() : "none";
    }
};

}  // namespace

TEST(EngineExtensions, TurnAndRound) {
    vec2 turned = EngineExtensions::RotateByDegrees({1, 0}, {0, 0}, 90);
    EXPECT_NEAR(turned.x, 0, 1e-6);
    // A positive angle turns clockwise with y pointing up: (1, 0) by 90 degrees gives (0, -1).
    EXPECT_NEAR(turned.y, -1, 1e-6);
    vec2 euler = EngineExtensions::RotateByDegreesCenterVector({90, 0}, 0);
    EXPECT_NEAR(euler.x, 90, 0.1);
    // Halves go to the even neighbour: 2.5 becomes 2, not 3, and -2.5 becomes -2.
    EXPECT_EQ(EngineExtensions::Round(vec3(1.005f, 2.5f, -2.5f), 0), vec3(1, 2, -2));
    DoubleVector2 rounded = EngineExtensions::RoundV2({0.125f, 0.135f, 9}, 2);
    // 0.125 is an exact half and goes to the even 0.12. 0.135 as a float lies slightly above the
    // half and goes up to 0.14.
    EXPECT_EQ(std::pair(rounded.X, rounded.Y), std::pair(0.12, 0.14));
}

TEST(EngineObjctExtensions, SearchDepthFirst) {
    // Bike holds Body with Wheel2 inside, and Wheels with two children both named Wheel1.
    SceneObject& bike = SceneObject::Create("Bike");
    SceneObject& body = SceneObject::Create("Body", &bike);
    SceneObject& wheels = SceneObject::Create("Wheels", &bike);
    SceneObject& front = SceneObject::Create("Wheel1", &wheels);
    SceneObject& twin = SceneObject::Create("Wheel1", &wheels);
    SceneObject::Create("Wheel2", &body);

    using namespace EngineObjctExtensions;
    EXPECT_EQ(FindInHeirarchy(bike, "Wheel1", false), nullptr);
    // Of two equal names the later child is found, as the search takes the last child first.
    EXPECT_EQ(FindInHeirarchy(bike, "Wheel1", true), &twin);
    std::vector<Ref<SceneObject>> found;
    std::vector<std::string> groups;
    EXPECT_FALSE(FindChildren(bike, "^Tyre", found, true));
    EXPECT_TRUE(FindChildrenAdvanced(bike, "^Wheel(\\d)", found, groups, true));
    // For the same reason the children of Wheels come before Wheel2, although Body was created
    // earlier. Wheels itself has no digit and doesn't match.
    EXPECT_EQ(NamesOf(found), "Wheel1 Wheel1 Wheel2 ");
    EXPECT_THAT(groups, ElementsAre("1", "1", "2"));

    found.clear();
    // Part of a name is enough and case doesn't matter, but just direct children count: Wheel1 is
    // a grandchild and isn't found.
    EXPECT_TRUE(GetChildren(bike, "whe", found));
    EXPECT_FALSE(GetChildren(bike, "Wheel1", found));
    EXPECT_EQ(NamesOf(found), "Wheels ");

    bike.SetPosition({5, 0, 0});
    // False here means that nothing had to change, as front is a child of wheels already.
    EXPECT_FALSE(EngineExtensions::TrySetParent(front, wheels));
    EXPECT_TRUE(EngineExtensions::TrySetParent(front, nullptr));
    // Moving to the top keeps the place in the world: the 5 came from bike and is now front's own.
    EXPECT_EQ(front.Position(), vec3(5, 0, 0));
    EXPECT_TRUE(Destroy(front));
    EXPECT_FALSE(Destroy(front) || Destroy(nullptr));
}

TEST(EngineUiExtensions, TouchOnlyWhatIsThere) {
    SceneObject& parent = SceneObject::Create("parent");
    Ref<SceneObject> object = SceneObject::Create("label", &parent);
    Ref<Label> label = object->Add<Label>();
    parent.SetActive(false);
    EngineUiExtensions::TrySetText(label, "");
    // An empty text that was set still counts as having text.
    EXPECT_TRUE(label->HasText());
    EngineUiExtensions::TrySetColor(label, Color{1, 0, 0});
    EXPECT_EQ(label->Style.Colour, (Color{1, 0, 0}));
    EngineUiExtensions::TrySetSceneObjectActive(label, false);
    EXPECT_FALSE(object->Active());
    // Takes the label along, so label and object are empty from here on; the calls below have to
    // pass over them without effect.
    parent.DestroyNow();
    EngineUiExtensions::TrySetText(label, "gone");
    EngineUiExtensions::TrySetActive(object, true);
    EngineUiExtensions::TrySetSceneObjectActive(label, true);
    EngineUiExtensions::TrySetSprite({}, {});
}

TEST(AtlasHelper, FindsSpritesByNameAndForgetsThem) {
    AddSheet("icons", {"Brakes", "Jumps"});
    Ref<Sprite> brakes = AtlasHelper::GetSprite("icons", "Brakes");
    ASSERT_TRUE(brakes);
    // The part before the first colon names the sheet, the next one the sprite, and the rest is
    // ignored.
    EXPECT_EQ(AtlasHelper::GetSprite("icons:Brakes:more"), brakes);
    EXPECT_FALSE(AtlasHelper::GetSprite("icons", "Wings") || AtlasHelper::GetSprite("Brakes") ||
                 AtlasHelper::GetSprite("none", "Brakes"));
    // CleanUp spares sheets whose sprites are still referred to, so the last reference has to go
    // first.
    brakes = {};
    AtlasHelper::CleanUp();
    EXPECT_FALSE(AtlasHelper::GetSprite("icons", "Jumps"));  // nobody used the sheet any more
}

TEST(EasyObjectPool, HandsOutTheLongestIdleObject) {
    Resources::Add("coin", Template::Read("coin", R"({ "name": "Coin" })"));
    SceneObject& root = SceneObject::Create("pools");
    // Inactive while the component is added, so that poolInfo is filled before the pools start up
    // on activation.
    root.SetActive(false);
    auto& pools = root.Add<EasyObjectPool>();
    // Pool "0" holds two objects and may not grow; pool "1" keeps the defaults and does grow.
    pools.poolInfo = {{"0", Resources::Load<Template>("coin"), 2, true},
                      {"1", Resources::Load<Template>("coin")}};
    root.SetActive(true);
    EXPECT_EQ(EasyObjectPool::instance, &pools);

    Ref<SceneObject> first = pools.GetObjectFromPool("0"), second = pools.GetObjectFromPool("0");
    ASSERT_TRUE(first && second && first->IsShown());
    EXPECT_FALSE(pools.GetObjectFromPool("0") || pools.GetObjectFromPool("none"));
    // Returned first, so second has been idle longest and must come out first.
    pools.ReturnObjectToPool(second);
    pools.ReturnObjectToPool(first);
    // A repeated return must not queue the object again; if it did, the third request further down
    // would get one.
    pools.ReturnObjectToPool(second);
    EXPECT_FALSE(second->Active());
    EXPECT_EQ(pools.GetObjectFromPool("0", {1, 2, 3}, quat()), second);
    EXPECT_EQ(second->Position(), vec3(1, 2, 3));
    EXPECT_EQ(pools.GetObjectFromPool("0"), first);
    EXPECT_FALSE(pools.GetObjectFromPool("0"));
    EXPECT_NE(pools.GetObjectFromPool("1"), pools.GetObjectFromPool("1"));
}

TEST(DefaultResourceProvider, ReusesCopiesByPath) {
    Resources::Add("fx/smoke", Template::Read("fx/smoke", R"({ "name": "Smoke" })"));
    qvt::core::pools::DefaultResourceProvider provider;
    Ref<SceneObject> smoke = provider.Get("fx/smoke");
    EXPECT_TRUE(smoke && smoke->IsShown());
    EXPECT_FALSE(provider.Get("fx/none"));
    provider.Return(smoke);
    // "fire" isn't the start of "fx/smoke", so the idle copy survives; "fx/" below does match.
    provider.Clear("fire");
    EXPECT_EQ(provider.Get("fx/smoke"), smoke);
    provider.Return(smoke);
    provider.Clear("fx/");
    // Destruction takes effect with the next frame; until then the reference still holds.
    Frames(1);
    EXPECT_FALSE(smoke);

    std::vector<Ref<SceneObject>> many;
    // Makes one copy more than may lie idle, so the last one returned is surplus and gets
    // destroyed.
    for (int i = 0; i <= qvt::core::pools::DefaultResourceProvider::MostIdle; ++i)
        many.push_back(provider.Get("fx/smoke"));
    for (const auto& object : many) provider.Return(object);
    // The idle list is full by now, so an object that is already in it must not be mistaken for
    // surplus.
    provider.Return(many.front());  // is there already
    Frames(1);
    EXPECT_TRUE(many.front());
    EXPECT_FALSE(many.back());
}

TEST(ResourceCacheBase, LoadsEachKeyOnceAndTellsThoseWhoWait) {
    AddSheet("riders", {"1", "2"});
    SceneObject::Create("host").Add<FrameTaskRunner>();
    RiderCache cache;
    Waiter first, second;
    Ref<Sprite> sprite;
    EXPECT_TRUE(cache.Request(1, Ref<ISpriteListener<Ref<Sprite>>>(&first)));
    EXPECT_FALSE(cache.Request(1, Ref<ISpriteListener<Ref<Sprite>>>(&second)));
    EXPECT_FALSE(cache.GetOrRequestAsync(1, Ref<ISpriteListener<Ref<Sprite>>>(&first), sprite));
    // The first load is still running, so even the synchronous call gets nothing and starts no
    // second one.
    EXPECT_FALSE(cache.GetOrLoadSync(1, sprite));
    Frames(4);
    // Together the two strings hold a single "1": the sprite was reported once, not once for each
    // call that asked.
    EXPECT_EQ(first.Told + second.Told, "1");
    EXPECT_TRUE(cache.GetOrLoadSync(1, sprite) && cache.GetOrLoadSync(2, sprite));
    EXPECT_EQ(sprite->Name(), "2");
    // One load for key 1 and one for key 2; the synchronous call for key 1 was answered from the
    // cache.
    EXPECT_EQ(cache.Loads, 2);

    EXPECT_TRUE(cache.Request(9, Ref<ISpriteListener<Ref<Sprite>>>(&second)));
    // Request returns true although the load was refused, so IsBeingLoaded is what tells whether
    // anything is under way.
    EXPECT_TRUE(cache.Request(-1));
    EXPECT_FALSE(cache.IsBeingLoaded(-1));
    Frames(4);
    // Holding nothing but "none" also shows that the earlier "1" went to the first waiter.
    EXPECT_EQ(second.Told, "none");
    EXPECT_FALSE(cache.Request(9));  // what failed isn't tried again
}
