/*
 * Checks once a second whether a ping to the game server is due, and sends a last one when play
 * stops. A ping goes from the control through the service object to GSApi; the Reset() that
 * follows a sent ping sets the next due time and starts a new loop. The flag isStarted keeps this
 * to one loop at a time.
 */
#include "net/account/GSHeartBeat.h"
#include "core/services/DeviceService.h"
#include "engine/scene/World.h"
#include "engine/template/Describe.h"
#include "net/DRequestParam.h"
#include "net/GSApi.h"
#include "net/account/GSLogin.h"

namespace pimlo {

using engine::Seconds;
using engine::world;

DESCRIBE(GSHeartBeatControl) {}

bool GSHeartBeatOvix::canUseService() const { return DeviceService::CanUseInternet(); }

void GSHeartBeatOvix::Ping(bool isLogout) {
    if (!isLogout) return GSApi::impl->Ping();
    const DRequestParam farewell("lout", 1);
    GSApi::impl->Ping(&farewell);
}

void GSHeartBeatControl::Reset(GSHeartBeat::HeartBeatResetType type) {
    lastRequestedTime = world.realTime;
    if (type == GSHeartBeat::HeartBeatResetType::OnlyLastRequestedTime) return;
    lastHeartBeatTime = world.realTime + GSHeartBeatImpl::duration;
    if (std::exchange(isStarted, true)) return;
    StartRoutine(DoCheck());
}

engine::Routine GSHeartBeatControl::DoCheck() {
    while (true) {
        co_await Seconds{1};
        if (!GSLogin::impl->isLoggedIn) {
            Reset(GSHeartBeat::HeartBeatResetType::All);
        } else if (lastHeartBeatTime <= world.realTime) {
            // Must be cleared before Ping(): otherwise the Reset() that the ping brings would find
            // the flag set and start no new loop, while this one ends here.
            isStarted = false;
            Ping(false);
            co_return;
        }
    }
}

void GSHeartBeatControl::Ping(bool isLogout) {
    if (!GSHeartBeat::impl->canUseService()) return;
    lastRequestedTime = world.realTime;
    if (isLogout) lastLogOutTime = lastRequestedTime;
    GSHeartBeat::impl->Ping(isLogout);
}

void GSHeartBeatControl::Stop() {
    const auto halt = [this] {
        StopRoutine("DoCheck");
        isStarted = false;
    };
    halt();
    if (!GSLogin::impl->isLoggedIn) return;
    // With the last request at 100 s, a Stop() at 115 s sends nothing, while one at 125 s goes on
    // to the logout check.
    if (lastRequestedTime > 0 && world.realTime < lastRequestedTime + GSHeartBeatImpl::requestDurationMin) return;
    if (lastLogOutTime > 0 && world.realTime < lastLogOutTime + GSHeartBeatImpl::logoutDurationMin) return;
    Ping(true);
    halt();  // Ping() has started the schedule again
}

}  // namespace pimlo
