/*
 * Ranks the cars of a race and slides their pictures to the matching places. Init() pairs each car
 * with a picture; UpdateRank() then sorts the pairs and gives each picture its rank, and the
 * picture's own Update() does the sliding. A click on a picture goes up to WidPvpRank, which
 * points the camera at that car and moves the frame to its picture. ItemGhostUserTag works apart
 * from this and follows one car.
 */
#include "ingame_ui/hud/WidPvpRank.h"
#include <algorithm>
#include <cmath>
#include "core/G.h"
#include "core/extensions/TransformExtensions.h"
#include "data/bundles/AssetBundleSettings.h"
#include "data/resources/PrefabUtil.h"
#include "engine/scene/World.h"
#include "engine/template/Describe.h"
#include "engine/text/Numbers.h"
#include "engine/ui/Label.h"
#include "engine/ui/ModelPhoto.h"
#include "engine/ui/UiPanel.h"
#include "modes/GameModeBase.h"
#include "modes/car/CarControl.h"
#include "net/records/people/DUserMe.h"
#include "ui/people/ProfilePictureSetter.h"
#include "ui/widgets/UIFollowPos.h"
#include "world/easing/EasingUtil.h"
#include "world/track/RoadPathChecker.h"

namespace pimlo {

DESCRIBE(ItemGhostUserRankTag) {
    FIELDS(pictureSetter, sprFrame, lblRank);
    OPERATIONS(OnClick);
}
DESCRIBE(ItemGhostUserTag) { FIELDS(sprFace, follow); }
DESCRIBE(WidPvpRank) { FIELDS(sprUsers); }

// False as long as G::ME is not set.
static bool IsMe(const DUser& user) { return G::ME && user.uid == G::ME->uid; }

// ---- racers

constexpr float WIDTH = 140;  // distance between two places in the ranking

void ItemGhostUserRankTag::Init(const std::shared_ptr<DUser>& user, int depth) {
    info = user;
    if (auto* panel = Owner().Get<engine::UiPanel>()) panel->SetDepth(depth);
    pictureSetter->Set(*user);
    ToggleFrame(IsMe(*user));
    lblRank->SetText("0");
}

void ItemGhostUserRankTag::ToggleFrame(bool on) { sprFrame->SetActive(on); }

void ItemGhostUserRankTag::OnClick() {
    if (auto* ranks = Owner().GetAbove<WidPvpRank>()) ranks->OnClick_User(*this);
}

void ItemGhostUserRankTag::SetRank(int to) {
    // UpdateRank() passes the rank even if it is unchanged; without this check, each call would
    // restart the slide.
    if (rank == to) return;
    rank = to;
    elapsed = 0;
    // Starts from the current position, so that a new rank during a slide causes no jump. From
    // place 1 (x = 0) to place 3, the way is 2 * 140 = 280 and takes 280 * 0.002 = 0.56 seconds.
    const float from = Owner().LocalPosition().x, way = float(rank - 1) * WIDTH - from;
    duration = std::abs(way) * 0.002f;
    tweenParam = {from, way};
    if (way == 0) lblRank->SetText(std::to_string(rank));
}

void ItemGhostUserRankTag::Update() {
    if (rank == -1 || duration == 0) return;
    elapsed += engine::world.deltaTime;
    const bool isThere = elapsed >= duration;
    const float at = isThere ? tweenParam.x + tweenParam.y : EasingUtil::SineIn(elapsed, tweenParam.x, tweenParam.y, duration);
    SetLocalPositionX(Owner(), at);
    if (!isThere) return;
    // A duration of 0 marks a picture at rest. The number changes only now, on arrival.
    duration = 0;
    lblRank->SetText(std::to_string(rank));
}

void ItemGhostUserTag::Init(engine::SceneObject& car, const DUser& user, int depth) {
    owner = &car;
    Owner().Get<engine::UiPanel>()->SetDepth(depth);
    const std::string model = PrefabUtil::GetCarModel(user.carMid, TYPE_CP_MODEL::panel);
    sprFace->SetModel(AssetBundleSettings::GetCarBundleName(user.carMid) + "/" + model);
    // Sets the target at once instead of leaving it unset until the next Update().
    Update();
}

void ItemGhostUserTag::SetAlpha(float alpha) { Owner().Get<engine::UiPanel>()->SetAlpha(alpha); }

void ItemGhostUserTag::Update() {
    if (owner) follow->target = owner->Position();
}

// ---- ranking

void WidPvpRank::Init(const std::vector<engine::Ref<CarControl>>& cars) {
    racers.clear();
    // Centres the row. Three cars have places at 0, 140 and 280, so their parent moves to -70 * 2
    // = -140.
    SetLocalPositionX(*sprUsers.front()->Owner().Parent(), -WIDTH / 2 * float(cars.size() - 1));
    for (std::size_t i = 0; i < sprUsers.size(); ++i) {
        ItemGhostUserRankTag& tag = *sprUsers[i];
        tag.Owner().SetActive(i < cars.size());
        if (i >= cars.size()) continue;
        tag.Init(cars[i]->userInfo, 450 + 10 * int(i));
        tag.SetRank(int(i) + 1);
        racers.push_back({cars[i], &tag});
    }
    // UpdateRank() sorts only this copy. `racers` keeps its order, on which the indices of
    // FocusUser() depend.
    userCars = racers;
}

void WidPvpRank::Init(GameModeBase& game, const std::vector<engine::Ref<CarControl>>& cars) {
    // FocusUser() moves the camera through `ctlGame`, so use this overload where a car can be
    // followed.
    ctlGame = &game;
    Init(cars);
}

/// Order of the ranking: cars at the goal by time, then the others by their remaining way.
static bool IsBefore(const CarControl& one, const CarControl& other) {
    if (one.isFinish != other.isFinish) return one.isFinish;
    // Compares whole milliseconds: a lead of 0.0003 seconds rounds to 0, and the two cars count as
    // equal.
    if (one.isFinish) return engine::RoundToInt((one.lapTime - other.lapTime) * 1000) < 0;
    const auto left = [](const CarControl& car) { return car.roadPathChecker ? car.roadPathChecker->Score() : 0; };
    return left(one) < left(other);
}

void WidPvpRank::UpdateRank() {
    // Insertion sort: there are few cars, nearly in order, and equal ones keep their places.
    for (std::size_t i = 1; i < userCars.size(); ++i) {
        // IsBefore() is false for equal cars, which ends the loop and keeps them from swapping
        // places at every call.
        for (std::size_t at = i; at > 0 && IsBefore(*userCars[at].car, *userCars[at - 1].car); --at)
            std::swap(userCars[at], userCars[at - 1]);
    }
    for (std::size_t i = 0; i < userCars.size(); ++i) userCars[i].tag->SetRank(int(i) + 1);
}

void WidPvpRank::FocusUser() {
    // Goes back to the first car after the last: with three cars, index 2 leads to 3 % 3 = 0.
    if (!racers.empty()) FocusUser((focusIdx + 1) % int(racers.size()));
}

void WidPvpRank::FocusUser(int index) {
    if (index < 0 || index >= int(racers.size())) return;
    focusIdx = index;
    const Racer& chosen = racers[std::size_t(index)];
    ctlGame->SetCameraFollowTarget(chosen.car->Owner());
    // `chosen` refers to an element of `racers`, so comparing addresses turns on exactly one
    // frame.
    for (const Racer& racer : racers) racer.tag->ToggleFrame(&racer == &chosen);
}

void WidPvpRank::OnClick_User(const ItemGhostUserRankTag& tag) {
    const auto chosen = std::ranges::find(racers, &tag, [](const Racer& racer) { return racer.tag.Get(); });
    if (chosen != racers.end()) FocusUser(int(chosen - racers.begin()));
}

}  // namespace pimlo
