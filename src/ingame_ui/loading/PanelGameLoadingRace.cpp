#include "ingame_ui/loading/PanelGameLoadingRace.h"
#include "core/G.h"
#include "data/sound/PanelBgmPlayer.h"
#include "engine/scene/SceneObject.h"
#include "engine/template/Describe.h"
#include "engine/text/Format.h"
#include "engine/text/Random.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/tween/Tweens.h"
#include "net/records/people/DUserMe.h"
#include "net/records/runs/DRaceLobby.h"
#include "ui/views/Base3DView.h"

namespace pimlo {

DESCRIBE(WidPvpReadyUserTag) { FIELDS(imgFrame, lblName, lblRank); }
DESCRIBE(PanelGameLoadingRace) {
    FIELDS(bgmPlayer, msgChallenge, sceneAnimation, widUser, objCarHolder);
    OPERATIONS(OnClick_Screen);
}

void WidPvpReadyUserTag::Init(const DUser& user) {
    const bool isMe = G::ME && user.uid == G::ME->uid;
    lblName->SetText(user.name);
    imgFrame->SetColour(isMe ? engine::Colour(1, 1, 59 / 255.f, 1) : engine::Colour(1, 1, 1, 1));
    lblRank->SetText(user.racRank == 0 ? "-" : engine::Format("{0:N0}", user.racRank));
}

void PanelGameLoadingRace::InitPanel() {
    autoStartTween = false;
    msgChallenge->SetActive(false);
    BasePanel::InitPanel();
    StartTweenDelay([this] {
        ProcInit();
        bgmPlayer->Play();
    });
    DoAfterTweenCompleted([this] { StartPimloAct(); });
}

void PanelGameLoadingRace::BeforeLazyStart() { sceneAnimation->SetActive(true); }

void PanelGameLoadingRace::ProcInit() {
    InitPimloObject(0, G::ME->car ? G::ME->car->mid : G::ME->carMid, *G::ME);
    auto ghosts = G::LOBBY_RAC->stage->ghostUsers;
    engine::Random::Shuffle(ghosts);
    for (std::size_t slot = 1; slot < objCarHolder.size(); slot++) {
        const bool isTaken = slot <= ghosts.size();
        widUser[slot]->Owner().SetActive(isTaken);
        if (isTaken) InitPimloObject(slot, ghosts[slot - 1]->carMid, *ghosts[slot - 1]);
    }
}

void PanelGameLoadingRace::InitPimloObject(std::size_t slot, int mid, const DUser& user) {
    engine::TweenPosition& holder = *objCarHolder[slot];
    holder.Owner().GetBelow<Character3DView>(true)->CreateModel(mid);
    holder.SetEnabled(false);
    holder.Owner().SetActive(false);
    widUser[slot]->Init(user);
}

void PanelGameLoadingRace::StartPimloAct() {
    for (const auto& holder : objCarHolder) {
        holder->Owner().SetActive(true);
        holder->ResetToBeginning();
        holder->PlayForward();
    }
    const DRaceStage& race = *G::LOBBY_RAC->stage;
    if (race.type != TYPE_PVP::challenge || race.ghostUsers.empty() || !race.ghostUsers[0]->ghostData.empty()) return;
    msgChallenge->SetActive(true);
    objCarHolder[1]->Owner().SetActive(false);
}

void PanelGameLoadingRace::ShowSample() {
    G::ME = std::make_shared<DUserMe>("1");
    G::ME->name = "Momo";
    G::ME->carMid = 1;
    G::ME->racRank = 1234;
    auto race = std::make_shared<DRaceStage>();
    for (const char* name : {"Rusty", "Lili", "Bruno", "Nox"}) {
        auto ghost = std::make_shared<DUserGhost>(name);
        ghost->name = name;
        ghost->carMid = int(race->ghostUsers.size()) + 2;
        ghost->racRank = ghost->carMid * 77;
        race->ghostUsers.push_back(ghost);
    }
    G::LOBBY_RAC = std::make_shared<DRaceLobby>();
    G::LOBBY_RAC->stage = race;
}

}  // namespace pimlo
