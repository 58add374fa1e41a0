#pragma once
#include <memory>
#include <string>
#include <vector>
#include "engine/math/Math.h"
#include "engine/scene/Component.h"

namespace engine {
class Label;
class ModelPhoto;
}  // namespace engine

namespace pimlo {

class CarControl;
class GameModeBase;
class UIFollowPos;
struct DUser;

/// Somebody's face over their car, wherever that is on the screen.
class ItemGhostUserTag : public engine::Component {
    struct Description;

public:
    void Init(engine::SceneObject& owner, const DUser& info, int depth);
    void SetAlpha(float alpha);

protected:
    void Update() override;

private:
    engine::Ref<engine::ModelPhoto> sprFace;
    engine::Ref<UIFollowPos> follow;
    engine::Ref<engine::SceneObject> owner;
};

/// Somebody's face among those who race. It slides to the place that its car has.
class ItemGhostUserRankTag : public engine::Component {
    struct Description;

public:
    void Init(const std::shared_ptr<DUser>& info, int depth);
    void SetRank(int rank);
    void ToggleFrame(bool on);
    void OnClick();

protected:
    void Update() override;

private:
    engine::Ref<engine::ModelPhoto> defaultPicture;
    engine::Ref<engine::SceneObject> sprFrame;
    engine::Ref<engine::Label> lblRank;

    std::shared_ptr<DUser> info;
    int rank = -1;
    float elapsed = 0, duration = 0;  // of a slide, in real time: it keeps its pace when a replay runs faster
    engine::Vec2 tweenParam{0};       // where it began, and how far it goes
};

/// Who leads, and who follows.
class WidPvpRank : public engine::Component {
    struct Description;

public:
    void Init(const std::vector<engine::Ref<CarControl>>& cars);
    void Init(GameModeBase& game, const std::vector<engine::Ref<CarControl>>& cars);
    void UpdateRank();
    void FocusUser();  // the next car in the order in which they were given
    void FocusUser(int index);
    void OnClick_User(const ItemGhostUserRankTag& tag);  // of the one whom the camera is to follow

private:
    std::vector<engine::Ref<ItemGhostUserRankTag>> sprUsers;

    engine::Ref<GameModeBase> ctlGame;
    struct Racer {
        engine::Ref<CarControl> car;
        engine::Ref<ItemGhostUserRankTag> tag;
    };
    std::vector<Racer> racers, userCars;  // as given, and by rank
    int focusIdx = 0;
};

}  // namespace pimlo
