#pragma once
#include <memory>
#include <vector>
#include "ui/doors/AdvStageRankDoor.h"

namespace engine {
class Button;
class Label;
class TweenPosition;
}  // namespace engine

namespace pimlo {

class ProfilePictureSetter;
struct DUser;

/// An entry of the ranking. The player's own entry has another look, and a third one below the top three.
class ItemAdvStageRank : public engine::Component {
    struct Description;

public:
    enum RankType { Me, Other, MeOutOfTopRank };
    struct Contents {
        struct Description;
        engine::Ref<engine::SceneObject> root;
        engine::Ref<engine::Label> rankLabel, nameLabel, scoreLabel;
        engine::Ref<ProfilePictureSetter> picture;
    };

    void Init(std::shared_ptr<DUser> user);
    void Reset();
    void OnClick_Detail();

protected:
    void Awake() override { Reset(); }

private:
    std::vector<Contents> contentsList;  // by RankType
    std::vector<engine::Ref<engine::Button>> btnDetailList;
    std::shared_ptr<DUser> data;
};

/// The ranking of friends in an adventure stage. Slides in beside a panel.
class AdvStageRank : public AdvStageRankDoor {
    struct Description;

public:
    static constexpr std::size_t RANK_MAX_NUM = 3;

    void Init(const engine::JsonValue& ranks, const engine::JsonValue& myRank) override;
    void Reset() override;
    void PlayAct(Action onEnd) override;
    void SkipAct(Action onEnd) override;
    void SetRankOpenButtonState(bool open);  // true: shows the open button; false: the close button

protected:
    void Awake() override;

private:
    std::vector<std::shared_ptr<DUser>> Collect(const engine::JsonValue& ranks) const;
    void OnClick_Open() { Slide(true); }
    void OnClick_Close() { Slide(false); }
    void Slide(bool out);
    void PutAway();
    void OnEndAct();

    std::vector<engine::Ref<ItemAdvStageRank>> rankItemList;
    engine::Ref<engine::TweenPosition> moveTween, tweenForAct;  // optional, like all fields below
    engine::Ref<engine::Button> btnOpen, btnClose;
    engine::Ref<engine::SceneObject> title;
    Action onEnd;
};

}  // namespace pimlo
