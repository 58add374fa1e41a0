#pragma once
#include <functional>
#include <memory>

namespace pimlo {

/// Signs in and out of the games service and the social network while the game runs: the game server then signs the player in anew. The
/// caller hears of it when the same account has come back; in any other case the game begins again at the title, or nothing changes.
/// This base calls back at once.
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
