/*
 * Lights the stars of a stage result, either one by one through events or all at once. Init()
 * turns them off, works out from the final score how many are earned, and listens for the three
 * star events. PlayAct() only moves the row into place and leaves the lighting to those events,
 * while SkipAct() lights the earned stars itself.
 */
#include "results/adventure/ResultStar.h"
#include <algorithm>
#include "core/G.h"
#include "core/Game.h"
#include "core/events/EventDispatcher.h"
#include "data/texts/Localization2.h"
#include "engine/scene/SceneObject.h"
#include "engine/template/Describe.h"
#include "engine/text/Format.h"
#include "engine/ui/Label.h"
#include "engine/ui/tween/UiTween.h"
#include "net/records/runs/DAdventureLobby.h"
#include "net/records/runs/DGameResult.h"

namespace pimlo {

DESCRIBE_RECORD(ResultStar::Star) {
    Field("on", &Star::on);
    Field("off", &Star::off);
}
DESCRIBE(ResultStar) { FIELDS(tweenPosForAct, starList, stageList); }

void ResultStar::Star::Init() {
    on->SetActive(false);
    off->SetActive(true);
}

void ResultStar::Star::TurnOn() { on->SetActive(true); }

void ResultStar::Init() {
    tweenPosForAct->StandAtStart();
    tweenPosForAct->Owner().SetActive(false);  // in a high window, the place from which they drop is on the screen
    InitStarNum();
    for (Star& star : starList) star.Init();
    const std::string stage = Localization2::Get(engine::Format("@UI_DYN_STAGE|{0}", G::LOBBY_ADV->stage->id));
    for (const auto& label : stageList) label->SetText(stage);
    // Without a dispatcher no star event arrives, and only SkipAct() lights stars.
    if (!G::ED) return;
    G::ED->AddEventListener(PimloEventType::GET_SUCCESS_STAR_1, this, &ResultStar::OnGetSuccessStar1);
    G::ED->AddEventListener(PimloEventType::GET_SUCCESS_STAR_2, this, &ResultStar::OnGetSuccessStar2);
    G::ED->AddEventListener(PimloEventType::GET_SUCCESS_STAR_3, this, &ResultStar::OnGetSuccessStar3);
}

void ResultStar::InitStarNum() {
    const int score = Game::result->score();
    // With missions at 1000, 2000 and 3000, a score of 2500 earns 2 stars.
    starNum = std::size_t(std::ranges::count_if(G::LOBBY_ADV->stage->starMission, [score](int earns) { return score >= earns; }));
}

void ResultStar::TurnOn(std::size_t number) {
    // Numbers start at 1; 0 would pass this test and wrap the index around. A number beyond the
    // list is ignored.
    if (number <= starList.size()) starList[number - 1].TurnOn();
}

void ResultStar::PlayAct(Done onEnd) {
    tweenPosForAct->Owner().SetActive(true);
    tweenPosForAct->Run(std::move(onEnd));
}

void ResultStar::SkipAct(Done onEnd) {
    tweenPosForAct->Owner().SetActive(true);
    tweenPosForAct->StandAtEnd();
    // A skipped score count sends no further star events, so the number from Init() is used. A
    // star that is already lit stays lit.
    for (std::size_t number = 1; number <= starNum; number++) TurnOn(number);
    onEnd();
}

}  // namespace pimlo
