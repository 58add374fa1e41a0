#pragma once
#include <functional>
#include <vector>
#include "engine/math/Math.h"
#include "engine/scene/SceneObject.h"

namespace engine {
class Camera;
}

namespace pimlo {

class CharacterFall;
class ItemStageMapBlock;
class JumpActor;
struct EUIEvent;

/// The player's character on a crazy map. Hops from stage to stage. A tap on it dispatches CLICK_CHARACTER_ON_CRAZY_MAP.
class CharacterOnCrazyMap : public engine::Component {
    struct Description;

public:
    using SceneObject = engine::SceneObject;
    using Action = std::function<void()>;

    void Init();
    /// Creates the model on a new map. Does nothing if the chapter has no stages.
    void Create(SceneObject& crazyMap, int stageIdForPos, engine::Camera& cam);

    void SetPosToPrevStage();
    void MoveToCurStage(Action onEnd);
    void MoveToRewardStage(Action onEnd);  // the last place of the path
    void Show() { SetActive(true); }
    void Hide() { SetActive(false); }
    void MoveOutOfScreen();
    engine::Vec3 GetCharacterPos() const;
    SceneObject* GetCharacter() const { return character.Get(); }
    void Fall(engine::Vec3 from, engine::Vec3 to, float duration, Action onEnd);
    /// Shows the character and lets it fall onto its place.
    void DropIn(Action onEnd);

private:
    void CreateCharacter(SceneObject& parent, int stageIdForPos);
    void OnChangeMyPimlo(EUIEvent&);
    void OnClick_Character();
    void SetActive(bool on);
    void SetCurPos(int stageID);
    int PlaceOf(int stageID) const;  // index in pathList, or -1
    void WalkTo(int pathIndex, Action onEnd);
    engine::Routine Jump(std::vector<engine::Ref<SceneObject>> places, Action onEnd);

    engine::Ref<SceneObject> character;
    engine::Ref<JumpActor> jumpActor;
    engine::Ref<CharacterFall> fall;
    engine::Ref<engine::Camera> cam;
    std::vector<engine::Ref<ItemStageMapBlock>> pathList;
    int curPathIndex = -1;  // where SetCurPos() put it; walks do not change it
};

}  // namespace pimlo
