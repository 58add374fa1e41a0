/*
 * Dresses the loading panel with a tip scene, the tip's text and a background colour.
 * SetRandomStyle() removes the previous scene, has GetTutorialInfo() pick a tip by stage and
 * create its scene, and hangs that under pivot. The pick stays in the static shownTip, so
 * LastTip() can still give its text once the panel is gone.
 */
#include "ui/loading/CommonLoadingPanel.h"
#include <cstdint>
#include "core/G.h"
#include "data/resources/ResourceAssetService.h"
#include "data/texts/Localization2.h"
#include "engine/platform/Clock.h"
#include "engine/scene/World.h"
#include "engine/template/Describe.h"
#include "engine/text/Random.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "net/records/people/DUserMe.h"
#include "ui/loading/LoadingTutorial.h"

namespace pimlo {

using engine::Random;
using engine::SceneObject;

DESCRIBE(CommonLoadingPanel) { FIELDS(sprBg, lblMessage, lblTip, lblLoading, pivot); }

CommonLoadingPanel& CommonLoadingPanel::SetRandomStyle() {
    DropTip();  // still there if the panel was not hidden in between
    if (LoadingTutorial* tip = GetTutorialInfo()) {
        lblMessage->SetText(tip->GetTip());
        SceneObject& scene = tip->Owner();
        scene.SetParent(pivot.Get(), engine::Placing::Reset);
        scene.SetLayerOfAll(pivot->Layer());
    }
    lblTip->SetText(Localization2::Get("@AD_0211"));
    lblLoading->SetText(Localization2::Get("@AD_0275"));
    static constexpr engine::Colour blue{0.26666668f, 0.69803923f, 0.8980392f}, green{0.54901963f, 0.7607843f, 0.27450982f},
        yellow{1, 0.7529412f, 0};
    static constexpr engine::Colour styles[BG_COUNT] = {blue, green, blue, yellow};
    // Blue is listed twice, so draws of 1 and 3 both give it, while 2 gives green and 4 yellow.
    SetBgColor(styles[Random::Between(1, BG_COUNT) - 1]);
    return *this;
}

void CommonLoadingPanel::SetBgColor(engine::Colour color) { sprBg->SetColour(color); }

void CommonLoadingPanel::DropTip() {
    // Removing the first child is enough, as SetRandomStyle() drops the old scene before it adds
    // another.
    if (pivot && pivot->ChildCount()) engine::world.Destroy(*pivot->ChildAt(0));
}

int CommonLoadingPanel::GetRange(int min, int max) {
    Random::Seed(std::uint32_t(engine::Clock::LocalTicks()));
    return Random::Range(min, max);
}

// ---- tips by stage: what the stage introduces, or else a random one of those introduced before

static constexpr const char* TIPS[] = {"Combo",      "CheckPoint", "Monster1", "RandomBox", "DoubleJump",
                                       "BossAttack", "SuperJump",  "Pause",    "Chaser",    "SafeArea"};
static int shownTip = 0;

// Stage 4 gives tip 2, Monster1. Stage 5 gives 103, so a random one of tips 0 to 2. Stages below 1
// or above 17 use entry 0, a random one of all ten.
static int TipOfStage(int stage) {
    constexpr int any = 100;  // any + n: a random one of the first n tips
    static constexpr int byStage[] = {any + 10, 0, 0, 1, 2, any + 3, 3, 4, any + 5, any + 5, 5, 6, any + 7, 7, any + 8, 8, any + 9, 9};
    int tip = stage > 0 && stage < int(std::size(byStage)) ? byStage[stage] : byStage[0];
    return tip < any ? tip : CommonLoadingPanel::GetRange(0, tip - any);
}

LoadingTutorial* CommonLoadingPanel::GetTutorialInfo() {
    int stage = G::curPlayingAdvStage;
    // Outside of a stage, one is drawn from those cleared: with 7 as the last, from 1 to 7.
    if (stage == 0) stage = GetRange(1, (G::ME ? G::ME->finalClearedStageId : 0) + 1);
    shownTip = TipOfStage(stage);
    SceneObject* scene = ResourceAssetService::CreateGameObject(std::string("Loading/") + TIPS[shownTip]);
    return scene ? scene->Get<LoadingTutorial>() : nullptr;
}

std::string CommonLoadingPanel::LastTip() { return Localization2::Get(std::string("@TIP_") + TIPS[shownTip]); }

}  // namespace pimlo
