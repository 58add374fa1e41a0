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
struct DUserGhost;

/// Row of a race ranking. The player's own row looks different. Members that a template lacks are null.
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

/// Ranking of a race, with the winner at the top. The rows slide in one after another, beginning with the last.
class RaceRankBase : public engine::Component {
    struct Description;

public:
    void Init(bool isClear);  // isClear: the player has reached the goal
    void PlayAct(Done onEnd);
    void SkipAct(Done onEnd);

private:
    engine::Routine SlideIn(Done onEnd);

    std::vector<engine::Ref<ItemPanelGameRaceResultBase>> raceRankItemList;
    engine::RoutineHandle actCoroutine;
};

}  // namespace pimlo
