/*
 * Fills the loading panels of adventure stages and closes them after a wait. InitPanel() delays
 * the opening tween until ShowStage() has copied the stage's number and stars from G::LOBBY_ADV,
 * which therefore has to be set by then. Closing is separate: it starts with
 * CloseAfterForSeconds().
 */
#include "ingame_ui/loading/PanelGameLoadingBase.h"
#include <algorithm>
#include "core/G.h"
#include "data/texts/Localization2.h"
#include "engine/template/Describe.h"
#include "engine/ui/Label.h"
#include "net/records/people/PimloUtil.h"
#include "net/records/runs/DAdventureLobby.h"
#include "ui/progress/MissionViewAdv.h"
#include "ui/progress/StageStar.h"
#include "ui/widgets/UiKitUtil.h"

namespace pimlo {

using engine::Seconds;

DESCRIBE(PanelGameLoadingBase) { FIELDS(waitDuration); }
DESCRIBE(ItemMission) { FIELDS(lblStat, sprStar); }
DESCRIBE(WidMissionAdv) { FIELDS(lblStage, missions); }
DESCRIBE(PanelGameLoadingTutorial) {}
DESCRIBE(PanelGameLoadingStage10) { FIELDS(bosses); }
DESCRIBE(PanelGameLoadingStage) { FIELDS(missionView, ctlMission, stageStar); }

void PanelGameLoadingBase::CloseAfterForSeconds() { StartFreeRoutine(CloseAfterWait()); }

engine::Routine PanelGameLoadingBase::CloseAfterWait() {
    co_await Seconds{waitDuration};
    DestroyWithTween();
}

void WidMissionAdv::Init() { lblStage->SetText(Localization2::Get("@UI_0019") + " " + std::to_string(G::LOBBY_ADV->stage->id)); }

void WidMissionAdv::ToggleStars(const std::vector<bool>& stars) {
    // Stops at the shorter list, so a template without missions ignores the stars.
    for (std::size_t i = 0; i < std::min(stars.size(), missions.size()); i++) missions[i]->ToggleStar(stars[i]);
}

void ItemMission::Init(const std::string& desc) {
    Owner().SetActive(true);
    lblStat->SetText(desc);
}

void ItemMission::Hide() { Owner().SetActive(false); }
void ItemMission::ToggleStar(bool on) { UiKitUtil::ToggleButton(sprStar, on); }

void PanelGameLoadingStage::InitPanel() {
    // Replaces the automatic tween by StartTweenDelay() below. Its callback calls the virtual
    // ShowStage(), so that a boss stage can add its boss.
    autoStartTween = false;
    BasePanel::InitPanel();
    StartTweenDelay([this] { ShowStage(); });
}

void PanelGameLoadingStage::ShowStage() {
    missionView->Init();
    ctlMission->Init();
    // Clears the stars first, so that those of the template do not remain lit.
    stageStar->TurnOff();
    stageStar->TurnOn(G::LOBBY_ADV->stage->star);
}

void PanelGameLoadingStage10::ShowStage() {
    PanelGameLoadingStage::ShowStage();
    const int chapter = PimloUtil::GetChapterID(G::LOBBY_ADV->stage->id);
    // Chapters count from 1: chapter 3 shows bosses[2]. A chapter without an entry shows no boss.
    for (std::size_t i = 0; i < bosses.size(); ++i) bosses[i]->SetActive(int(i) + 1 == chapter);
}

// Replaces the global lobby with made-up data, from which ShowStage() reads.
void PanelGameLoadingStage::ShowSample() {
    G::LOBBY_ADV = std::make_shared<DAdventureLobby>();
    G::LOBBY_ADV->stage = std::make_shared<DAdventureStage>();
    G::LOBBY_ADV->stage->id = 12;
    G::LOBBY_ADV->stage->star = 2;
    G::LOBBY_ADV->stage->descMission = "Collect 60 coins";
}

}  // namespace pimlo
