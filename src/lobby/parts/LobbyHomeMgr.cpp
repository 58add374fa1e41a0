#include "lobby/parts/LobbyHomeMgr.h"
#include <array>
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

using engine::Vec2;

DESCRIBE(LobbyHomeMgr) {}

LobbyHomeMgr::LobbyHomeMgr()
    : LobbyPlayerPart(LobbySceneType::Home, LOCK_NAV::Home, {"LobbyPart_MyHome/UI/Pimlo_Placement", "LobbyPart_MyHome/UI/ProShadow_Pimlo"},
                      {"LobbyPart_MyHome/UI/Pet_Placement", "LobbyPart_MyHome/UI/ProShadow_Pet"}) {}

void LobbyHomeMgr::InitWorld() {
    skillRewardItems = &Owner().Child("LobbyPart_MyHome/RewardItemPlace")->Add<SkillRewardItems>();
    skillRewardItems->Init();
}

// ---- things to tap

static void OpenGatcha() {
    if (auto* panel = PopupControl::OpenPopup<PanelGatchaDoor>(TYPE_POPUP::gatcha)) panel->Init();
}
static void OpenProfile() {
    if (auto* panel = PopupControl::OpenPopup<PanelFriendCardDoor>(TYPE_POPUP::friendInfo)) panel->Init(G::ME);
}
static void OpenInven(TYPE_POPUP popup, int group) {
    if (auto* panel = PopupControl::OpenPopup<PanelInvenDoor>(popup)) panel->Init(group, true);
}

/// Where there is no panel yet, the thing is only a thing.
template <class T>
void LobbyHomeMgr::AddThing(const char* object, const char* sign, float signOffset, TYPE_POPUP opens, bool enabled, Action onClick) {
    InitObjectBtn<T>(*Owner().Child("LobbyPart_MyHome"), object, sign, Vec2(0, signOffset), std::move(onClick),
                     enabled && PopupControl::Has(opens));
}

void LobbyHomeMgr::InitObjectButtons(bool enabled) {
    using enum TYPE_POPUP;
    const auto open = [](TYPE_POPUP popup) { return [popup] { PopupControl::OpenPopup(popup); }; };
    AddThing<EventShopObjButton>("UI/P_a00_Btn_Shop", "Center/BtnShop", 84, eventShop, enabled,
                                 [] { PopupControl::OpenPopup_Shop(eventShop); });
    AddThing<GatchaObjButton>("UI/P_a00_Btn_Gatcha", "Center/BtnGacha", 40, gatcha, enabled, &OpenGatcha);
    AddThing<AchievementObjButton>("UI/P_a00_Btn_Achievement", "Center/BtnAchievement", 0, achievement, enabled, open(achievement));
    AddThing<LuckySpinObjButton>("UI/P_a00_Btn_DailySpin", "Center/BtnDailyReward", 0, rewardSpin, enabled, open(rewardSpin));
    AddThing<ObjectButton>("UI/P_a00_Btn_DecoHome", "Center/BtnHome", 350, friendInfo, enabled, &OpenProfile);
    AddThing<InvenPimloObjButton>("UI/Pimlo_Placement", "Center/BtnCharacter", 8, invenPimlo, enabled,
                                  [] { OpenInven(invenPimlo, G::ME->car->group); });
    AddThing<InvenPetObjButton>("UI/Pet_Placement", "Center/BtnPet", 36, invenPet, enabled,
                                [] { OpenInven(invenPet, G::ME->pet ? G::ME->pet->group : 0); });
    InitObjectBtn<ObjectButton>(
        Owner(), "LobbyPart_MyHome/RewardItemPlace", "", Vec2(0), [this] { OnClick_SkillRewardItems(); }, enabled);
}

// ---- what was found while the player was away

void LobbyHomeMgr::OnClick_SkillRewardItems() {
    G::DispatchEvent(EventCreator::StartSkillRewardAct());
    PopupControl::OpenBlockPopup(TYPE_BLOCK_SCREEN::normal);
    GSApi::impl->ClaimPotRewards(
        [self = engine::Ref(this)](const engine::JsonValue&) {
            AnalyticService::impl->TrackUse("POT", 1, "");
            PopupControl::CloseBlockPopup(TYPE_BLOCK_SCREEN::normal);
            if (self) self->skillRewardItems->PlayGettingAct();
        },
        [](TYPE_ERROR_MSG) {
            PopupControl::CloseBlockPopup(TYPE_BLOCK_SCREEN::normal);
            SceneChanger::ChangeToTitle();
        });
}

}  // namespace pimlo
