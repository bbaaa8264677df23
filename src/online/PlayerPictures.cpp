// Players' portraits, and the folder where they and the rides of opponents are kept.

#include <map>
#include <set>

#include "core/ServerTime.h"
#include "engine/base/Digest.h"
#include "engine/base/Log.h"
#include "engine/render/LoadedPicture.h"
#include "engine/render/Renderer.h"
#include "engine/resources/Resources.h"
#include "engine/storage/Files.h"
#include "engine/storage/Preferences.h"
#include "engine/ui/Graphic.h"
#include "online/MultiplayerManager.h"
#include "online/RideDownload.h"

static constexpr std::size_t LargestPicture = 1 << 20;
static constexpr float LeastEdge = 9;  // of what counts as a picture

static std::string CacheFolder() { return Files::Folder() + "/mp-cache/"; }
static std::string FileOf(const std::string& name) { return CacheFolder() + name + ".jpg"; }

// A picture that nobody shows any more is forgotten; its file stays.
static Ref<Sprite> TakePicture(const std::string& name, const std::string& bytes) {
    // The sprite is shared under this name, so several places that show the same rider get one
    // picture, and the bytes aren't decoded again while it is still loaded.
    std::string path = "player-pictures/" + name;
    if (Ref<Sprite> known = Resources::Load<Sprite>(path)) return known;
    std::unique_ptr<Sprite> picture = LoadedPicture::Read(bytes);
    // Either side below the limit is enough to refuse it: 8 by 128 counts as no picture, 9 by 9 is
    // taken.
    if (!picture || picture->Size.x < LeastEdge || picture->Size.y < LeastEdge) return {};
    return Resources::Add<Sprite>(path, std::move(picture));
}

// Those that are on their way, and riders without one: long lists ask for the same again and again.
static std::set<std::string> underway, missing;

// The callbacks get none if there is no picture.
using Taker = std::function<void(Ref<Sprite>)>;

static Routine DownloadPicture(std::string fbid, std::string name, Taker callback) {
    // Noted before the first wait, so that another FetchPicture for the same rider waits for this
    // one instead of asking the server, too.
    underway.insert(name);
    // This waits once for a fixed time, not until the line is free; after that the picture is
    // fetched in any case.
    if (RideDownload::IsBusy()) co_await RealSeconds(RideDownload::SecondsToWait);
    // An optional, so that the slot can be given back as soon as the answer is in, before decoding
    // and the callback, and not only when the routine ends.
    std::optional<RideDownload::Slot> slot(std::in_place);
    WebRequest request = WebRequest::Get(
        GameServer::PictureAddress() + "/" + EncodeUrl(fbid) + "/picture?type=square&height=128&width=128",
        RideDownload::MostSeconds, LargestPicture);
    co_await request.Finished();
    slot.reset();
    underway.erase(name);
    Ref<Sprite> picture = request.Error().empty() ? TakePicture(name, request.Text()) : Ref<Sprite>();
    // Written only after the bytes have been decoded, so an error page never gets into the folder
    // as somebody's portrait.
    if (picture) Files::Write(FileOf(name), request.Text());
    // A 404 or an answer without a usable picture is final for as long as the game runs. After
    // other errors, such as a lost connection, the rider isn't put among the missing, and the next
    // question tries again.
    bool isAnswered = request.Error().empty() || request.Error().find("404") != std::string::npos;
    if (!picture && isAnswered) missing.insert(name);
    callback(picture);
}

static Routine FetchPicture(std::string fbid, Taker callback) {
    // The hash turns whatever the id contains into plain hex digits, which are fit for a file name
    // and a resource path.
    std::string name = Sha1Hex(fbid);
    std::function<bool()> isSettled = [name] { return !underway.contains(name); };
    if (!isSettled()) co_await Until(isSettled);
    if (auto kept = Files::Read(FileOf(name))) {
        // CleanUpOldFiles goes by the last use, so a portrait that is still shown now and then has
        // to be marked here.
        Files::Touch(FileOf(name));
        callback(TakePicture(name, *kept));
    } else if (missing.contains(name) || GameServer::PictureAddress().empty()) {
        callback({});
    } else {
        co_await DownloadPicture(fbid, name, callback);
    }
}

// Without a usable id the callback runs at once, inside this call; otherwise it is called from a
// routine, perhaps much later.
static void Fetch(const std::string& fbid, Taker callback) {
    if (fbid.empty() || fbid == "0") return callback({});
    MultiplayerManager::mb->StartRoutine(FetchPicture(fbid, std::move(callback)));
}

// It may come late, when somebody else is asked for.
template <class Shower>
static Taker ShowOn(Ref<Shower> image, Action<bool> callback) {
    // Counts the questions for each image. If a list row asks for A (1) and is then reused for B
    // (2), A's late picture finds 2 instead of 1 and isn't shown; its callback still hears false.
    static std::map<Shower*, int> questions;
    int question = ++questions[image.Get()];
    return [image, callback, question](Ref<Sprite> picture) {
        bool shows = image && picture && question == questions[image.Get()];
        if (shows) image->Sprite = picture;
        callback(shows);
    };
}

void MultiplayerManager::GetPicture(const std::string& /*url*/, const std::string& fbid, Ref<Image> image,
                                    Action<bool> callback) {
    Fetch(fbid, ShowOn(image, callback));
}

void MultiplayerManager::GetPicture(const std::string& fbid, Ref<SpriteRenderer> image,
                                    Action<bool> callback) {
    Fetch(fbid, ShowOn(image, callback));
}

// Nothing is called if there is no picture. The id is handed back with the sprite, so the caller
// can tell which of several questions is answered.
void MultiplayerManager::GetPictureWithCallback(const std::string& fbid,
                                                Action<std::string, Ref<Sprite>> callback) {
    Fetch(fbid, [fbid, callback](Ref<Sprite> picture) {
        if (picture) callback(fbid, picture);
    });
}

// Once a day, what nobody has used for a week.
void MultiplayerManager::CleanUpOldFiles() {
    constexpr double days = 7;
    DateTime now = ServerTime::Now();
    if (now.Day() == Preferences::GetInt("lastMPCleanupDay")) return;
    // The day is noted before the folders are gone through, so further calls on that day return at
    // once.
    Preferences::SetInt("lastMPCleanupDay", now.Day());
    for (const std::string& folder : {CacheFolder(), Files::Folder() + "/rank-cache/"})
        for (const std::string& name : Files::List(folder)) {
            auto used = Files::LastUse(folder + name);
            // A file whose last use can't be told is kept.
            if (used && (now - *used).TotalDays() >= days) Files::Delete(folder + name);
        }
}
