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
class ProfilePictureSetter;
class UIFollowPos;
struct DUser;

/// Picture of a player that follows their car on the screen.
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

/// Picture of a player in the ranking. Slides to the place of their car.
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
    engine::Ref<ProfilePictureSetter> pictureSetter;
    engine::Ref<engine::SceneObject> sprFrame;
    engine::Ref<engine::Label> lblRank;

    std::shared_ptr<DUser> info;
    int rank = -1;
    float elapsed = 0, duration = 0;  // seconds of a slide; in engine time, which a faster replay does not change
    engine::Vec2 tweenParam{0};       // x: start of the slide, y: its length
};

/// Ranking of the cars during a race.
class WidPvpRank : public engine::Component {
    struct Description;

public:
    void Init(const std::vector<engine::Ref<CarControl>>& cars);
    void Init(GameModeBase& game, const std::vector<engine::Ref<CarControl>>& cars);
    void UpdateRank();
    void FocusUser();  // follows the next car, in the order of Init()
    void FocusUser(int index);
    void OnClick_User(const ItemGhostUserRankTag& tag);  // makes the camera follow this car

private:
    std::vector<engine::Ref<ItemGhostUserRankTag>> sprUsers;

    engine::Ref<GameModeBase> ctlGame;
    struct Racer {
        engine::Ref<CarControl> car;
        engine::Ref<ItemGhostUserRankTag> tag;
    };
    std::vector<Racer> racers, userCars;  // in the order of Init(), and by rank
    int focusIdx = 0;
};

}  // namespace pimlo
