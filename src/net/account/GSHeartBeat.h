#pragma once
#include <cstdint>
#include <memory>
#include "core/singletons/SingletonMB.h"

namespace pimlo {

/// How the game server hears that the player is still there. This base tells nobody.
class GSHeartBeatImpl {
public:
    virtual ~GSHeartBeatImpl() = default;
    virtual bool canUseService() const { return false; }
    virtual void Ping(bool /*isLogout*/) {}

    static constexpr float duration = 60;  // seconds between two
    // A player who leaves for a moment is not reported: not so soon after a request, or after another report.
    static constexpr int requestDurationMin = 20, logoutDurationMin = 120;
};

class GSHeartBeatOvix : public GSHeartBeatImpl {
public:
    bool canUseService() const override;
    void Ping(bool isLogout) override;
};

struct GSHeartBeat {
    enum class HeartBeatResetType { All, OnlyLastRequestedTime };
    inline static std::unique_ptr<GSHeartBeatImpl> impl = std::make_unique<GSHeartBeatOvix>();
};

/// Decides when to tell it. Each ping that is sent resets it, which schedules the next one.
class GSHeartBeatControl : public SingletonMB<GSHeartBeatControl> {
    struct Description;

public:
    void Reset(GSHeartBeat::HeartBeatResetType type);
    /// The game goes to the background: no pings from there, but a word of farewell.
    void Stop();
    void Ping(bool isLogout);

private:
    engine::Routine DoCheck();

    bool isStarted = false;
    double lastHeartBeatTime = 0;                              // when the next one is due: real-time clock
    std::int64_t lastRequestedTime = -1, lastLogOutTime = -1;  // Unix seconds
};

}  // namespace pimlo
