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

/// The player's character on a crazy map: it hops from place to place. A tap on it leads to the next game.
class CharacterOnCrazyMap : public engine::Component {
    struct Description;

public:
    using SceneObject = engine::SceneObject;
    using Action = std::function<void()>;

    void Init();
    /// Without stages to play there is nobody.
    void Create(SceneObject& crazyMap, int stageIdForPos, engine::Camera& cam);

    void SetPosToPrevStage();
    void MoveToCurStage(Action onEnd);
    void MoveToRewardStage(Action onEnd);  // the way's end
    void Show() { SetActive(true); }
    void Hide() { SetActive(false); }
    void MoveOutOfScreen();
    engine::Vec3 GetCharacterPos() const;
    SceneObject* GetCharacter() const { return character.Get(); }
    void Fall(engine::Vec3 from, engine::Vec3 to, float duration, Action onEnd);
    /// It comes into sight and drops onto its place.
    void DropIn(Action onEnd);

private:
    void CreateCharacter(SceneObject& parent, int stageIdForPos);
    void OnChangeMyPimlo(EUIEvent&);
    void OnClick_Character();
    void SetActive(bool on);
    void SetCurPos(int stageID);
    int PlaceOf(int stageID) const;  // on the way; -1: nowhere
    void WalkTo(int pathIndex, Action onEnd);
    engine::Routine Jump(std::vector<engine::Ref<SceneObject>> places, Action onEnd);

    engine::Ref<SceneObject> character;
    engine::Ref<JumpActor> jumpActor;
    engine::Ref<CharacterFall> fall;
    engine::Ref<engine::Camera> cam;
    std::vector<engine::Ref<ItemStageMapBlock>> pathList;
    int curPathIndex = -1;  // where it was put; walks do not change it
};

}  // namespace pimlo
