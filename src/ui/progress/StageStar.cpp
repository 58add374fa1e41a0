/*
 * Shows a stage's result by switching between a lit and an unlit object for each star and
 * replaying the scale tween of the one that appears. Awake() has to fill starInfos before TurnOn()
 * runs, which indexes the list directly.
 */
#include "ui/progress/StageStar.h"
#include <algorithm>
#include "engine/scene/SceneObject.h"
#include "engine/template/Describe.h"
#include "engine/text/Format.h"
#include "engine/ui/tween/Tweens.h"

namespace pimlo {

DESCRIBE(StageStar) {}

void StageStar::Awake() {
    // The children are numbered from 1: i = 1 finds SprStarOn01 and SprStarOff01, stored at index
    // 0.
    for (int i = 1; i <= STAR_NUM; i++) {
        auto find = [&](const char* name) { return Owner().Child(engine::Format(name, i))->Get<engine::TweenScale>(); };
        starInfos.push_back({find("SprStarOn0{0}"), find("SprStarOff0{0}")});
    }
}

static void Show(engine::TweenScale& seen, engine::TweenScale& other) {
    seen.Owner().SetActive(true);
    seen.SetEnabled(true);
    seen.ResetToBeginning();
    seen.PlayForward();
    other.Owner().SetActive(false);
}

void StageStar::Reset() {
    for (const StarInfo& star : starInfos) {
        star.onScale->Owner().SetActive(false);
        star.offScale->Owner().SetActive(false);
    }
}

void StageStar::TurnOff() {
    for (const StarInfo& star : starInfos) Show(*star.offScale, *star.onScale);
}

void StageStar::TurnOn(int count) {
    // The clamp keeps the index inside the list: 5 lights three stars, -1 none. Stars past the
    // count keep their state, so call TurnOff() first to show them unlit.
    for (int i = 0; i < std::clamp(count, 0, STAR_NUM); i++) Show(*starInfos[std::size_t(i)].onScale, *starInfos[std::size_t(i)].offScale);
}

}  // namespace pimlo
