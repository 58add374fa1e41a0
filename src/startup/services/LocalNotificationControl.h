#pragma once
#include <vector>
#include "core/GameTypes.h"
#include "core/services/LocalNotificationService.h"
#include "core/singletons/SingletonMB.h"

namespace pimlo {

struct ESceneEvent;

/// Schedules notifications when the player leaves the game: for refilled keys and for the next free spin of the lucky wheel.
class LocalNotificationControl : public SingletonMB<LocalNotificationControl> {
    struct Description;

public:
    void Init();  // call in every scene
    /// Returns the notifications to schedule, soonest first.
    std::vector<LocalNotificationService::NotificationData> GetScheduleNotiDataList() const;
    bool IsValidScene() const;

protected:
    void OnApplicationPause(bool paused) override;

private:
    void OnScene(ESceneEvent& e);
    TYPE_SCENE curSceneType = TYPE_SCENE::None;
};

}  // namespace pimlo
