/*
 * Sets up the home part: its 3D buttons, and the items that the player can collect there. The base
 * class LobbyPlayerPart drives it, calling InitWorld before InitObjectButtons, and also creates
 * the character and pet at the places named in the constructor. Most buttons simply open a popup,
 * while a tap on the found items makes a server request that blocks the screen until an answer
 * arrives.
 */
#include "lobby/parts/LobbyHomeMgr.h"
#include "core/G.h"
#include "core/events/EventCreator.h"
#include "core/scenes/SceneChanger.h"
#include "core/services/AnalyticService.h"
#include "engine/template/Describe.h"
#include "lobby/parts/NewsButtons.h"
#include "lobby/parts/SkillRewardItems.h"
#include "net/GSApi.h"
#include "net/records/people/DUserMe.h"
#include "ui/PopupControl.h"
#include "ui/doors/PanelFriendCardDoor.h"
#include "ui/doors/PanelGatchaDoor.h"
#include "ui/doors/PanelInvenDoor.h"

namespace pimlo {

DESCRIBE(LobbyHomeMgr) {}

// Character and pet have shadows separate from their places, so hiding a shadow leaves the place
// itself active.
LobbyHomeMgr::LobbyHomeMgr()
    : LobbyPlayerPart(LobbySceneType::Home, LOCK_NAV::Home, {"LobbyPart_MyHome/UI/Pimlo_Placement", "LobbyPart_MyHome/UI/ProShadow_Pimlo"},
                      {"LobbyPart_MyHome/UI/Pet_Placement", "LobbyPart_MyHome/UI/ProShadow_Pet"}) {}

// Runs even while the gate is closed. It must come before the buttons, whose tap on the finds
// leads to `skillRewardItems`.
void LobbyHomeMgr::InitWorld() {
    skillRewardItems = &Owner().Child("LobbyPart_MyHome/RewardItemPlace")->Add<SkillRewardItems>();
    skillRewardItems->Init();
}

// ---- 3D buttons

static void OpenGatcha() {
    if (auto* panel = PopupControl::OpenPopup<PanelGatchaDoor>(TYPE_POPUP::gatcha)) panel->Init();
}
static void OpenProfile() {
    if (auto* panel = PopupControl::OpenPopup<PanelFriendCardDoor>(TYPE_POPUP::friendInfo)) panel->Init(G::ME);
}
static void OpenInven(TYPE_POPUP popup, int group) {
    if (auto* panel = PopupControl::OpenPopup<PanelInvenDoor>(popup)) panel->Init(group, true);
}

void LobbyHomeMgr::InitObjectButtons(bool enabled) {
    using enum TYPE_POPUP;
    SceneObject& home = *Owner().Child("LobbyPart_MyHome");
    // Returns an action that holds its own copy of `popup`, so it stays valid after this method
    // has returned.
    const auto open = [](TYPE_POPUP popup) { return [popup] { PopupControl::OpenPopup(popup); }; };
    const auto openShop = [] { PopupControl::OpenPopup_Shop(eventShop); };
    const auto openCars = [] { OpenInven(invenPimlo, G::ME->car->group); };
    // A player without a pet still gets the pet inventory, opened at group 0.
    const auto openPets = [] { OpenInven(invenPet, G::ME->pet ? G::ME->pet->group : 0); };
    const auto takeFinds = [this] { OnClick_SkillRewardItems(); };
    // The actions read G::ME when they run, not here, so a car or pet changed later opens the
    // right group.
    InitObjectBtn<EventShopObjButton>(home, "UI/P_a00_Btn_Shop", "Center/BtnShop", {0, 84}, openShop, enabled);
    InitObjectBtn<GatchaObjButton>(home, "UI/P_a00_Btn_Gatcha", "Center/BtnGacha", {0, 40}, &OpenGatcha, enabled);
    InitObjectBtn<AchievementObjButton>(home, "UI/P_a00_Btn_Achievement", "Center/BtnAchievement", {0, 0}, open(achievement), enabled);
    InitObjectBtn<LuckySpinObjButton>(home, "UI/P_a00_Btn_DailySpin", "Center/BtnDailyReward", {0, 0}, open(rewardSpin), enabled);
    InitObjectBtn<ObjectButton>(home, "UI/P_a00_Btn_DecoHome", "Center/BtnHome", {0, 350}, &OpenProfile, enabled);
    InitObjectBtn<InvenPimloObjButton>(home, "UI/Pimlo_Placement", "Center/BtnCharacter", {0, 8}, openCars, enabled);
    InitObjectBtn<InvenPetObjButton>(home, "UI/Pet_Placement", "Center/BtnPet", {0, 46}, openPets, enabled);
    InitObjectBtn<ObjectButton>(home, "RewardItemPlace", "", {0, 0}, takeFinds, enabled);
}

// ---- items found while the player was away

void LobbyHomeMgr::OnClick_SkillRewardItems() {
    G::DispatchEvent(EventCreator::StartSkillRewardAct());
    PopupControl::OpenBlockPopup(TYPE_BLOCK_SCREEN::normal);
    GSApi::impl->ClaimPotRewards(
        [self = engine::Ref(this)](const engine::JsonValue&) {
            AnalyticService::impl->TrackUse("POT", 1, "");
            PopupControl::CloseBlockPopup(TYPE_BLOCK_SCREEN::normal);
            // The lobby may have been left before the reply came, so the Ref is tested before the
            // animation is played. Tracking and unblocking do not depend on this object and happen
            // either way.
            if (self) self->skillRewardItems->PlayGettingAct();
        },
        [](TYPE_ERROR_MSG) {
            PopupControl::CloseBlockPopup(TYPE_BLOCK_SCREEN::normal);
            SceneChanger::ChangeToTitle();
        });
}

}  // namespace pimlo
