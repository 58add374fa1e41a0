#pragma once
#include <string_view>
#include <vector>
#include "modes/car/CarControl.h"
#include "modes/ghost/GhostHistory.h"

namespace pimlo {

class GiantSwing;

/// Car that replays a recorded run. At the time of each recorded action it takes the recorded position and performs the action; in between
/// it drives by itself like any other car.
class CarGhost : public CarControl {
    struct Description;

public:
    CarGhost();
    ~CarGhost() override;
    void Init(GameModeBase& game, SceneObject& start, std::shared_ptr<DUser> info) override;
    /// `start` is the text of the first record, which contains the settings of the car.
    void SetHistory(std::vector<GhostHistory> run, std::string_view start);
    void OnParamInit() override;
    void Show() override;
    void Destroy();

    void SetAlpha(float alpha);
    bool CanUpdatingMove() const override;
    PetControl* GetPet() const { return ctlPet.Get(); }
    float EndTime() const { return historys.empty() ? 0 : historys.back().actionTime; }  // race time at its finish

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
    bool WaitsForPlayer() const;
    void Sync(const GhostHistory& action);
    void ComeOver();
    engine::Routine UpdateTransparent();

    std::vector<GhostHistory> historys;
    std::size_t historyIdx = 0;  // index of the next action; 0 = none left

    // The ghost starts beside the recorded line and moves over to it until its first turn. See ComeOver().
    bool isPassedFirstAction = false;
    engine::Vec3 lastPos{0};
    float lastTime = 0;

    float currentAlpha = 1;
    std::unique_ptr<GiantSwing> giant;
};

}  // namespace pimlo
