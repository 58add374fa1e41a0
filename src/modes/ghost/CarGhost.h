#pragma once
#include <string_view>
#include <vector>
#include "modes/car/CarControl.h"
#include "modes/ghost/GhostHistory.h"

namespace pimlo {

class GiantSwing;

/// Somebody else's car, as it drove. At each recorded moment it does what the record says, and stands where that says; in between it
/// drives by itself, as all cars do.
class CarGhost : public CarControl {
    struct Description;

public:
    CarGhost();
    ~CarGhost() override;
    void Init(GameModeBase& game, SceneObject& start, std::shared_ptr<DUser> info) override;
    /// The run, and its first record as text, which tells what this car can do.
    void SetHistory(std::vector<GhostHistory> run, std::string_view start);
    void OnParamInit() override;
    void Show() override;
    void Destroy();

    void SetAlpha(float alpha);
    bool CanUpdatingMove() const override;
    PetControl* GetPet() const { return ctlPet.Get(); }
    float EndTime() const { return historys.empty() ? 0 : historys.back().actionTime; }  // when it arrives

    int ghostIdx = 0;  // its place among the opponents, from 1
    int place = 0;     // in which it arrives among them, from 0

protected:
    void Update() override;
    void OnDestroy() override;

private:
    void CreatePet();
    bool IsDue() const;
    void PlayDueActions();
    void ProcHistoryAction(const GhostHistory& action);
    void ProcTurn(const GhostHistory& action);
    void ProcRevive(const GhostHistory::ReviveParam& to);
    void ProcFever(bool on);
    void ProcGiant(bool on);
    void ProcEnd(float time);
    void RollOut();
    void Sync(const GhostHistory& action);
    void ComeOver();
    engine::Routine UpdateTransparent();

    std::vector<GhostHistory> historys;
    std::size_t historyIdx = 0;  // of the next action; 0: there is none

    // It starts beside the line that was driven, and comes over to it on its way to the first turn.
    bool isPassedFirstAction = false;
    engine::Vec3 lastPos{0};
    float lastTime = 0;
    engine::Vec3 waitsAt{0};  // behind the goal

    float currentAlpha = 1;
    std::unique_ptr<GiantSwing> giant;
};

}  // namespace pimlo
