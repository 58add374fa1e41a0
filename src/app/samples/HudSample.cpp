#include "app/samples/HudSample.h"
#include "engine/scene/World.h"
#include "engine/template/Describe.h"
#include "ingame_ui/hud/WidAbility.h"
#include "ingame_ui/hud/WidCounts.h"
#include "ingame_ui/hud/WidPvpRank.h"
#include "ingame_ui/loading/PanelGameLoadingBase.h"
#include "net/records/goods/DReward.h"
#include "net/records/people/DUser.h"
#include "results/rewards/ResultRewardAdFailConfirm.h"

namespace pimlo {

DESCRIBE(HudSample) { FIELDS(count, waiting, speed, missions, lines, tag, goods); }

void HudSample::ShowSample() {
    count->Init(2);
    count->UpdateStatus(3, 0.4f);
    for (const auto& one : waiting) {
        one->Init();
        one->UpdateStatus(0.7f);
    }
    speed->UpdateSpeed(0.6f, 4.5f);
    lines[0]->Init("Reach the goal");
    lines[1]->Init("Lose no heart");
    lines[2]->Hide();
    missions->ToggleStars({true, false});
    DUser user;
    user.carMid = 3;
    engine::SceneObject& car = engine::world.Create("Car");
    tag->Init(car, user, 450);
    goods->Init({DReward(TYPE_REWARD::coin, 0, 300), DReward(TYPE_REWARD::cube, 0, 3)});
}

}  // namespace pimlo
