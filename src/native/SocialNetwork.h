#pragma once

#include <functional>
#include <string>
#include <vector>

// The social network as the game needs it. It always answers, since screens wait for it. Where there is none,
// the answer is "not available", but for what is shared and invitations: they wait in the clipboard, to be
// pasted anywhere. Tests put in one of their own.
class SocialNetwork {
public:
    struct Result {
        std::string Error;    // empty: it went well
        std::string RawText;  // the answer as it came
        bool Cancelled = false;
    };
    struct FeedPost {
        std::string ToId, Link, LinkName, LinkCaption, LinkDescription, Picture;
    };
    using Callback = std::function<void(const Result&)>;

    virtual ~SocialNetwork() = default;
    virtual bool IsInitialized() const;
    virtual void Init(std::function<void()> done);
    virtual bool IsLoggedIn() const;
    virtual bool NeedsLogInToShare() const { return true; }
    virtual std::string UserId() const;  // of who is logged in
    virtual std::string Token() const;
    virtual void LogIn(const std::vector<std::string>& permissions, Callback done);
    virtual void LogOut();
    virtual void Get(const std::string& query, Callback done);  // such as "/me?fields=first_name"
    virtual void FeedShare(const FeedPost& post, Callback done);
    // Asks the player whom to invite; the answer lists their ids in "to", with commas.
    virtual void InviteFriends(const std::string& message, const std::string& title, Callback done);

    static SocialNetwork& Current();
    static void Use(SocialNetwork* network);  // none: the usual one
};
