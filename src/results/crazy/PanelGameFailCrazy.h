#pragma once
#include "results/PanelGameFailBase.h"

namespace engine {
class AudioSource;
}

namespace pimlo {

class ProgressState_Crazy;
class ResultRewardLucky;

/// A step of a crazy chapter is lost, and with it the chapter, unless the player goes on for money or a film.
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
