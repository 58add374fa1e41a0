#pragma once
#include "engine/scene/Routine.h"
#include "results/acts/ResultScoreBase.h"

namespace engine {
class Label;
class UiTween;
}  // namespace engine

namespace pimlo {

/// Counts up the score of a stage: game score, then the remaining hearts, then the bonus. Pauses at each star, and reports it by an event
/// (see ResultStar).
class ResultScoreAdvClear : public ResultScoreBase {
    struct Description;

public:
    void Init() override;
    std::vector<Schedule> GetScheduleList() override;

private:
    using Tween = engine::Ref<engine::UiTween>;
    using Counter = engine::Ref<NumberPlusActor>;

    void PlayAct_GameScore(Done onEnd);
    void SkipAct_GameScore(Done onEnd) { onEnd(); }  // SkipAct_BonusScore() sets the total
    void PlayAct_HeartScore(Done onEnd) { PlayRow(tweenHeartScore, heartScoreActor, heartScore, std::move(onEnd)); }
    void SkipAct_HeartScore(Done onEnd);
    void PlayAct_BonusScore(Done onEnd);
    void SkipAct_BonusScore(Done onEnd);
    void PlayRow(const Tween& tween, const Counter& counter, int score, Done onEnd);

    engine::Routine CheckTotalScoreForStar();
    void CheckTotalScore();
    void StopCheckTotalScore() { StopRoutine(totalScoreCheckCoroutine); }

    static constexpr float DURATION_GAME_SCORE = 1, DURATION_ROW_SCORE = 0.2f;  // seconds
    Tween tweenBonusScore, tweenHeartScore;                                     // each row slides in before it counts
    Counter bonusScoreActor, heartScoreActor;
    engine::Ref<engine::Label> lblHeartNum;
    int gameScore = 0, bonusScore = 0, heartScore = 0;
    std::vector<int> missionList;  // scores that earn the stars
    std::size_t starNum = 0;       // stars reported so far
    engine::RoutineHandle totalScoreCheckCoroutine;
};

}  // namespace pimlo
