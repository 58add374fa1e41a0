#pragma once
#include <vector>
#include "engine/base/Object.h"
#include "hazards/obstacles/moving/ObstacleMovingParam.h"

namespace pimlo {

class ObstacleMovingFollow;
struct EActionEvent;
struct EGameEvent;
struct EHitObstacleEvent;

/// Chases the car along the car's own trail. Bad turns may drive it berserk; close to the car it may become lazy; what has hurt the
/// car holds it back for a while.
class ObstacleMovingFollowParam : public ObstacleMovingParam {
public:
    using ObstacleMovingParam::ObstacleMovingParam;
    void OnRepelled() override;

protected:
    void Start() override;
    void Move(float seconds) override;

private:
    /// A place of the car, or of the chaser.
    struct Point {
        engine::Vec3 pos{0};
        float yaw = 0;
    };
    enum class FollowState { follow, attack, wait };

    void Listen();
    void ChangeFollowState(FollowState to, float duration);
    void Record(float seconds);
    void Follow(float seconds);
    void Advance(float seconds);
    void CalcFollowParams();
    Point Here() const;

    // ---- moods
    bool CanLazy(float seconds);
    bool CanBerserk();
    void Change(const char* action, float timeScale, float duration);

    void OnTurn(EActionEvent& e);
    void OnCheckPoint(EActionEvent& e);
    void OnRevive(EGameEvent& e);
    void OnHitObstacle(EHitObstacleEvent& e);

    engine::Ref<ObstacleMovingFollow> omt;  // what the map says of it
    engine::Ref<engine::SceneObject> followTransform;
    float followDist = 0;
    std::vector<Point> trail, trailCache;  // ahead of it; the second as it was at the last checkpoint
    Point last;                            // where it was then itself
    float followRecordTimeElapsed = 0;

    FollowState state = FollowState::wait;
    float followTimeElapsed = 0, followTimeDuration = 0;  // in this state; while it follows, on the way to its next point
    Point from, to;

    bool isBerserk = false, isLazy = false;
    float omtTimeScale = 1, omtDuration = 0;
    float omtCheckDelay = 0;
    int actionFailCount = 0;
};

}  // namespace pimlo
