// Advertisements for the game itself, for devices on which the publisher has no library: a full screen with a
// countdown, while the game stands still.

#include <algorithm>
#include <atomic>
#include <cmath>

#include "core/persistance/Settings.h"
#include "data/Localization.h"
#include "engine/Engine.h"
#include "engine/base/Text.h"
#include "engine/base/Time.h"
#include "engine/input/Input.h"
#include "engine/resources/Resources.h"
#include "engine/scene/Fields.h"
#include "engine/scene/Scene.h"
#include "engine/scene/Standstill.h"
#include "engine/scene/Template.h"
#include "engine/ui/Button.h"
#include "native/library/AdLibrary.h"
#include "native/library/Worker.h"

namespace {

// Loaded once, on the first Get; later changes to the settings have no effect until the next
// start.
struct OwnAdsSettings {
    float LoadSeconds = 1;
    bool Fails = false;         // every load ends without an advertisement
    bool NeverAnswers = false;  // none ever ends
    float RewardSeconds = 5;    // that a player watches for his reward
    float CloseSeconds = 3;     // until the others can be closed

    void Describe(Fields& fields) {
        fields("LoadSeconds", LoadSeconds);
        fields("Fails", Fails);
        fields("NeverAnswers", NeverAnswers);
        fields("RewardSeconds", RewardSeconds);
        fields("CloseSeconds", CloseSeconds);
    }
    static const OwnAdsSettings& Get() {
        static const OwnAdsSettings settings = [] {
            OwnAdsSettings read;
            qvt::core::persistance::LoadSettings("OwnAds", read);
            return read;
        }();
        return settings;
    }
};

// On which the library does its work and tells of it.
Worker& TheWorker() {
    static Worker worker;
    return worker;
}

// --- What one sees ---

class OwnAdView : public Component {
public:
    static void Show(bool isRewarded, std::function<void(const AdNews&)> tell) {
        SceneObject& object = Resources::Load<Template>("scenes/Advertisement")->Create();
        Standstill::Spare(object);
        Scene::Keep(object);
        Ref<OwnAdView> view = object.Get<OwnAdView>();
        view->_isRewarded = isRewarded;
        view->_tell = std::move(tell);
        // Comes last: it already tells of Opening, and needs _tell and _isRewarded to be set.
        view->Begin();
    }

    void Describe(Fields& fields) override {
        fields("_countdown", _countdown);
        fields("_bar", _bar);
        fields("_close", _close);
    }
    void OnCreate() override { _close->Clicked.Add(Action<>(this, &OwnAdView::Close)); }
    // Counts the time, pays once and closes. With the usual 5 seconds the reward comes at 5, and
    // at 6.5 the view closes by itself; the other kind waits for the button or the back key.
    void OnFrame() override {
        if (_isOver) return;
        _seconds += Time::UnscaledDelta;
        ShowTime();
        // The exchange stands last, so the flag is only set once the time is up, and from then on
        // the reward is not told again.
        if (_isRewarded && _seconds >= Length() && !std::exchange(_hasPaid, true))
            _tell({AdNews::Rewarded, "coins", 1});
        constexpr float Applause = 1.5f;  // then it closes by itself
        if ((_isRewarded && _seconds >= Length() + Applause) || Input::BackPressed()) Close();
    }
    // Resumes the game for every way out, Close among them. If the object went without Close,
    // Closed is told here, so whoever waits still hears the end.
    void OnDestroy() override {
        Engine::Suspend(false);
        if (!std::exchange(_isOver, true)) _tell({AdNews::Closed});
    }

private:
    float Length() const {
        return _isRewarded ? OwnAdsSettings::Get().RewardSeconds : OwnAdsSettings::Get().CloseSeconds;
    }
    void Begin() {
        Engine::Suspend(true);
        _tell({AdNews::Opening});
        if (_isRewarded) _tell({AdNews::Started});
        ShowTime();
    }
    // A rewarded one after 3.2 of 5 seconds shows 2, since 1.8 is rounded up, and a bar at 0.64.
    // Its close button is there all the time; on the other kind it appears as the countdown goes,
    // when the time is up.
    void ShowTime() {
        bool isDone = _seconds >= Length();
        const char* text = _isRewarded ? isDone ? "Here is your reward!" : "Reward in {0}" : "Closes in {0}";
        int left = static_cast<int>(std::ceil(std::max(Length() - _seconds, 0.0f)));
        _countdown->SetText(Fill(Translated(text), {ToText(left)}));
        _countdown->Object().Parent()->SetActive(_isRewarded || !isDone);
        _bar->FillAmount = std::min(_seconds / Length(), 1.0f);
        _close->Object().SetActive(_isRewarded || isDone);
    }
    void Close() {
        // A rewarded one can be left early, without its reward; the other kind refuses until its
        // time is up, even for the back key.
        if (_isOver || (!_isRewarded && _seconds < Length())) return;
        // Set before Destroy, so that OnDestroy does not tell of Closed a second time.
        _isOver = true;
        _tell({AdNews::Closed});
        Object().Destroy();
    }

    Ref<Label> _countdown;
    Ref<Image> _bar;
    Ref<Button> _close;
    std::function<void(const AdNews&)> _tell;
    bool _isRewarded = false;
    bool _hasPaid = false;
    bool _isOver = false;
    float _seconds = 0;
};

// --- The library ---

class OwnAd : public Advertisement, public std::enable_shared_from_this<OwnAd> {
public:
    explicit OwnAd(AdKind kind) : _kind(kind) {}

    // Answers on the worker after LoadSeconds, or not at all if NeverAnswers is set. The unit and
    // the request play no part.
    void Load(const std::string&, const AdRequest&) override {
        const OwnAdsSettings& settings = OwnAdsSettings::Get();
        if (settings.NeverAnswers) return;
        bool fails = settings.Fails || _kind == AdKind::Banner;  // the game has no place for banners
        TheWorker().Do(
            [fails, weak = weak_from_this()] {
                // Held weakly: an advertisement dropped before its time is not kept alive, and
                // nothing is told.
                std::shared_ptr<OwnAd> ad = weak.lock();
                if (!ad) return;
                ad->_isLoaded = !fails;
                ad->Heard(fails ? AdNews{AdNews::FailedToLoad, "there is none"} : AdNews{AdNews::Loaded});
            },
            settings.LoadSeconds);
    }
    bool IsLoaded() const override { return _isLoaded; }
    void Show() override {
        // Takes the loaded state away in one step, so one load gives one show.
        if (!_isLoaded.exchange(false)) return;
        // The view holds the advertisement, so it lives until the last news is delivered, even if
        // its owner lets go. News goes through the worker, so that Heard is called on the same
        // thread as after Load.
        OwnAdView::Show(_kind == AdKind::Rewarded, [ad = shared_from_this()](const AdNews& news) {
            TheWorker().Do([ad, news] { ad->Heard(news); });
        });
    }
    void Destroy() override { _isLoaded = false; }
    std::string MediationAdapterClassName() const override { return "com.nodra.ad.OwnAdapter"; }

private:
    AdKind _kind;
    std::atomic<bool> _isLoaded = false;
};

class OwnAds : public AdLibrary {
public:
    void Initialize(const std::string&) override {}
    std::shared_ptr<Advertisement> Create(AdKind kind, const BannerPlace&) override {
        // Has to be a shared pointer, since Load and Show ask the object for one to itself.
        return std::make_shared<OwnAd>(kind);
    }
};

OwnAds own;
AdLibrary* currentLibrary = &own;

}  // namespace

template struct Registered<OwnAdView>;

AdLibrary& AdLibrary::Current() { return *currentLibrary; }
void AdLibrary::Use(AdLibrary* library) { currentLibrary = library ? library : &own; }
