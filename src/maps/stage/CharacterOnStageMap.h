#pragma once
#include <functional>
#include <string>
#include "maps/stage/StageMapCharacterMover.h"

namespace pimlo {

class CharacterFall;
struct EUIEvent;

/// The player's character on the adventure map. Its model is a child of the map; this component has an object of its own.
class CharacterOnStageMap : public engine::Component {
    struct Description;

public:
    using SceneObject = engine::SceneObject;
    using Action = std::function<void()>;

    /// Replaces the instance of an earlier map.
    static CharacterOnStageMap& Create(SceneObject& stageMap, int curPathOrder, const StageMapCharacterMover::Points& allPathPosList);

    void Move(std::vector<int> orders, StageMapCharacterMover::Points points, bool immediately, float duration,
              std::function<void(int)> onArriveAtPath, Action onMoveEnd) {
        mover->Move(std::move(orders), std::move(points), immediately, duration, std::move(onArriveAtPath), std::move(onMoveEnd));
    }
    void Fall(engine::Vec3 from, engine::Vec3 to, float duration, Action onEnd);
    void Show() { SetActive(true); }
    void Hide() { SetActive(false); }
    SceneObject* GetCharacter() const { return character.Get(); }  // null if its model could not be loaded
    SceneObject* GetTail() const { return tail.Get(); }            // a point behind the character, for the pet that follows

protected:
    void Start() override;

private:
    void Init(SceneObject& stageMap, int curPathOrder, const StageMapCharacterMover::Points& allPathPosList);
    SceneObject* CreateCharacter(SceneObject& parent, engine::Vec3 position, engine::Quat rotation);
    void OnChangeMyPimlo(EUIEvent&);
    void SwapCharacter();
    void TellOfCharacter();
    void SetActive(bool on);

    engine::Ref<SceneObject> character, tail;
    engine::Ref<StageMapCharacterMover> mover;
    engine::Ref<CharacterFall> fall;
    std::string currentCarBundleName;
};

}  // namespace pimlo
