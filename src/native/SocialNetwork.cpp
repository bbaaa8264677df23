/*
 * Here each `done` is called before the method returns, so callers must be ready for it to run
 * inside their call. The base class refuses with notAvailable; Clipboard, in use unless Use names
 * another, overrides only what can be done by copying text.
 */
#include "native/SocialNetwork.h"

#include "engine/base/DateTime.h"
#include "engine/base/Text.h"
#include "native/Addresses.h"
#include "native/NativeSharingHandler.h"

namespace {

// Where there is none.
class Clipboard : public SocialNetwork {
public:
    bool NeedsLogInToShare() const override { return false; }
    // The link's name becomes the title, description and link the text; the other fields of the
    // post are not used.
    void FeedShare(const FeedPost& post, Callback done) override {
        qvt::native::NativeSharingHandler::Instance().Share(post.LinkName,
                                                            post.LinkDescription + " " + post.Link);
        // The clipboard has no id to give, so the present Unix time stands in as post_id.
        done({.RawText =
                  "{\"post_id\":\"" + ToText(static_cast<long long>(DateTime::UtcNow().ToUnix())) + "\"}"});
    }
    void InviteFriends(const std::string& message, const std::string&, Callback done) override {
        qvt::native::NativeSharingHandler::Instance().Share(message, Addresses::Get().Site);
        done({.Cancelled = true});  // nobody knows whom it will reach
    }
};

Clipboard usual;
SocialNetwork* current = &usual;

const SocialNetwork::Result notAvailable{"not available", "", false};

}  // namespace

SocialNetwork& SocialNetwork::Current() { return *current; }
// The pointer is kept, not the object: a network put in must outlive its use, and null brings back
// the clipboard.
void SocialNetwork::Use(SocialNetwork* network) { current = network ? network : &usual; }

bool SocialNetwork::IsInitialized() const { return true; }
void SocialNetwork::Init(std::function<void()> done) { done(); }
bool SocialNetwork::IsLoggedIn() const { return false; }
std::string SocialNetwork::UserId() const { return ""; }
std::string SocialNetwork::Token() const { return ""; }
void SocialNetwork::LogIn(const std::vector<std::string>&, Callback done) { done(notAvailable); }
void SocialNetwork::LogOut() {}
void SocialNetwork::Get(const std::string&, Callback done) { done(notAvailable); }
void SocialNetwork::FeedShare(const FeedPost&, Callback done) { done(notAvailable); }
void SocialNetwork::InviteFriends(const std::string&, const std::string&, Callback done) {
    done(notAvailable);
}
