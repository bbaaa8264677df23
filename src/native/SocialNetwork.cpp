#include "native/SocialNetwork.h"

namespace {

SocialNetwork usual;
SocialNetwork* current = &usual;

const SocialNetwork::Result notAvailable{"not available", "", false};

}  // namespace

SocialNetwork& SocialNetwork::Current() { return *current; }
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
