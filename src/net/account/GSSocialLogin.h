#pragma once
#include <functional>
#include <memory>

namespace pimlo {

/// Login and logout at the games service and the social network while the game runs. The player is then signed in at the game server again.
/// `onComplete` is called if the account is still the same. Otherwise the game returns to the title, or nothing changes.
/// This base class calls back at once.
class GSSocialLoginImpl {
public:
    using Action = std::function<void()>;
    virtual ~GSSocialLoginImpl() = default;
    virtual void LogInGameSocial(Action onComplete) { onComplete(); }
    virtual void LogOutGameSocial(Action onComplete) { onComplete(); }
    virtual void LogInFriendSocial(Action onComplete) { onComplete(); }
    virtual void LogOutFriendSocial(Action onComplete) { onComplete(); }
};

struct GSSocialLogin {
    inline static std::unique_ptr<GSSocialLoginImpl> impl = std::make_unique<GSSocialLoginImpl>();
};

}  // namespace pimlo
