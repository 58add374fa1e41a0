/*
 * Lays the player's found rewards on a heap and later turns them into cards. Init reads
 * G::ME->pots, puts a model on a spot for each reward it can show, and records it in
 * rewardItemList. PlayGettingAct starts TakeAll, which walks that list, so Init must come first.
 * The collider follows these steps: off in Awake, on once something lies there, off again when the
 * taking starts.
 */
#include "lobby/parts/SkillRewardItems.h"
#include <algorithm>
#include <array>
#include "core/G.h"
#include "core/events/EventCreator.h"
#include "data/resources/ResourceAssetService.h"
#include "engine/draw/MeshRenderer.h"
#include "engine/physics/Collider.h"
#include "engine/scene/SceneObject.h"
#include "engine/template/Describe.h"
#include "engine/text/Random.h"
#include "net/records/people/DUserMe.h"
#include "ui/PopupControl.h"
#include "ui/doors/PanelSkillRewardItemDoor.h"

namespace pimlo {

using engine::SceneObject;
using engine::Seconds;

DESCRIBE(SkillRewardItems) {}

/// Returns the path of the model that lies on the heap, or null for a reward without one.
static const char* TemplateOf(TYPE_REWARD type) {
    using enum TYPE_REWARD;
    // A type that is not listed gives null, and Init then keeps it off the heap and out of the
    // cards. A new reward needs a case here to be seen.
    switch (type) {
        case coin:
            return "LobbyKit/Items/PI_Coin";
        case cube:
            return "LobbyKit/Items/PI_ItemGem";
        case bube:
            return "LobbyKit/Items/PI_ItemGemBlack";
        case key1:
            return "LobbyKit/Items/PI_ItemKeyA";
        case key2:
            return "LobbyKit/Items/PI_ItemKeyB";
        case key3:
            return "LobbyKit/Items/PI_ItemKeyC";
        case revive:
            return "LobbyKit/Items/PI_ItemTicketA";
        case booster1:
            return "LobbyKit/Items/PI_ItemTicketB";
        case booster2:
            return "LobbyKit/Items/PI_ItemTicketC";
        case booster3:
            return "LobbyKit/Items/PI_ItemTicketD";
        // These share one random box, so the heap does not tell them apart. The type kept in the
        // DReward does.
        case spin1D:
        case spin4H:
        case tbox1D:
        case tbox4H:
        case car:
        case pet:
        case carGatcha:
        case petGatcha:
        case carGatchaTicket:
        case petGatchaTicket:
            return "LobbyKit/Items/PI_ItemRandomBox";
        default:
            return nullptr;
    }
}

void SkillRewardItems::Awake() {
    col = Owner().Get<engine::Collider>();
    if (col) col->SetEnabled(false);
}

/// Puts the items on random spots of the heap. The first child of a spot is the shadow of the item.
void SkillRewardItems::Init() {
    std::vector<engine::Ref<SceneObject>> spots;
    for (SceneObject& spot : Owner().Children()) {
        // Shadows start hidden, so a spot that gets no item shows none.
        spot.ChildAt(0)->SetActive(false);
        spots.push_back(&spot);
    }
    engine::Random::Shuffle(spots);
    for (const auto& [type, amount] : G::ME->pots) {
        // Rewards beyond the number of spots get neither a model nor a card. With 8 spots and 10
        // rewards to show, 2 are left out.
        if (rewardItemList.size() == spots.size()) break;
        const char* name = amount > 0 ? TemplateOf(type) : nullptr;
        // The list's size is the index of the next free spot, so a skipped reward uses up none: if
        // the first pot is empty, the second still gets spots[0].
        SceneObject& spot = *spots[rewardItemList.size()];
        SceneObject* item = name ? ResourceAssetService::CreateGameObject(&spot, name) : nullptr;
        if (!item) continue;
        item->SetLocalPosition(engine::Vec3(0));
        item->SetLocalRotation(engine::noRotation);
        item->SetLocalScale(engine::Vec3(1));
        item->Add<engine::StaysFine>();
        spot.ChildAt(0)->SetActive(true);
        rewardItemList.push_back({item, spot.ChildAt(0), DReward(type, 1, amount)});
    }
    if (col) col->SetEnabled(!rewardItemList.empty());
}

void SkillRewardItems::PlayGettingAct() {
    // Switched off before the routine starts, so a second tap on the heap does not start it again.
    if (col) col->SetEnabled(false);
    StartFreeRoutine(TakeAll());  // goes on while the cards cover the lobby
}

engine::Routine SkillRewardItems::TakeAll() {
    constexpr float PACE = 0.4f;  // seconds between two cards
    PopupControl::OpenBlockPopup(TYPE_BLOCK_SCREEN::normal);
    engine::Ref<PanelSkillRewardItemDoor> panel = PopupControl::OpenPopup<PanelSkillRewardItemDoor>(TYPE_POPUP::skillRewardItem);
    // Without a panel the routine still clears the heap, releases both counters and lifts the
    // block.
    if (panel) {
        panel->Init();
        panel->SetCardTable(int(rewardItemList.size()));
    }
    // The counters of coins and gems wait for their cards. Those without a card are released at once.
    const auto comes = [&](TYPE_REWARD money) {
        return panel && std::ranges::any_of(rewardItemList, [money](const RewardItem& item) { return item.reward.type == money; });
    };
    if (!comes(TYPE_REWARD::coin)) G::DispatchEvent(EventCreator::EndSkillRewardActCoin());
    if (!comes(TYPE_REWARD::cube)) G::DispatchEvent(EventCreator::EndSkillRewardActGem());
    for (std::size_t i = 0; i < rewardItemList.size(); ++i) {
        rewardItemList[i].item->SetActive(false);
        rewardItemList[i].shadow->SetActive(false);
        if (panel) panel->AddItemInfo(rewardItemList[i].reward);
        // The wait also follows the last card: with 3 items the OK buttons come after 3 * 0.4 =
        // 1.2 seconds.
        co_await Seconds{PACE};
    }
    if (panel) panel->ShowOkBtns();
    PopupControl::CloseBlockPopup(TYPE_BLOCK_SCREEN::normal);
}

}  // namespace pimlo
