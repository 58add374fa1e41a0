#pragma once
#include <functional>
#include "engine/scene/Component.h"

namespace pimlo {

class PanelStageWorld;
class ReactionObjOnStageMapMgr;
struct EUIEvent;

/// A chapter opens: its card unlocks in the list, a pumpkin throws a stone at its boss, and the player drops in. Made for one act.
class AdvNewChapterOpenActor : public engine::Component {
    struct Description;

public:
    using Action = std::function<void()>;
    void Play(ReactionObjOnStageMapMgr& reactionObj, Action onEnd);

protected:
    void Awake() override;

private:
    static void SetGlory(bool on);
    void OnCompleteStageWorldInit(EUIEvent&);
    void OnUnlocked();
    void OnHidePumpkin(EUIEvent&);
    void End();

    Action onEnd;
    engine::Ref<ReactionObjOnStageMapMgr> reactionObj;
    engine::Ref<PanelStageWorld> panelStageWorld;
};

}  // namespace pimlo
