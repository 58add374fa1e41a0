/*
 * Runs the common course of a result panel: fill it, let it appear, play the sequence, then allow
 * the player to leave. Present() starts this course, and isActEnd decides whether closing skips
 * the sequence or leaves the panel.
 */
#include "results/PanelResultBase.h"
#include "data/sound/GameResultBgmPlayer.h"
#include "engine/template/Describe.h"
#include "engine/ui/Button.h"
#include "net/records/goods/DReward.h"
#include "results/acts/ResultActBase.h"
#include "world/stage/LightControl.h"

namespace pimlo {

using engine::JsonValue;

DESCRIBE(PanelResultBase) { FIELDS(btnClose, resultAct, bgmPlayer); }

void PanelResultBase::InitPanel() {
    autoStartTween = false;
    isActEnd = false;
    btnClose->onClick.Set({this, &PanelResultBase::OnClick_Close});
    BasePanel::InitPanel();
}

void PanelResultBase::Present(const JsonValue* reply) {
    // The reply is copied into the callback, because the caller's object may be gone when the
    // callback runs.
    StartTweenDelay([this, json = reply ? *reply : JsonValue()] {
        Fill(json);
        resultAct->Init();
        resultAct->onEndAllAct = [this] { OnEndAllAct(); };
        bgmPlayer->Play();
        LightControl::instance().SetDefaultLightByTween();  // the run may have been at night
    });
    // The sequence waits for the opening tween, so that its acts don't play on a panel that is
    // still moving in.
    DoAfterTweenCompleted([this] { resultAct->Play(); });
}

// Until the sequence is over, the close button works as a click on skip, so leaving can take
// several clicks.
void PanelResultBase::Close() { isActEnd ? Leave() : resultAct->OnClick_Skip(); }

std::vector<DReward> PanelResultBase::ReadRewards(const JsonValue& reply, const char* key) {
    std::vector<DReward> rewards;
    for (const JsonValue& one : reply[key].Items()) rewards.emplace_back(one);
    return rewards;
}

}  // namespace pimlo
