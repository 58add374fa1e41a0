#pragma once
#include <functional>
#include <vector>
#include "engine/base/Callback.h"
#include "engine/math/Math.h"
#include "engine/scene/SceneObject.h"

namespace pimlo {

class BossOnStageMap;
class CharacterOnStageMap;
class PetOnStageMap;
class PumpkinOnStageMap;
struct EUIEvent;

/// The moving actors of the adventure map (character, pet, pumpkin and boss), and the path along which they walk.
class ReactionObjOnStageMapMgr : public engine::Component {
    struct Description;

public:
    using SceneObject = engine::SceneObject;
    using Action = std::function<void()>;

    /// Replaces the instance of an earlier map.
    static ReactionObjOnStageMapMgr& Create(SceneObject& stageMap, int curPathOrder);

    void ShowCharacter();
    void HideCharacter();
    void FallCharacter(Action onEnd);
    CharacterOnStageMap* Character() const { return pimlo.Get(); }

    void CreatePumpkin();
    /// The pumpkin runs to the end of the path and throws its stone at the boss. Ends with HIDE_PUMPKIN_AFTER_SEND_PIMLO_STONE.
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
    std::vector<engine::Vec3> allPathPosList;  // [0] has path order 1
    engine::Ref<BossOnStageMap> boss;
    engine::Ref<CharacterOnStageMap> pimlo;
    engine::Ref<PetOnStageMap> pet;
    engine::Ref<PumpkinOnStageMap> pumpkin;
    int curPathOrder = 1;
};

}  // namespace pimlo
