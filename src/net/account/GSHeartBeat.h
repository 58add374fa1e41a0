#pragma once
#include <memory>
#include "core/singletons/SingletonMB.h"

namespace pimlo {

/// Tells the game server that the player is still there. This base class sends nothing.
class GSHeartBeatImpl {
public:
    virtual ~GSHeartBeatImpl() = default;
    virtual bool canUseService() const { return false; }
    virtual void Ping(bool /*isLogout*/) {}

    static constexpr float duration = 60;  // seconds between two pings
    // Minimum seconds after the last request and after the last logout ping before a logout ping is sent: short breaks are not reported.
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

/// Schedules the pings. Every ping that is sent calls Reset(), which schedules the next one.
class GSHeartBeatControl : public SingletonMB<GSHeartBeatControl> {
    struct Description;

public:
    void Reset(GSHeartBeat::HeartBeatResetType type);
    /// Call when the game goes to the background. Stops the pings and sends a logout ping.
    void Stop();
    void Ping(bool isLogout);

private:
    engine::Routine DoCheck();

    bool isStarted = false;
    double lastHeartBeatTime = 0;                        // real time when the next ping is due
    double lastRequestedTime = -1, lastLogOutTime = -1;  // real times; -1 = never
};

}  // namespace pimlo
