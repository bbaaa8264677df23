/*
 * Loads bundles and packed files from a small local HTTP server and checks caching, progress,
 * failures and shutdown. The Downloads fixture numbers its replies, so a picture called Sale2
 * shows that the server was asked twice. Nothing moves on by itself: WaitUntil runs engine frames
 * until a condition holds, while the server answers on other threads. The cache, the cacher and
 * the listeners defined here stand at the receiving end of the loaders and record what reaches
 * them.
 */
#include <gtest/gtest.h>
#include <unistd.h>

#include <thread>

#include "core/HttpRequestBase.h"
#include "core/resources/AssetBundleLoader.h"
#include "core/resources/ResourceLoader.h"
#include "engine/Engine.h"
#include "engine/base/Bytes.h"
#include "engine/base/Text.h"
#include "engine/render/SheetFile.h"
#include "engine/render/Sprite.h"
#include "engine/scene/SceneObject.h"
#include "engine/storage/Files.h"
#include "support/LocalServer.h"

using namespace qvt::core::resources;

namespace {

// Builds a valid sheet of one pixel; the name is the one thing that differs between replies, so it
// tells them apart.
std::string OnePicture(const std::string& name) {
    SheetFile sheet;
    sheet.pages.push_back({1, 1, false, PackBytes(std::string(4, '\xFF'))});
    sheet.pictures.push_back({name, 0, 0, 0, 1, 1});
    return sheet.Write();
}

// Banners by their version; the server counts how often it is asked.
class BannerCache : public AssetBundleCacheBase<std::string, std::string> {
public:
    // Must be set before the first request, as GetAddress builds the URL from it.
    std::string Server;
    // With 0 the bundle is accepted whatever its bytes; another value has to match them.
    std::uint32_t Crc = 0;
    // Counts failed responses too, which gives a test something to wait for when no value will
    // ever arrive.
    int Answers = 0;

    void OnProcessed(const IAsyncResourceResponse& response) override {
        ++Answers;
        // The base has to see the response as well, or the entry would stay unfinished.
        ResourceCacheBase::OnProcessed(response);
    }

protected:
    bool GetAddress(const std::string& version, ResourceBundleAddress& address) const override {
        address = {Server + "/banner", false, Crc, version, "banner"};
        // An empty version has no address, so nothing can be fetched for it.
        return !version.empty();
    }
    bool FillFromResponse(const IAsyncResourceResponse& response, ResourceLoadingEntry& entry) override {
        entry.Done = entry.Success = true;
        // The picture's name becomes the value, so "Sale1" tells which reply the banner came from.
        entry.Value = response.Resource.As<SpriteSheet>()->Members().front()->Name();
        return true;
    }
};

// A server for bundles, and a player's folder that is gone after the test.
struct Downloads : testing::Test {
    // Atomic, because the server's threads change it while the test reads it.
    std::atomic<int> asked = 0;
    std::atomic<bool> isHeld = false;  // halfway through a reply
    LocalServer server;
    std::string address;
    Component& host = SceneObject::Create("host").Add<FrameTaskRunner>();

    void SetUp() override {
        server.Get("/banner", [&](const httplib::Request&, httplib::Response& response) {
            std::string bytes = OnePicture("Sale" + std::to_string(++asked));
            // The provider runs after this handler has returned, so it captures its own copy of
            // the bytes.
            response.set_content_provider(
                bytes.size(), "application/octet-stream",
                [this, bytes](std::size_t offset, std::size_t length, httplib::DataSink& sink) {
                    while (offset > 0 && isHeld) std::this_thread::sleep_for(std::chrono::milliseconds(1));
                    // The first call sends half and later ones the rest. While isHeld is set, the
                    // client therefore sits at exactly half of the bytes.
                    return sink.write(bytes.data() + offset, offset > 0 ? length : length / 2);
                });
        });
        address = server.Start();
        Files::SetFolder(testing::TempDir() + "dirtwing-bundles-" + std::to_string(getpid()));
    }
    void TearDown() override {
        Files::DeleteFolder(Files::Folder());
        server.Stop();
    }

    // Gives up quietly after 500 rounds, about a second or more, so the caller has to check the
    // outcome itself. The short sleep gives the server's threads time to answer between frames.
    static void WaitUntil(const std::function<bool()>& isDone) {
        for (int i = 0; i < 500 && !isDone(); ++i) {
            Engine::Frame(0.02, false);
            std::this_thread::sleep_for(std::chrono::milliseconds(2));
        }
    }
};

// Keeps cached data in memory by name, in place of files.
struct Cacher : qvt::core::loading::ICacher {
    std::map<std::string, std::string> Kept;
    using Request = qvt::core::loading::CacheRequest;
    bool CacheExists(const Request& request) override { return Kept.contains(request.Name); }
    std::string GetFromCache(const Request& request) override { return Kept.at(request.Name); }
    bool SaveInCache(const Request& request) override {
        // An existing name keeps its old data, and the result is then false.
        return Kept.emplace(request.Name, request.Data).second;
    }
};

// Throws from the callbacks of both loaders, to show that one bad listener doesn't stop the
// others.
struct FailingListener : Linkable, IAsyncResourceListener, qvt::core::loading::INewResourceListener {
    void OnProcessed(const IAsyncResourceResponse&) override { throw std::runtime_error("no picture"); }
    void OnLoadingDone(const qvt::core::loading::SimpleResourceRequest&) override {
        throw std::runtime_error("no picture");
    }
};

struct Question : HttpRequestBase {
    std::string Reply;
    void RequestCallback(bool success, const std::string&, const std::string& body, int other) override {
        // Three bytes of the body are enough to recognise a reply; the number shows that the
        // caller's value came back with it.
        Reply += (success ? body.substr(0, 3) : "none") + ToText(other) + " ";
    }
};

}  // namespace

TEST_F(Downloads, OfBundlesHappenOncePerVersionAndRefuseDamagedOnes) {
    BannerCache cache;
    cache.Server = address;
    cache.AssetBundleLoader = std::make_shared<AssetBundleLoader>();
    EXPECT_FALSE(cache.TryFetch(""));
    EXPECT_TRUE(cache.TryFetch("v1"));
    WaitUntil([&] { return cache.IsFetched("v1"); });
    EXPECT_FALSE(cache.TryFetch("v1"));
    std::string banner;
    // The bundle was fetched above, so this request is served from what is stored and asked stays
    // at 1.
    EXPECT_TRUE(cache.Request("v1"));
    WaitUntil([&] { return cache.IsLoadedAndSuccess("v1", banner); });
    EXPECT_EQ(banner, "Sale1");
    EXPECT_EQ(asked, 1);

    // A checksum that doesn't fit: the server is asked, but the bundle is neither loaded nor kept.
    cache.Crc = 12345;
    EXPECT_TRUE(cache.Request("v2"));
    // Waiting for the value would run into the time limit, since a refused bundle never gets one.
    // The first answer came from requesting "v1"; fetching didn't count.
    WaitUntil([&] { return cache.Answers == 2; });
    EXPECT_EQ(asked, 2);
    EXPECT_FALSE(cache.IsLoadedAndSuccess("v2", banner));
    EXPECT_FALSE(cache.IsFetched("v2"));
}

TEST_F(Downloads, AndPackedResourcesComeThroughOneLoader) {
    using namespace qvt::core::loading;
    // Both paths exist, so the result shows which one was taken: the asynchronous load prefers the
    // holder below the path, the synchronous one takes the path itself.
    for (const char* path : {"ui/icons", "ui/icons/spriteholder"})
        Resources::Add(path, SpriteSheet::Read(path, OnePicture("Coin")));
    auto cacher = std::make_shared<Cacher>();
    ResourceLoader loader(host, cacher);
    // Shared by all loads below: its Name finds the entry in the cacher, and changing its Data
    // later makes the bundle count as a new version.
    auto cached = std::make_shared<CacheRequest>(CacheRequest{"banner"});
    auto load = [&](const std::string& url, LoadingSource source, LoadingMode mode = LoadingMode::Async) {
        auto request = loader.Load<SpriteSheet>({url, source, mode, {}, "", cached});
        WaitUntil([&] { return request->Status > ResourceLoadingStatus::Loading; });
        loader.Unload(request->Address);
        return request;
    };
    EXPECT_EQ(load("ui/icons", LoadingSource::Resources)->Resource->Path(), "ui/icons/spriteholder");
    EXPECT_EQ(load("ui/icons", LoadingSource::Resources, LoadingMode::Sync)->Resource->Path(), "ui/icons");
    EXPECT_FALSE(load("ui/none", LoadingSource::Resources)->Success);

    std::string url = address + "/banner";
    EXPECT_EQ(load(url, LoadingSource::WWW)->Bytes, OnePicture("Sale1"));
    EXPECT_EQ(load(url, LoadingSource::WWW)->Bytes, OnePicture("Sale1"));
    // The second download came from the cacher, so the server was asked once.
    EXPECT_EQ(asked, 1);
    // Bundles can't be loaded synchronously; the attempt fails without asking the server, as the
    // next reply is still Sale2.
    EXPECT_FALSE(load(url, LoadingSource::AssetBundle, LoadingMode::Sync)->Success);
    auto bundle = [&] { return load(url, LoadingSource::AssetBundle)->Resource.As<AssetGroup>(); };
    EXPECT_TRUE(GetAsset<Sprite>(bundle(), "Sale2"));
    EXPECT_TRUE(GetAsset<Sprite>(bundle(), "Sale2"));  // once per version
    // New Data means a new version, so the server is asked a third time and Sale3 replaces Sale2.
    cached->Data = "a newer version";
    EXPECT_EQ(GetAssets<Sprite>(bundle(), "Sale3").size(), 1u);
    EXPECT_EQ(GetAssets<Sprite>(bundle(), "Sale2").size(), 0u);

    GroupResourceRequest group;
    group.Requests = {Resources::LoadAsync<SpriteSheet>("ui/icons"),
                      Resources::LoadAsync<Sprite>("ui/icons/Coin")};
    WaitUntil([&] {
        // The group notices its finished requests when updated, so the test does that on each
        // round.
        group.Update();
        return group.Status > ResourceLoadingStatus::Loading;
    });
    EXPECT_TRUE(group.Success && group.Progress == 1);
    EXPECT_EQ(group.Objects.at(1)->Name(), "Coin");
}

TEST_F(Downloads, TellHowFarTheyAre) {
    AssetBundleLoader loader;
    // Set before the request starts, or the whole reply could slip through before the first check.
    isHeld = true;
    auto request = loader.LoadAsync({address + "/banner", false, 0, "v1", "banner"}, 1, {});
    WaitUntil([&] { return request->Progress > 0; });
    // Half the bytes have arrived and the download makes up half of the progress: 0.5 * 0.5 =
    // 0.25.
    EXPECT_NEAR(request->Progress, 0.25, 0.01);  // the second half is unpacking it
    isHeld = false;
    WaitUntil([&] { return request->Ready; });
    EXPECT_TRUE(request->Success);
    EXPECT_EQ(request->Progress, 1);
}

TEST_F(Downloads, GoOnAfterAListenerThatFails) {
    using namespace qvt::core::loading;
    FailingListener failing;
    BannerCache cache;
    cache.Server = address;
    cache.AssetBundleLoader = std::make_shared<AssetBundleLoader>();
    // The failing listener asks for the same bundle first, so its exception comes in the way of
    // the cache's own request.
    cache.AssetBundleLoader->LoadAsync({address + "/banner", false, 0, "v1", "banner"}, std::string("v1"),
                                       Ref<IAsyncResourceListener>(&failing));
    EXPECT_TRUE(cache.Request("v1"));
    WaitUntil([&] { return cache.Answers == 1; });
    EXPECT_EQ(cache.Answers, 1);

    ResourceLoader loader(host);
    // The path doesn't exist, and the listener throws when told so; the load after it must still
    // finish.
    loader.Load<SpriteSheet>({"ui/none", LoadingSource::Resources, LoadingMode::Async, &failing});
    auto request = loader.Load<SpriteSheet>({address + "/banner", LoadingSource::WWW});
    WaitUntil([&] { return request->Success; });
    EXPECT_TRUE(request->Success);
}

TEST_F(Downloads, AnswerQuestionsToTheServer) {
    Question question;
    std::string told;
    question.callback = {&question,
                         [&](bool, std::string, std::int64_t other) { told += std::to_string(other); }};
    // One path answers and one is missing; both have to reach the callback with the number 5.
    for (const char* path : {"/banner", "/none"}) {
        auto run = host.StartRoutine(question.Send(address + path, 5));
        WaitUntil([&] { return !run.IsRunning(); });
    }
    // The first three bytes of a sheet don't depend on the picture's name, so an empty one serves
    // for comparison.
    EXPECT_EQ(question.Reply, OnePicture("").substr(0, 3) + "5 none5 ");
    EXPECT_EQ(told, "55");
}

TEST_F(Downloads, EndWithTheirLoader) {
    using namespace qvt::core::loading;
    auto bundles = std::make_unique<AssetBundleLoader>();
    auto resources = std::make_unique<ResourceLoader>(host);
    bundles->Fetch({address + "/banner", false, 0, "v1", "banner"}, std::string("v1"));
    resources->Load<SpriteSheet>({address + "/banner", LoadingSource::WWW});
    // One frame gets both downloads going, so that the loaders are destroyed in the middle of
    // their work.
    Engine::Frame(0.02, false);
    int running = Routines::Count();
    bundles.reset();
    resources.reset();
    Engine::Frame(0.02, false);
    // Each loader had one routine running, and both must be gone. A routine outliving its loader
    // would go on working with a destroyed object.
    EXPECT_EQ(Routines::Count(), running - 2);
}

TEST_F(Downloads, GoOnAfterADamagedBundle) {
    using namespace qvt::core::loading;
    ResourceLoader loader(host);
    // The damaged file lies where the loader looks for a stored bundle, as the path is passed as
    // the last part of the address.
    std::string file = Files::Folder() + "/banner";
    Files::Write(file, "no bundle at all");
    ResourceAddress banner = {address + "/banner", LoadingSource::AssetBundle, LoadingMode::Async, {}, file};
    for (auto status : {ResourceLoadingStatus::Error, ResourceLoadingStatus::Loaded}) {  // then loaded afresh
        auto request = loader.Load<SpriteSheet>(banner);
        WaitUntil([&] { return request->Status > ResourceLoadingStatus::Loading; });
        EXPECT_EQ(request->Status, status);
        // Without unloading, the second round wouldn't start a load of its own.
        loader.Unload(banner);
    }
    // The first round failed on the file alone; the server was first asked in the second round.
    EXPECT_EQ(asked, 1);
}
