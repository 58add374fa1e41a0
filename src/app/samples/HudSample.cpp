/*
 * Puts fixed values into the parts of the HUD, with no run behind them. The parts are found by
 * type below the panel's own object, so DESCRIBE has no fields. Those fetched singly are used
 * unchecked, so the template must contain them.
 */
#include "app/samples/HudSample.h"
#include "engine/scene/World.h"
#include "engine/template/Describe.h"
#include "ingame_ui/hud/WidAbility.h"
#include "ingame_ui/hud/WidCounts.h"
#include "ingame_ui/hud/WidPvpRank.h"
#include "ingame_ui/loading/PanelGameLoadingBase.h"
#include "net/records/goods/DReward.h"
#include "net/records/people/DUser.h"
#include "results/rewards/ResultRewardAdFail.h"

namespace pimlo {

DESCRIBE(HudSample) {}

void HudSample::ShowSample() {
    engine::SceneObject& hud = Owner();
    auto& several = *hud.GetBelow<WidAbilityRechargeCount>(true);
    several.Init(2);
    several.UpdateStatus(3, 0.4f);
    for (auto* one : hud.GetAllBelow<WidAbilityRechargeTime>(true)) {
        one->Init();
        one->UpdateStatus(0.7f);
    }
    hud.GetBelow<WidSpeedMeter>(true)->UpdateSpeed(0.6f, 4.5f);
    // Needs at least three mission lines: two get a text, to go with the two stars below, and the
    // third is hidden.
    const auto lines = hud.GetAllBelow<ItemMission>(true);
    lines[0]->Init("Reach the goal");
    lines[1]->Init("Lose no heart");
    lines[2]->Hide();
    hud.GetBelow<WidMissionAdv>(true)->ToggleStars({true, false});
    DUser user;
    user.carMid = 3;
    hud.GetBelow<ItemGhostUserTag>(true)->Init(engine::world.Create("Car"), user, 450);
    hud.GetBelow<ResultRewardAdFailConfirm>(true)->Init({DReward(TYPE_REWARD::coin, 0, 300), DReward(TYPE_REWARD::cube, 0, 3)});
}

}  // namespace pimlo
