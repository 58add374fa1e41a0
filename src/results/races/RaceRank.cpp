/*
 * Fills the table of race results and lets its rows slide in. RaceRankBase::Init() joins the
 * lobby's ghosts and the player into one list, gives a racer to each row in use and switches the
 * other rows off. It has to run before PlayAct(), since inactive rows skip their tween. PlayAct()
 * starts a routine that walks from the last row to the first, and SkipAct() stops this routine and
 * puts the rows at their end. The detail buttons of a row open the friend card of its racer.
 */
#include "results/races/RaceRank.h"
#include <algorithm>
#include "core/G.h"
#include "core/Game.h"
#include "core/time/TimeUtil.h"
#include "engine/scene/SceneObject.h"
#include "engine/template/Describe.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/tween/UiTween.h"
#include "net/records/people/DUserMe.h"
#include "net/records/runs/DGameResult.h"
#include "net/records/runs/DRaceLobby.h"
#include "ui/PopupControl.h"
#include "ui/doors/PanelFriendCardDoor.h"
#include "ui/people/ProfilePictureSetter.h"

namespace pimlo {

using engine::Seconds;
DESCRIBE(ItemPanelGameRaceResultBase) {
    FIELDS(lbRank, lbName, lbTimeRecord, lbRankMine, lbNameMine, lbTimeRecordMine, pictureSetter, pictureSetterMine);
    FIELDS(widOthers, widMine, tweenPosForAct, btnDetailOther, btnDetailMe);
}
DESCRIBE(RaceRankBase) { FIELDS(raceRankItemList); }

// ---- ItemPanelGameRaceResultBase

void ItemPanelGameRaceResultBase::Awake() {
    if (tweenPosForAct) tweenPosForAct->SetEnabled(false);
    if (btnDetailOther) btnDetailOther->onClick.Set({this, &ItemPanelGameRaceResultBase::OnClick_DetailOther});
    if (btnDetailMe) btnDetailMe->onClick.Set({this, &ItemPanelGameRaceResultBase::OnClick_DetailMe});
}

// Writes one text to both variants of a label, so Init() needn't know which variant the template
// has or shows. Null labels are passed over.
static void Write(const std::string& text, std::initializer_list<engine::Ref<engine::Label>> labels) {
    for (const auto& label : labels)
        if (label) label->SetText(text);
}

void ItemPanelGameRaceResultBase::Init(int rank, const std::shared_ptr<DUserGhost>& racer, bool isMe) {
    data = racer;
    Write(std::to_string(rank), {lbRank, lbRankMine});
    Write(data->name, {lbName, lbNameMine});
    Write(TimeUtil::ConvertLapTime(data->time), {lbTimeRecord, lbTimeRecordMine});
    // The two variants exclude each other. A template that has widMine needs widOthers as well,
    // because only widMine is checked.
    if (widMine) {
        widMine->SetActive(isMe);
        widOthers->SetActive(!isMe);
    }
    if (!isMe) {
        pictureSetter->Set(*data);
    } else if (pictureSetterMine) {
        // The player's picture comes from G::ME, because the entry made by RaceRankBase::Init()
        // holds just uid, name and time.
        pictureSetterMine->Set(*G::ME);
    }
}

static void ShowCard(std::shared_ptr<DUser> user) {
    if (auto* panel = PopupControl::OpenPopup<PanelFriendCardDoor>(TYPE_POPUP::friendInfo)) panel->Init(std::move(user));
}
void ItemPanelGameRaceResultBase::OnClick_DetailOther() { ShowCard(data); }
void ItemPanelGameRaceResultBase::OnClick_DetailMe() { ShowCard(G::ME); }

void ItemPanelGameRaceResultBase::PlayAct(Done onEnd) {
    // An unused row, or one without a tween, reports its end at once, so the caller isn't left
    // waiting.
    if (!tweenPosForAct || !IsActive()) return onEnd();
    tweenPosForAct->Run(std::move(onEnd));
}

void ItemPanelGameRaceResultBase::SkipAct(Done onEnd) {
    if (tweenPosForAct) tweenPosForAct->StandAtEnd();
    onEnd();
}

// ---- RaceRankBase

void RaceRankBase::Init(bool isClear) {
    // A copy, so that inserting the player doesn't change the lobby's own list.
    std::vector<std::shared_ptr<DUserGhost>> racers = G::LOBBY_RAC->stage->ghostUsers;
    const auto me = std::make_shared<DUserGhost>(G::ME->uid);
    me->name = G::ME->name;
    me->time = isClear ? Game::result->time : 0;
    // The rank counts from 1, the index from 0. With four ghosts, rank 2 gives index 1 and rank 5
    // gives index 4, which is behind the last ghost. Ranks outside 1 to 5 are clamped to these
    // ends, so the insertion stays within the list. The place comes from the rank alone; the time
    // of 0 after a failed race doesn't affect it.
    const auto place = std::clamp<std::ptrdiff_t>(Game::result->rank - 1, 0, std::ssize(racers));
    racers.insert(racers.begin() + place, me);
    for (std::size_t i = 0; i < raceRankItemList.size(); i++) {
        ItemPanelGameRaceResultBase& row = *raceRankItemList[i];
        row.Owner().SetActive(i < racers.size());
        // Compares pointers, not users: only the entry created above counts as the player.
        if (i < racers.size()) row.Init(int(i) + 1, racers[i], racers[i] == me);
    }
}

void RaceRankBase::PlayAct(Done onEnd) { actCoroutine = StartRoutine(SlideIn(std::move(onEnd))); }

engine::Routine RaceRankBase::SlideIn(Done onEnd) {
    constexpr float DELAY_ACT_PER_ITEM = 0.1f;  // seconds
    // Stops before row 0, which gets the real callback below. With five rows the top one starts
    // after 4 x 0.1 = 0.4 seconds. Unused rows take up their delay too.
    for (std::size_t i = raceRankItemList.size() - 1; i > 0; i--) {
        raceRankItemList[i]->PlayAct([] {});
        co_await Seconds{DELAY_ACT_PER_ITEM};
    }
    raceRankItemList[0]->PlayAct(std::move(onEnd));
}

void RaceRankBase::SkipAct(Done onEnd) {
    // Must come first, or the routine would go on to start further rows after they were put at
    // their end.
    StopRoutine(actCoroutine);
    for (const auto& row : raceRankItemList) row->SkipAct([] {});
    onEnd();
}

}  // namespace pimlo
