/*
 * Sets up the race part: buttons for ranking and races, and a podium with the cars of the top
 * three players. While the gate is closed the podium stays empty. Otherwise InitTopRankPimlos
 * places the models and notes a clip for each, and RevertTopRankerAni plays those clips when the
 * part is activated. RaceTopRankInfoManager adds the profile pictures from the same ranking, so
 * picture and car match by index.
 */
#include "lobby/parts/LobbyRaceMgr.h"
#include <algorithm>
#include <map>
#include "core/G.h"
#include "data/resources/PrefabUtil.h"
#include "engine/draw/Camera.h"
#include "engine/motion/Animation.h"
#include "engine/template/Describe.h"
#include "lobby/parts/NewsButtons.h"
#include "net/records/goods/DBattery.h"
#include "net/records/people/DCar.h"
#include "net/records/runs/DRaceLobby.h"
#include "ui/PopupControl.h"
#include "ui/doors/PanelGameReadyControl.h"
#include "ui/doors/PanelKeyDoor.h"
#include "ui/people/StageMapFriendInfo.h"

namespace pimlo {

using engine::SceneObject;
using engine::Vec2;

DESCRIBE(LobbyRaceMgr) {}
DESCRIBE(RaceTopRankInfoManager) { FIELDS(pivotList, userInfoList); }
DESCRIBE(LobbyRacePumpkinLookat) { FIELDS(target); }

// These two have no separate shadows: hiding the "shadow" hides the model itself.
LobbyRaceMgr::LobbyRaceMgr()
    : LobbyPlayerPart(LobbySceneType::Race, LOCK_NAV::Race,
                      {"LobbyPart_Race/UI/P_RacePimloPet/AniBase/Dummy_Cha/PivotPimlo",
                       "LobbyPart_Race/UI/P_RacePimloPet/AniBase/Dummy_Cha/PivotPimlo"},
                      {"LobbyPart_Race/UI/P_RacePimloPet/AniBase/Dummy_Pet001/PivotPet",
                       "LobbyPart_Race/UI/P_RacePimloPet/AniBase/Dummy_Pet001/PivotPet"}) {}

// Restarts the podium clips on each entry. InitTopRankPimlos() merely records them, so without
// this call they would not play.
void LobbyRaceMgr::SetActive(bool enabled) {
    LobbyPlayerPart::SetActive(enabled);
    if (enabled) RevertTopRankerAni();
}

// ---- 3D buttons

static void OpenLeagues() { PanelGameReadyControl::OpenRace5Select(); }

// With enough battery the league selection opens directly. Otherwise the key popup opens and
// receives OpenLeagues to go on with.
static void OnClick_Race() {
    if (G::BATTERY->CanUse(TYPE_BATTERY::race)) return OpenLeagues();
    if (auto* panel = PopupControl::OpenPopup<PanelKeyDoor>(TYPE_POPUP::batteryRace)) panel->Init(&OpenLeagues);
}

void LobbyRaceMgr::InitObjectButtons(bool enabled) {
    using enum TYPE_POPUP;
    constexpr Vec2 ABOVE_BAR(0, 34);
    const auto open = [](TYPE_POPUP popup) { return [popup] { PopupControl::OpenPopup(popup); }; };
    InitObjectBtn<ObjectButton>(Owner(), "LobbyPart_Race/UI/P_a00_Btn_PvpRank", "Center/BtnPvpRank", Vec2(0), open(gameRaceRank), enabled);
    InitObjectBtn<Race2ObjButton>(Owner(), "LobbyPart_Race/UI/P_a00_Btn_Pvp2", "Center/BtnPvp2", ABOVE_BAR, open(gameReadyRace2), enabled);
    InitObjectBtn<ObjectButton>(Owner(), "LobbyPart_Race/UI/P_a00_Btn_Pvp5", "Center/BtnPvp5", ABOVE_BAR, &OnClick_Race, enabled);
}

// ---- the podium

void LobbyRaceMgr::InitWorld() {
    // The pumpkin is optional in the scene and is hidden if present.
    if (SceneObject* pumpkin = Owner().Child("LobbyPart_Race/UI/P_a00_Pumpkin_Race")) pumpkin->SetActive(false);
    InitTopRankPimlos();
}

/// `turn` counts the models of the same car, so that each one does something else.
static const char* ClipOf(int car, int turn) {
    static constexpr int NEVER_CHEERS = 35;  // a car that does not play "Clear"
    static constexpr const char* usual[] = {"Clear", "Pause", "Run"};
    static constexpr const char* other[] = {"Pause", "Run", "Run"};
    // `turn` must stay below 3, which holds because the podium has three places. Cars 35, 12 and
    // 35 get "Pause", "Clear" and "Run": the second 35 has turn 1, while 12 starts at turn 0.
    return (car == NEVER_CHEERS ? other : usual)[turn];
}

void LobbyRaceMgr::InitTopRankPimlos() {
    // Ordered by rank: index 0 takes the first entry of the ranking.
    static constexpr const char* places[] = {"AniModel/Podium02/001/Pivot", "AniModel/Podium03/002/Pivot", "AniModel/Podium/003/Pivot"};
    SceneObject& podium = *Owner().Child("LobbyPart_Race/UI/P_a00_Btn_PvpRank");
    // Hides the places first, so that a closed gate or a ranking with fewer than three entries
    // leaves the rest empty.
    for (const char* place : places) podium.Child(place)->SetActive(false);
    if (!IsOpen()) return;
    const auto& ranks = G::LOBBY_RAC->ranks;
    std::map<int, int> turns;  // by car
    for (std::size_t i = 0; i < std::min(ranks.size(), std::size(places)); ++i) {
        SceneObject& place = *podium.Child(places[i]);
        place.SetActive(true);
        const int car = ranks[i]->carMid;
        SceneObject* model = CreateCP(PrefabUtil::GetCarModel(car, TYPE_CP_MODEL::panel), place);
        // A car without a model leaves its place without a ranker. `turns` is not advanced for it,
        // as that happens further down.
        if (!model) continue;
        AddDetail(*model);
        topRankers.push_back({model->GetBelow<engine::Animation>(true), ClipOf(car, turns[car]++)});
    }
    // Uses the camera that LobbyPlayerPart::Init() stored before it called InitWorld().
    if (auto* faces = Owner().Get<RaceTopRankInfoManager>()) faces->Init(*cam);
}

void LobbyRaceMgr::RevertTopRankerAni() {
    for (Ranker& ranker : topRankers) {
        // A model may come without an Animation; it then just stands still.
        if (ranker.animation) ranker.animation->Play(ranker.clip);
    }
}

// ---- profile pictures

void RaceTopRankInfoManager::Awake() {
    // Starts with no pictures, and Init() turns on those that have a rank.
    for (auto& face : userInfoList) face->SetActive(false);
}

void RaceTopRankInfoManager::Init(engine::Camera& camera) {
    const auto& ranks = G::LOBBY_RAC->ranks;
    // Stops at the shorter of ranking and picture list: two ranks with three pictures show two.
    // `pivotList` is not part of this limit, so it must have an entry for each picture used.
    for (std::size_t i = 0; i < std::min(ranks.size(), userInfoList.size()); ++i) {
        userInfoList[i]->SetActive(true);
        userInfoList[i]->Get<StageMapFriendInfo>()->Init(nullptr, ranks[i], *pivotList[i], camera);
    }
}

// Turns towards the target on each update, so it follows a target that moves. Without a target the
// rotation is left alone.
void LobbyRacePumpkinLookat::Update() {
    if (target) Owner().LookAt(target->Position());
}

}  // namespace pimlo
