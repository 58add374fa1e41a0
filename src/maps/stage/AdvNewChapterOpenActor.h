#pragma once
#include <functional>
#include "engine/scene/Component.h"

namespace pimlo {

class PanelStageWorld;
class ReactionObjOnStageMapMgr;
struct EUIEvent;

/// Plays when a chapter is unlocked: its card opens in the chapter list, a pumpkin throws a stone at the boss, and the character drops onto
/// the map. Serves one act only.
class AdvNewChapterOpenActor : public engine::Component {
    struct Description;

public:
    using Action = std::function<void()>;
    void Play(ReactionObjOnStageMapMgr& reactionObj, Action onEnd);

protected:
    void Awake() override;

private:
    static void SetGlory(bool on);  // highlight of the last unlocked stage
    void OnCompleteStageWorldInit(EUIEvent&);
    void OnUnlocked();
    void OnHidePumpkin(EUIEvent&);
    void End();

    Action onEnd;
    engine::Ref<ReactionObjOnStageMapMgr> reactionObj;
    engine::Ref<PanelStageWorld> panelStageWorld;
};

}  // namespace pimlo
