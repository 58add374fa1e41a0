/*
 * Fills the result of a lost crazy-mode stage and, once its sequence is over, may offer to
 * continue the chapter. Fill() brings the lobby up to date before it shows anything, and
 * OnEndAllAct() later reads the same stageToClear to decide on the offer.
 */
#include "results/crazy/PanelGameFailCrazy.h"
#include "core/G.h"
#include "engine/audio/AudioSource.h"
#include "engine/template/Describe.h"
#include "engine/text/Json.h"
#include "net/records/runs/DCrazyLobby.h"
#include "results/SampleRun.h"
#include "results/rewards/ResultRewardLucky.h"
#include "ui/PopupControl.h"
#include "ui/lobby/TG.h"
#include "ui/progress/ProgressState_Crazy.h"

namespace pimlo {

DESCRIBE(PanelGameFailCrazy) { FIELDS(sfxOpen, progressState, rewardLucky); }

void PanelGameFailCrazy::Fill(const engine::JsonValue& reply) {
    TG::SetTutorialFlag_Game(TG::TUTO_FLOW::guideCrazyPlayed);
    DCrazyLobby& lobby = *G::LOBBY_CRA;
    // The reply may carry no stage. If it does, the update has to come first, because the progress
    // below reads stageToClear.
    if (reply.Has("stage")) lobby.UpdateByJson(reply["stage"]);
    PanelGameFailBase::Fill(reply["coin"].Int());
    progressState->Init(lobby.stageToClear, lobby.stageToClear);
    const std::vector<DReward> rewards = ReadRewards(reply, "rewardGame");
    // Null stands for no reward. The pointer leads into a local vector, so it is valid only until
    // Fill() returns.
    rewardLucky->Init(rewards.empty() ? nullptr : &rewards.front());
    sfxOpen->Play();
}

engine::SceneObject* PanelGameFailCrazy::Extra() { return &rewardLucky->Owner(); }

/// Offers to continue the chapter. After a lost first stage there is no progress that could be kept.
void PanelGameFailCrazy::OnEndAllAct() {
    if (G::LOBBY_CRA->stageToClear > 0) PopupControl::OpenPopup(TYPE_POPUP::crazyContinue);
    PanelGameFailBase::OnEndAllAct();
}

void PanelGameFailCrazy::ShowSample() { Init(SampleRun::CrazyFail()); }

}  // namespace pimlo
