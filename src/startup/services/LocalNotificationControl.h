#pragma once
#include <vector>
#include "core/GameTypes.h"
#include "core/services/LocalNotificationService.h"
#include "core/singletons/SingletonMB.h"

namespace pimlo {

struct ESceneEvent;

/// Who leaves the game for a while hears when the keys are back and when the wheel can be spun.
class LocalNotificationControl : public SingletonMB<LocalNotificationControl> {
    struct Description;

public:
    void Init();  // for each scene
    /// The soonest first.
    std::vector<LocalNotificationService::NotificationData> GetScheduleNotiDataList() const;
    bool IsValidScene() const;

protected:
    void OnApplicationPause(bool paused) override;

private:
    void OnScene(ESceneEvent& e);
    TYPE_SCENE curSceneType = TYPE_SCENE::None;
};

}  // namespace pimlo
