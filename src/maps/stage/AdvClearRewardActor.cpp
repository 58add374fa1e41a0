/*
 * Puts reward boxes on the blocks of the stage map and plays their acts. SetRewardBoxes() has to
 * run for each new map: it records the boxes by stage ID and may keep a hidden one in
 * nextRewardBox. Play() then opens the box of a stage, and FallNextRewardBox() drops the hidden
 * one into place. Both block input during the act and call onEnd at once if they have no box.
 * Apart from the acts, the character's moves decide which box is transparent.
 */
#include "maps/stage/AdvClearRewardActor.h"
#include <utility>
#include "core/G.h"
#include "core/events/EventDispatcher.h"
#include "core/scenes/BaseScene.h"
#include "data/looks/MaterialColorManager.h"
#include "data/resources/ResourceAssetService.h"
#include "engine/motion/Animation.h"
#include "engine/template/Describe.h"
#include "maps/actors/MapActors.h"
#include "maps/holders/LobbyStageMapBlock.h"
#include "net/records/people/DUserMe.h"
#include "net/records/runs/DAdventureStage.h"
#include "ui/PopupControl.h"

namespace pimlo {

using engine::Frames;
using engine::SceneObject;
using engine::Seconds;
using engine::Vec3;

DESCRIBE(AdvClearRewardActor) {}

void AdvClearRewardActor::Awake() {
    if (G::ED) G::ED->AddEventListener(PimloEventType::MOVE_END_CHARACTER_ON_STAGE_MAP, this, &AdvClearRewardActor::OnMoveEndCharacter);
}

// ---- boxes

void AdvClearRewardActor::SetRewardBoxes(const MapHolders::Blocks& stageBlockList) {
    rewardBoxs.clear();  // the boxes have been destroyed with their map
    // -1 means that no box has been changed yet, so UpdateRewardBoxAlpha() has none to restore.
    curAlphaRewardBoxStageID = -1;
    const int cleared = G::ME ? G::ME->finalClearedStageId : 0;
    bool isOneWaiting = false;
    for (const auto& block : stageBlockList) {
        const int stage = block->StageID();
        // If stage 12 was cleared last, its reward is waiting and the next one is at 15, box 12 is
        // visible and box 15 stays hidden until it falls. With no reward waiting, box 15 is
        // visible at once.
        if (stage == cleared && G::advClearReward) {
            isOneWaiting = CreateBox(*block);
        } else if (stage > cleared && DAdventureStage(stage).clearRt != 0) {
            SceneObject* box = CreateBox(*block);
            if (box && isOneWaiting) {
                nextRewardBox = &box->Add<CharacterFall>();
                nextRewardBox->SetCharacter(*box);
                box->SetActive(false);
            }
            // Only the first match above the cleared stage gets a box, so the blocks have to come
            // in ascending order of stage.
            break;
        }
    }
    UpdateRewardBoxAlpha(G::stageId);
}

SceneObject* AdvClearRewardActor::CreateBox(const LobbyStageMapBlock& block) {
    constexpr const char* REWARD_BOX_PATH = "LobbyKit/Items/PI_StageReward";
    SceneObject* box = ResourceAssetService::CreateGameObject(REWARD_BOX_PATH);
    if (!box) return nullptr;
    box->SetParent(&block.Owner(), engine::Placing::Reset);
    rewardBoxs[block.StageID()] = box;
    return box;
}

// ---- the box on the character's stage is transparent

void AdvClearRewardActor::OnMoveEndCharacter(EUIEvent& e) { UpdateRewardBoxAlpha(e.stageID); }

void AdvClearRewardActor::UpdateRewardBoxAlpha(int stageID) {
    constexpr float THIN = 0.3f;
    // The old box is restored first. If the stage is the same, the thin value is set last and
    // remains.
    if (curAlphaRewardBoxStageID != -1) SetAlpha(curAlphaRewardBoxStageID, 1);
    SetAlpha(stageID, THIN);
}

void AdvClearRewardActor::SetAlpha(int stageID, float alpha) {
    const auto box = rewardBoxs.find(stageID);
    SceneObject* model = box != rewardBoxs.end() && box->second ? box->second->Child("PIM_Model") : nullptr;
    // Leaves curAlphaRewardBoxStageID alone: after a move from box 12 to a stage without a box it
    // stays 12, which is already opaque again.
    if (!model) return;
    MaterialColorManager::instance().SetAlpha(*model, alpha);
    curAlphaRewardBoxStageID = stageID;
}

// ---- acts

void AdvClearRewardActor::Play(int stageID, Action onEnd) {
    const auto box = rewardBoxs.find(stageID);
    if (box == rewardBoxs.end() || !box->second) return onEnd();
    // The character may be standing on this stage, which makes the box thin; it should be fully
    // visible while it opens.
    SetAlpha(stageID, 1);
    StartFreeRoutine(OpenBox(box->second, std::move(onEnd)));
}

engine::Routine AdvClearRewardActor::OpenBox(engine::Ref<SceneObject> box, Action onEnd) {
    constexpr float ANI_DELAY = 1;
    constexpr const char* ACT_ANI_NAME = "Ani_StageRewardGet";
    PopupControl::OpenBlockPopup(TYPE_BLOCK_SCREEN::normal);
    co_await Seconds{ANI_DELAY};
    // The box can be gone after the wait. Then the animation is skipped, but the block is still
    // closed and onEnd called.
    engine::Ref<engine::Animation> lid = box ? box->GetBelow<engine::Animation>() : nullptr;
    if (lid) lid->Play(ACT_ANI_NAME);
    while (lid && lid->IsPlaying(ACT_ANI_NAME)) co_await Frames{1};
    // Before onEnd(), which opens a popup that blocks input again.
    PopupControl::CloseBlockPopup(TYPE_BLOCK_SCREEN::normal);
    onEnd();
}

void AdvClearRewardActor::FallNextRewardBox(float delay, Action onEnd) {
    constexpr float HEIGHT = 2, DURATION = 1;
    if (!nextRewardBox) return onEnd();
    // Input is blocked during the delay too: a delay of 0.5 s and the fall of 1 s make about 1.5
    // s.
    PopupControl::OpenBlockPopup(TYPE_BLOCK_SCREEN::normal);
    StartFreeRoutine(BaseScene::DoAfterDelay(delay, [this, onEnd = std::move(onEnd)] {
        const auto end = [onEnd] {
            PopupControl::CloseBlockPopup(TYPE_BLOCK_SCREEN::normal);
            onEnd();
        };
        // Taken out of the member so that a later call can't drop the same box twice. If it has
        // vanished during the delay, end() still lifts the block.
        const engine::Ref<CharacterFall> next = std::exchange(nextRewardBox, nullptr);
        if (!next) return end();
        SceneObject& box = next->Owner();
        // The hidden box already stands at its final place, so it starts 2 units above and falls
        // back to where it was.
        const Vec3 place = box.Position();
        box.SetActive(true);
        next->Fall(place + Vec3(0, HEIGHT, 0), place, DURATION, end);
    }));
}

}  // namespace pimlo
