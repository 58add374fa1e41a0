#pragma once
#include <functional>
#include <vector>
#include "engine/base/Callback.h"
#include "engine/math/Math.h"
#include "engine/scene/SceneObject.h"

namespace pimlo {

class BossOnStageMap;
class CharacterOnStageMap;
class PumpkinOnStageMap;
struct EUIEvent;

/// What moves on the adventure's map, and the way on which it walks.
class ReactionObjOnStageMapMgr : public engine::Component {
    struct Description;

public:
    using SceneObject = engine::SceneObject;
    using Action = std::function<void()>;

    /// In place of that of an earlier map.
    static ReactionObjOnStageMapMgr& Create(SceneObject& stageMap, int curPathOrder);

    void ShowCharacter();
    void HideCharacter();
    void FallCharacter(Action onEnd);
    CharacterOnStageMap* Character() const { return pimlo.Get(); }

    void CreatePumpkin();
    /// It runs to the end of the way and throws its stone at the boss. Whoever waits hears `HIDE_PUMPKIN_AFTER_SEND_PIMLO_STONE`.
    void PlayPimloStoneSendAct();

protected:
    void OnDestroy() override;

private:
    struct TargetPathInfo {
        int order = 0, stageID = 0;
        bool usable = false;
        engine::Callback<int> onMoveEnd;
    };
    void Init(SceneObject& stageMap, int pathOrder);
    void OnMoveCharacter(EUIEvent& e);
    void OnCharacterMoveEnd();
    std::vector<int> GetTargetPathOrders(int target) const;
    std::vector<engine::Vec3> PlacesOf(const std::vector<int>& orders) const;
    bool IsCharacterOnCurPath() const;

    TargetPathInfo targetPathInfo;
    std::vector<engine::Vec3> allPathPosList;  // path order 1 first
    engine::Ref<BossOnStageMap> boss;
    engine::Ref<CharacterOnStageMap> pimlo;
    engine::Ref<PumpkinOnStageMap> pumpkin;
    int curPathOrder = 1;
};

}  // namespace pimlo
