/*
 * Seats the racers on the loading screen of a race and drives their cars in. InitPanel schedules
 * two steps: ProcInit gives each starting place a racer and builds the car model, still hidden,
 * and StartPimloAct shows the cars and plays their tweens once the panel's own tween has
 * completed. Who takes part comes from the virtual Racers(), which the replay panel overrides.
 * Both steps read G::LOBBY_RAC->stage, so lobby and stage must be set before the panel opens.
 */
#include "ingame_ui/loading/PanelGameLoadingRace.h"
#include <algorithm>
#include "core/G.h"
#include "data/sound/PanelBgmPlayer.h"
#include "engine/scene/SceneObject.h"
#include "engine/template/Describe.h"
#include "engine/text/Format.h"
#include "engine/text/Random.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/tween/Tweens.h"
#include "net/records/people/DUserMe.h"
#include "net/records/runs/DRaceLobby.h"
#include "ui/PopupControl.h"
#include "ui/doors/PanelFriendCardDoor.h"
#include "ui/people/ProfilePictureSetter.h"
#include "ui/views/Base3DView.h"

namespace pimlo {

DESCRIBE(WidPvpReadyUserTag) { FIELDS(imgFrame, lblName, lblRank, btnDetail); }
DESCRIBE(PanelGameLoadingRace) {
    FIELDS(bgmPlayer, msgChallenge, sceneAnimation, widUser, objCarHolder);
    OPERATIONS(OnClick_Screen);
}

DESCRIBE(PanelGameLoadingRaceReplay) {}

void WidPvpReadyUserTag::Init(std::shared_ptr<DUser> user) {
    info = std::move(user);
    // Without a signed-in player, G::ME is null and every racer gets the white frame.
    const bool isMe = G::ME && info->uid == G::ME->uid;
    lblName->SetText(info->name);
    imgFrame->SetColour(isMe ? engine::Colour(1, 1, 59 / 255.f, 1) : engine::Colour(1, 1, 1, 1));
    lblRank->SetText(info->racRank == 0 ? "-" : engine::Format("{0:N0}", info->racRank));
    btnDetail->Owner().Get<ProfilePictureSetter>()->Set(*info);
    btnDetail->onClick.Set({this, &WidPvpReadyUserTag::OnClick_Detail});
}

void WidPvpReadyUserTag::OnClick_Detail() {
    if (auto* card = PopupControl::OpenPopup<PanelFriendCardDoor>(TYPE_POPUP::friendInfo)) card->Init(info);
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

// Works on a copy, so the stage's own list keeps its order, and StartPimloAct can still look up
// entry 0 there.
static std::vector<std::shared_ptr<DUser>> Shuffled(const std::vector<std::shared_ptr<DUserGhost>>& ghosts) {
    std::vector<std::shared_ptr<DUser>> racers(ghosts.begin(), ghosts.end());
    engine::Random::Shuffle(racers);
    return racers;
}

std::vector<std::shared_ptr<DUser>> PanelGameLoadingRace::Racers() const {
    auto racers = Shuffled(G::LOBBY_RAC->stage->ghostUsers);
    racers.insert(racers.begin(), G::ME);
    return racers;
}

std::vector<std::shared_ptr<DUser>> PanelGameLoadingRaceReplay::Racers() const {
    auto racers = Shuffled(G::LOBBY_RAC->stage->ghostUsers);
    // Here the player's own run is expected among the ghosts, so it is swapped to the front
    // instead of inserting G::ME, which would show the player twice. If no run matches, the order
    // stays random.
    const auto mine = std::ranges::find_if(racers, [](const auto& racer) { return G::ME && racer->uid == G::ME->uid; });
    if (mine != racers.end()) std::iter_swap(racers.begin(), mine);
    return racers;
}

void PanelGameLoadingRace::ProcInit() {
    const auto racers = Racers();
    // The number of car holders sets the limit: with five places and three racers, places 3 and 4
    // are hidden, while racers beyond the last place are left out.
    for (std::size_t slot = 0; slot < objCarHolder.size(); slot++) {
        const bool isTaken = slot < racers.size();
        widUser[slot]->Owner().SetActive(isTaken);
        objCarHolder[slot]->Owner().Parent()->SetActive(isTaken);
        if (!isTaken) continue;
        const auto& racer = racers[slot];
        // This compares pointers, not uids. A replay holds a ghost record of the player, so it
        // shows the car stored in that run rather than the one chosen now.
        InitPimloObject(slot, racer == G::ME && G::ME->car ? G::ME->car->mid : racer->carMid, racer);
    }
}

void PanelGameLoadingRace::InitPimloObject(std::size_t slot, int mid, std::shared_ptr<DUser> user) {
    engine::TweenPosition& holder = *objCarHolder[slot];
    holder.Owner().GetBelow<Character3DView>(true)->CreateModel(mid);
    holder.SetEnabled(false);
    holder.Owner().SetActive(false);
    widUser[slot]->Init(std::move(user));
}

void PanelGameLoadingRace::StartPimloAct() {
    // Holders of empty places are switched on too, but stay invisible because ProcInit has
    // deactivated their parents.
    for (const auto& holder : objCarHolder) {
        holder->Owner().SetActive(true);
        holder->ResetToBeginning();
        holder->PlayForward();
    }
    const DRaceStage& race = *G::LOBBY_RAC->stage;
    // In a challenge against one ghost, the player has place 0 and ghostUsers[0] has place 1. If
    // that ghost has no recorded run, its car is hidden again and the message appears instead.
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
        // The size is read before the push, so the four ghosts get cars 2 to 5 and ranks 154, 231,
        // 308 and 385.
        ghost->carMid = int(race->ghostUsers.size()) + 2;
        ghost->racRank = ghost->carMid * 77;
        race->ghostUsers.push_back(ghost);
    }
    G::LOBBY_RAC = std::make_shared<DRaceLobby>();
    G::LOBBY_RAC->stage = race;
}

}  // namespace pimlo
