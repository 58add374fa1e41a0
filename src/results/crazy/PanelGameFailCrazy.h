#pragma once
#include "results/PanelGameFailBase.h"

namespace engine {
class AudioSource;
}

namespace pimlo {

class ProgressState_Crazy;
class ResultRewardLucky;

/// Result of a lost stage in a crazy-mode chapter. The whole chapter is lost, unless the player continues for money or a video ad.
class PanelGameFailCrazy : public PanelGameFailBase {
    struct Description;

public:
    PanelGameFailCrazy() : PanelGameFailBase(LobbySceneType::Crazy) {}
    void Init(const engine::JsonValue& reply) { Present(&reply); }
    void ShowSample() override;

protected:
    void Fill(const engine::JsonValue& reply) override;
    engine::SceneObject* Extra() override;
    void OnEndAllAct() override;

private:
    engine::Ref<engine::AudioSource> sfxOpen;
    engine::Ref<ProgressState_Crazy> progressState;
    engine::Ref<ResultRewardLucky> rewardLucky;
};

}  // namespace pimlo
