#pragma once
#include <memory>
#include <vector>
#include "engine/scene/Component.h"
#include "results/acts/Acts.h"

namespace engine {
class Button;
class Label;
class UiTween;
}  // namespace engine

namespace pimlo {

class ProfilePictureSetter;
struct DUser;
struct DUserGhost;

/// Somebody's place in a race. The player's own row has a look of its own. What a template lacks is left out.
class ItemPanelGameRaceResultBase : public engine::Component {
    struct Description;

public:
    void Init(int rank, const std::shared_ptr<DUserGhost>& data, bool isMe);
    void PlayAct(Done onEnd);
    void SkipAct(Done onEnd);
    void OnClick_DetailOther();
    void OnClick_DetailMe();

protected:
    void Awake() override;

private:
    using Text = engine::Ref<engine::Label>;
    Text lbRank, lbName, lbTimeRecord, lbRankMine, lbNameMine, lbTimeRecordMine;
    engine::Ref<ProfilePictureSetter> pictureSetter, pictureSetterMine;
    engine::Ref<engine::SceneObject> widOthers, widMine;
    engine::Ref<engine::UiTween> tweenPosForAct;
    engine::Ref<engine::Button> btnDetailOther, btnDetailMe;
    std::shared_ptr<DUserGhost> data;
};

/// All who drove, the first at the top. They come in from the last to the first.
class RaceRankBase : public engine::Component {
    struct Description;

public:
    void Init(bool isClear);  // whether the player has reached the goal
    void PlayAct(Done onEnd);
    void SkipAct(Done onEnd);

private:
    engine::Routine SlideIn(Done onEnd);

    std::vector<engine::Ref<ItemPanelGameRaceResultBase>> raceRankItemList;
    engine::RoutineHandle actCoroutine;
};

}  // namespace pimlo
