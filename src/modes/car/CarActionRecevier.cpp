/*
 * Turns what signs, items and damage do to the player's car into calls on ctlParam, events for the
 * rest of the game and entries in the ghost record. The turn, pause, teleport and align handlers
 * ignore a dead car and, if a recorder is available, write the action as a string with parts
 * separated by "|". Whether an entry is written before or after the action matters, because it
 * holds the position of that moment and in some cases the sync parameters. Damage reaches the
 * combo by way of an event that CarActor listens to.
 */
#include "modes/car/CarActionRecevier.h"
#include <algorithm>
#include "core/G.h"
#include "core/Game.h"
#include "core/config/GameRuleInfo.h"
#include "core/constants/TYPE_GHOST_ACTION.h"
#include "core/events/EventCreator.h"
#include "core/extensions/VectorExtensions.h"
#include "data/resources/PrefabUtil.h"
#include "data/resources/ResourceAssetService.h"
#include "engine/template/Describe.h"
#include "engine/text/Format.h"
#include "engine/text/Random.h"
#include "hazards/bosses/BossControl.h"
#include "hazards/bosses/Bullets.h"
#include "hazards/signs/SignAttack.h"
#include "hazards/signs/SignTeleport.h"
#include "hazards/signs/SignTurn.h"
#include "modes/GameModeBase.h"
#include "modes/ghost/ActionLogger.h"
#include "modes/ghost/GhostRecorder.h"
#include "modes/motion/CarSetting.h"
#include "modes/motion/ParamControl.h"
#include "modes/motion/moves/MoveParam.h"
#include "modes/motion/states/ComboParam.h"
#include "modes/motion/states/EnergyParam.h"
#include "modes/motion/states/FeverParam.h"
#include "world/track/TrackManager.h"

namespace pimlo {

using engine::Format;
using engine::SceneObject;
using engine::Vec3;

DESCRIBE(CarActionRecevier) {}

// Defined here because the unique_ptr to ActionLogger needs the complete type, which the header
// just declares.
CarActionRecevier::CarActionRecevier() = default;
CarActionRecevier::~CarActionRecevier() = default;

// ---- signs

void CarActionRecevier::OnSign_Turn(SignTurn& sign, ACTION_RESULT result, int score, bool isPerfectAction) {
    if (isDead) return;
    TrackManager& track = *ctlGame->mgrTrack;
    const bool isFirstTouch = sign.touchCount == 1;
    if (isFirstTouch && result == ACTION_RESULT::great && Game::gameRule->trackGreatSign) track.AddGreatSign(sign);
    if (isFirstTouch && result == ACTION_RESULT::bad && Game::gameRule->activeTutorialSign) track.SetActiveTutorialSign();
    ctlLogger->AddActionTurn(Position(), result);
    ctlParam->ProcTurn(Owner(), sign.Owner(), sign.turn, int(result) - 1, isFirstTouch);

    // Read after ProcTurn(), so the event and the ghost record get the count that this turn
    // leaves.
    const int combo = ctlParam->combo->count;
    if (isFirstTouch) {
        G::DispatchEvent(EventCreator::ActionTurnEvent(Position(), int(result), score, isPerfectAction));
        if (combo > 0) G::DispatchEvent(EventCreator::ActionComboEvent(Position(), combo));
    } else {
        // A sign touched again reports just its result, without score or combo.
        G::DispatchEvent(EventCreator::ActionTurnNotFirst(int(result)));
    }
    if (!CanRecordGhost()) return;
    std::string extra = Format("{0}|{1}|{2}|{3}", ctlParam->move->speed, ctlParam->move->dirIdx, sign.turn, combo);
    // The flag is used up here, after the test for a recorder, so the sync parameters go into the
    // first turn that is recorded, not the first one driven.
    if (std::exchange(isFirstTurn, false)) extra += "|" + ctlParam->ToSyncParam();
    ghostRec->AddAction(TYPE_GHOST_ACTION::actTurn, Position(), std::move(extra));
}

void CarActionRecevier::OnSign_Pause(bool on) {
    if (isDead) return;
    // Written before ProcPause(), so the entry for the end of a pause holds the parameters from
    // before the car goes on.
    if (CanRecordGhost()) {
        constexpr auto action = TYPE_GHOST_ACTION::actPause;
        ghostRec->AddAction(action, Position(),
                            on ? "1" : Format("{0}|{1}|{2}", 0, ghostRec->GetElapsedTime(action), ctlParam->move->ToSyncParam()));
    }
    ctlParam->ProcPause(on);
    G::DispatchEvent(on ? EventCreator::ActionPauseStartEvent(Position()) : EventCreator::ActionPauseEndEvent());
}

void CarActionRecevier::OnSign_Teleport(SignTeleport& sign) {
    if (isDead || !sign.exit) return;
    const Vec3 to = sign.exit->Position(), angles = sign.exit->Euler();
    // Recorded ahead of ProcTeleport(), so that Position() and the sync parameters belong to the
    // entrance.
    if (CanRecordGhost()) {
        ghostRec->AddAction(TYPE_GHOST_ACTION::actTeleport, Position(),
                            Format("{0}|{1}|{2}|{3}", ToStringCode(sign.Position(), 5), ToStringCode(to, 5), ToStringCode(angles, 5),
                                   ctlParam->move->ToSyncParam()));
    }
    ctlParam->ProcTeleport(Owner(), to, angles);
    G::DispatchEvent(EventCreator::ActionTeleportStartEvent(Position()));
}

void CarActionRecevier::OnSign_Fever(float duration) { ctlParam->fever->Use(duration, ctlParam->setting->feverSpeedMax); }

void CarActionRecevier::OnSign_EnergyCharge(int amount) {
    const int charged = ctlParam->energy->Incr(amount);
    // No event if Incr() reports that nothing was charged.
    if (charged > 0) G::DispatchEvent(EventCreator::BatteryChargeEvent(charged));
}

void CarActionRecevier::OnSign_Align(Vec3 sign, int to) {
    if (isDead) return;
    ctlParam->ProcAlign(Position(), sign, to, bodyBounds.halfWidth);
    // The entry holds what ProcAlign() was given: the position, the sign, the side and the half
    // width.
    if (CanRecordGhost()) {
        ghostRec->AddAction(TYPE_GHOST_ACTION::actAlign, Position(), Format("{0}|{1}|{2}", ToStringCode(sign), to, bodyBounds.halfWidth));
    }
}

void CarActionRecevier::OnSign_Attack(SignAttack& sign) {
    BossControl* boss = ctlGame->mgrTrack->Boss();
    if (!boss) return;
    const Vec3 from = sign.pivot ? sign.pivot->Position() : sign.Position();
    // A combo of 0 still fires one missile, a combo of 4 fires four.
    for (int i = std::max(ctlParam->combo->count, 1); i > 0; --i) {
        SceneObject* shot = ResourceAssetService::CreateGameObject(PrefabUtil::GetMissile(1));
        auto* missile = shot ? shot->Get<MissileControl>() : nullptr;
        if (!missile) return;
        // Spreads the volley by up to 0.6 blocks on x and z; the height stays that of the pivot or
        // sign.
        const Vec3 aside = engine::Random::InUnitSphere() * 0.6f;
        shot->Place(from + Vec3(aside.x, 0, aside.z), engine::noRotation);
        missile->SetTarget(boss->Owner());
        missile->Init(from.y, 2.8f);
    }
}

void CarActionRecevier::OnSign_Attack2(SignAttack2& sign) {
    BossControl* boss = ctlGame->mgrTrack->Boss();
    if (isDead || !boss) return;
    const int damage = ctlParam->fever->active ? 2 : 1;
    // Without an exit the sign itself serves in its place.
    ctlParam->ProcAttack(Owner(), sign.exit ? *sign.exit : sign.Owner(), *boss, damage);
    G::DispatchEvent(EventCreator::ActionTeleportStartEvent(Position()));
}

// ---- damage and pickups

void CarActionRecevier::OnEffect_Damage(int damage) {
    // A negative value would otherwise charge the battery: Incr(-damage) turns -3 into +3.
    if (damage <= 0) return;
    ctlGame->mgrTrack->SetActiveTutorialSign();
    ctlParam->energy->Incr(-damage);
    G::DispatchEvent(EventCreator::BatteryDamageEvent(damage));
}

void CarActionRecevier::OnHit_FieldItem(int, TYPE_ITEM type) { UseItem(type); }
void CarActionRecevier::OnHit_Pickable(int tid, Vec3 pos) { G::DispatchEvent(EventCreator::HitPickableEvent(pos, tid)); }

}  // namespace pimlo
