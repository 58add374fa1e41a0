#pragma once
#include <vector>
#include "engine/base/Object.h"
#include "hazards/obstacles/moving/ObstacleMovingParam.h"

namespace pimlo {

class ObstacleMovingFollow;
struct EActionEvent;
struct EGameEvent;
struct EHitObstacleEvent;

/// Chases the car along the car's own trail. Can go berserk (faster) after bad turns and lazy (slower) near the car. Waits for a while
/// when something has hurt the car.
class ObstacleMovingFollowParam : public ObstacleMovingParam {
public:
    using ObstacleMovingParam::ObstacleMovingParam;
    void OnRepelled() override;

protected:
    void Start() override;
    void Move(float seconds) override;

private:
    /// Recorded position and heading of the car or of the obstacle.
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

    engine::Ref<ObstacleMovingFollow> omt;  // settings from the map
    engine::Ref<engine::SceneObject> followTransform;
    float followDist = 0;
    std::vector<Point> trail, trailCache;  // points still ahead; trailCache: the same at the last checkpoint
    Point last;                            // own position at the last checkpoint
    float followRecordTimeElapsed = 0;

    FollowState state = FollowState::wait;
    float followTimeElapsed = 0, followTimeDuration = 0;  // seconds in this state; while following: on the way to the next point
    Point from, to;

    bool isBerserk = false, isLazy = false;
    float omtTimeScale = 1, omtDuration = 0;  // speed factor of the current mood, and the seconds left of it
    float omtCheckDelay = 0;                  // seconds until it may become lazy
    int actionFailCount = 0;                  // bad turns since the last chance to go berserk
};

}  // namespace pimlo
