#pragma once
#include "engine/scene/Routine.h"
#include "results/acts/ResultScoreBase.h"

namespace engine {
class Label;
class UiTween;
}  // namespace engine

namespace pimlo {

/// How a stage was scored: what was driven, then the hearts that are left, then what comes on top. It holds its breath at each star,
/// and tells the others of it.
class ResultScoreAdvClear : public ResultScoreBase {
    struct Description;

public:
    void Init() override;
    std::vector<Schedule> GetScheduleList() override;

private:
    using Tween = engine::Ref<engine::UiTween>;
    using Counter = engine::Ref<NumberPlusActor>;

    void PlayAct_GameScore(Done onEnd);
    void SkipAct_GameScore(Done onEnd) { onEnd(); }  // the last skip settles the total
    void PlayAct_HeartScore(Done onEnd) { PlayRow(tweenHeartScore, heartScoreActor, heartScore, std::move(onEnd)); }
    void SkipAct_HeartScore(Done onEnd);
    void PlayAct_BonusScore(Done onEnd);
    void SkipAct_BonusScore(Done onEnd);
    void PlayRow(const Tween& tween, const Counter& counter, int score, Done onEnd);

    engine::Routine CheckTotalScoreForStar();
    void CheckTotalScore();
    void CheckNewBest(int score);
    void StopCheckTotalScore() { StopRoutine(totalScoreCheckCoroutine); }

    static constexpr float DURATION_GAME_SCORE = 1, DURATION_ROW_SCORE = 0.2f;  // seconds
    Tween tweenBonusScore, tweenHeartScore;                                     // each row slides in, and counts
    Counter bonusScoreActor, heartScoreActor;
    engine::Ref<engine::Label> lblHeartNum;
    engine::Ref<engine::SceneObject> newBest;  // appears as soon as the count has passed the old one
    int oldBest = 0;
    int gameScore = 0, bonusScore = 0, heartScore = 0;
    std::vector<int> missionList;  // what earns the stars
    std::size_t starNum = 0;       // told so far
    engine::RoutineHandle totalScoreCheckCoroutine;
};

}  // namespace pimlo
