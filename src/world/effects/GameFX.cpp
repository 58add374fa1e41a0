/*
 * Answers game events with short particle effects, and hands out car trails and HUD messages on
 * request. Init() has to run first: it reads the quality setting, registers the event handlers and
 * creates the pools that Spawn() takes from. The `slots` table links each FxType to its template,
 * and an effect whose template is unset is skipped. Event effects go through PlayNormalFX(), which
 * sets a time limit and keeps no reference. Trails and item alerts are remembered, by anchor id
 * and in order of age, so that they can be removed before their time is up.
 */
#include "world/effects/GameFX.h"
#include "core/G.h"
#include "core/events/EventDispatcher.h"
#include "data/pools/ObjectPool.h"
#include "data/storage/UserStorage.h"
#include "engine/draw/Material.h"
#include "engine/draw/RenderSettings.h"
#include "engine/template/Describe.h"
#include "world/effects/EffectWidgets.h"

namespace pimlo {

using enum PimloEventType;

/// A template field of the component, and the initial size of its pool.
struct GameFX::Slot {
    const char* name;
    // A pointer to member lets one static table serve any GameFX object; `this->*` finds that
    // object's own template.
    engine::Ref<engine::Template> GameFX::*prefab;
    int poolSize;
};

// PrefabOf() uses an FxType as the index into this table, so a row in the wrong place plays the
// wrong effect. Names are no sure guide to the order: SignPerfectAction has the value 3 and
// belongs to the fourth row, gfxPerfectAction.
const GameFX::Slot GameFX::slots[]{
    {"gfxSignBest", &GameFX::gfxSignBest, 5},
    {"gfxSignNormal", &GameFX::gfxSignNormal, 5},
    {"gfxSignBad", &GameFX::gfxSignBad, 5},
    {"gfxPerfectAction", &GameFX::gfxPerfectAction, 2},
    {"gfxJumpDouble", &GameFX::gfxJumpDouble, 5},
    {"gfxInstantDeath", &GameFX::gfxInstantDeath, 1},
    {"gfxGetCoin", &GameFX::gfxGetCoin, 15},
    {"gfxFever", &GameFX::gfxFever, 5},
    {"gfxFeverHit", &GameFX::gfxFeverHit, 10},
    {"gfxTrailFever", &GameFX::gfxTrailFever, 2},
    {"gfxTrailFeverGhost", &GameFX::gfxTrailFeverGhost, 4},
    {"gfxTrailShield", &GameFX::gfxTrailShield, 3},
    {"gfxTrailScore2x", &GameFX::gfxTrailScore2x, 3},
    {"gfxTrailMagnet", &GameFX::gfxTrailMagnet, 3},
    {"gfxTrailGiant", &GameFX::gfxTrailGiant, 3},
    {"gfxNpcPress", &GameFX::gfxNpcPress, 5},
    {"gfxObstacleHit", &GameFX::gfxObstacleHit, 5},
    {"gfxObstacleIgnore", &GameFX::gfxObstacleIgnore, 2},
    {"gfxObstacleExplosion", &GameFX::gfxObstacleExplosion, 2},
    {"gfxObstacleToItem", &GameFX::gfxObstacleToItem, 20},
    {"gfxCheckPointApper", &GameFX::gfxCheckPointApper, 1},
    {"gfxCheckPoint", &GameFX::gfxCheckPoint, 2},
    {"gfxItemNormalScore", &GameFX::gfxItemNormalScore, 15},
    {"gfxItemBigScore", &GameFX::gfxItemBigScore, 3},
    {"gfxItemComboScore", &GameFX::gfxItemComboScore, 5},
    {"gfxItemComboMessage", &GameFX::gfxItemComboMessage, 5},
    {"gfxItemBatteryLoss", &GameFX::gfxItemBatteryLoss, 5},
    {"gfxItemAlert", &GameFX::gfxItemAlert, 4},
    {"gfxStageChange", &GameFX::gfxStageChange, 1},
    {"gfxSignResult", &GameFX::gfxSignResult, 15},
};

DESCRIBE(GameFX) {
    // The template fields are registered from the table, so a new row there needs no further entry
    // here.
    for (const GameFX::Slot& slot : GameFX::slots) Field(slot.name, slot.prefab);
    FIELDS(gfxSkyBoxMat);
}

void GameFX::Init() {
    // Catches a missing or surplus row at compile time. It compares only the counts, so two
    // swapped rows pass unnoticed.
    static_assert(std::size(slots) == std::size_t(FxType::Count));
    if (gfxSkyBoxMat) engine::RenderSettings::sky = gfxSkyBoxMat;
    // The handlers compare against this copy of the setting. It is read once here and then kept
    // current by OnChangeGameQuality().
    gameQuality = UserStorage::Setting::gameQuality;
    Listen();
    trailInfos.erase(trailInfos.try_emplace(0).first);  // lets the memory pool reserve its first block now, not during a run
    for (const Slot& slot : slots) {
        // An unset template gets no pool. Spawn() tests for the same case, so such an effect is
        // left out and the rest still work.
        if (auto& prefab = this->*slot.prefab) ObjectPool::CreatePool(prefab.Get(), slot.poolSize);
    }
}

// The copies come straight from the templates and not from the pools. No time limit is set on them
// here, so the caller has to dispose of them.
std::vector<engine::SceneObject*> GameFX::Instantiate() const {
    std::vector<SceneObject*> copies;
    for (int type = 0; type < int(FxType::Count); type++) {
        if (FxType(type) == FxType::ObstacleToItem) continue;
        // Unset templates are passed over, so the result can be shorter than the list of types and
        // its indices do not match FxType.
        if (const engine::Template* prefab = PrefabOf(FxType(type))) copies.push_back(&prefab->Instantiate());
    }
    return copies;
}

// ---- spawning from the pools

const engine::Template* GameFX::PrefabOf(FxType type) const { return (this->*slots[int(type)].prefab).Get(); }

// Gives null if the template is unset, so callers test the result before they use it. T has to be
// a component on the template's object.
template <class T>
T* GameFX::Spawn(FxType type, SceneObject* parent, Vec3 position, engine::Quat rotation) const {
    const engine::Template* prefab = PrefabOf(type);
    return prefab ? ObjectPool::Spawn(*prefab, parent, position, rotation).Get<T>() : nullptr;
}

void GameFX::PlayNormalFX(FxType type, Vec3 position, float seconds) const {
    if (auto* effect = Spawn<AutoRecycleAfterSecond>(type, nullptr, position)) effect->RecycleAfter(seconds);
}

// ---- event handlers

bool GameFX::IsQualityHigh() const { return gameQuality == UserStorage::QUALITY_HIGH; }
// Compares by order, so it relies on the quality constants rising with the quality; high then
// passes this test too.
bool GameFX::IsQualityNormal() const { return gameQuality >= UserStorage::QUALITY_NORMAL; }

void GameFX::Listen() {
    // Without a dispatcher no handler is registered. Trails and HUD messages still work, as they
    // are requested by direct calls.
    if (!G::ED) return;
    for (auto type : {GAME_OVER, GAME_OVER_FX, REVIVE_GHOST, BATTERY_REVIVE_SHOW})
        G::ED->AddEventListener(type, this, &GameFX::OnGameEvent);
    G::ED->AddEventListener(JUMP, this, &GameFX::OnJump);
    G::ED->AddEventListener(FEVER_START, this, &GameFX::OnFeverStart);
    G::ED->AddEventListener(TURN, this, &GameFX::OnTurn);
    G::ED->AddEventListener(CHECK_POINT, this, &GameFX::OnCheckPoint);
    for (auto type : {SCORE, BIG_SCORE, COIN, BIG_COIN, BATTERY}) G::ED->AddEventListener(type, this, &GameFX::OnPickUp);
    for (auto type : {IGNORE_OBSTACLE, EXPLOSION_OBSTACLE, CRASH_OBSTACLE, PRESS_OBSTACLE}) {
        G::ED->AddEventListener(type, this, &GameFX::OnObstacle);
    }
    G::ED->AddEventListener(HIT_OBSTACLE, this, &GameFX::OnHitObstacle);
    G::ED->AddEventListener(CHANGE_OBSTACLE_INTO_ITEM, this, &GameFX::OnGameEvent);
    G::ED->AddEventListener(CHANGE_GAME_QUALITY, this, &GameFX::OnChangeGameQuality);
}

static constexpr engine::Vec3 Up(float blocks) { return {0, blocks, 0}; }

// One handler serves several event types and tells them apart by e.type. `isDeath` matters only
// for the two game-over events: a game over of another kind plays nothing. Both revive events use
// the same effect, for 0.6 or 2 seconds, and at any quality.
void GameFX::OnGameEvent(EGameEvent& e) {
    const bool isDeath = e.gameoverType == TYPE_GAMEOVER::wrongRoad || e.gameoverType == TYPE_GAMEOVER::falling ||
                         e.gameoverType == TYPE_GAMEOVER::hitWall || e.gameoverType == TYPE_GAMEOVER::instanceDeath;
    if (e.type == REVIVE_GHOST)
        PlayNormalFX(FxType::CheckPointApper, e.pos + Up(0.05f), 0.6f);
    else if (e.type == BATTERY_REVIVE_SHOW)
        PlayNormalFX(FxType::CheckPointApper, e.pos + Up(0.05f), 2);
    else if (e.type == CHANGE_OBSTACLE_INTO_ITEM && IsQualityHigh())
        PlayNormalFX(FxType::ObstacleToItem, e.pos + Up(0.5f), 2.6f);
    else if ((e.type == GAME_OVER || e.type == GAME_OVER_FX) && isDeath)
        PlayNormalFX(FxType::InstantDeath, e.pos + Up(0.5f), 3);
}

void GameFX::OnJump(EJumpEvent& e) {
    if (IsQualityHigh() && e.isMulti) PlayNormalFX(FxType::JumpDouble, e.pos + Vec3(0.2f, 0.2f, 0), 0.5f);
}

void GameFX::OnFeverStart(EFeverEvent& e) { PlayNormalFX(FxType::Fever, e.pos, 0.5f); }

void GameFX::OnTurn(EActionEvent& e) {
    const Vec3 at = e.pos + Up(1);
    // isPerfectAction counts only together with `great`. A result other than these three shows no
    // sign.
    switch (ACTION_RESULT(e.result)) {
        case ACTION_RESULT::great:
            if (e.isPerfectAction)
                PlayNormalFX(FxType::SignPerfectAction, at, 1.2f);
            else
                PlayNormalFX(FxType::SignBest, at, 1);
            break;
        case ACTION_RESULT::good:
            PlayNormalFX(FxType::SignNormal, at, 0.5f);
            break;
        case ACTION_RESULT::bad:
            PlayNormalFX(FxType::SignBad, at, 2);
            break;
    }
}

void GameFX::OnCheckPoint(EActionEvent& e) {
    if (IsQualityHigh()) PlayNormalFX(FxType::CheckPoint, e.pos, 4);
}
void GameFX::OnPickUp(EHitItemEvent& e) {
    if (IsQualityHigh()) PlayNormalFX(FxType::GetCoin, e.pos + Up(0.2f), 0.4f);
}

void GameFX::OnObstacle(EHitObstacleEvent& e) {
    // The explosion needs high quality and is tested by itself. The effects below the next line
    // need only normal quality, so at normal an ignored obstacle still shows its effect while an
    // exploding one shows none.
    if (e.type == EXPLOSION_OBSTACLE && IsQualityHigh()) PlayNormalFX(FxType::ObstacleExplosion, e.pos + Up(0.5f), 2.6f);
    if (!IsQualityNormal()) return;
    if (e.type == IGNORE_OBSTACLE) PlayNormalFX(FxType::ObstacleIgnore, e.pos + Up(0.5f), 1.2f);
    // A crash outside fever plays nothing here.
    if (e.type == CRASH_OBSTACLE && e.fever) PlayNormalFX(FxType::FeverHit, e.pos + Up(0.5f), 1.2f);
    if (e.type == PRESS_OBSTACLE) PlayNormalFX(FxType::NpcPress, e.pos + Up(0.5f), 1);
}

void GameFX::OnHitObstacle(EHitObstacleEvent& e) {
    if (!IsQualityHigh() || e.gfx == TYPE_OBSTACLE_GFX::none) return;
    // A common death uses the same effect, height and duration as the deaths in OnGameEvent(). Any
    // other kind except `none`, which has returned above, shows the ordinary hit.
    PlayNormalFX(e.gfx == TYPE_OBSTACLE_GFX::commonDeath ? FxType::InstantDeath : FxType::ObstacleHit, e.pos + Up(0.5f), 3);
}

void GameFX::OnChangeGameQuality(EUIEvent& e) { gameQuality = e.quality; }

// ---- trails

GameFX::Trail GameFX::SpawnTrail(FxType type, SceneObject& parent, float timeLimit) const {
    // The trail becomes a child of the anchor, so it moves with the car. It sits at the anchor's
    // origin, turned by 90 degrees around the vertical axis.
    auto* trail = Spawn<AutoRecycleAfterSecond>(type, &parent, Vec3(0), engine::FromEuler({0, 90, 0}));
    if (trail) trail->RecycleAfter(timeLimit);
    return trail;
}

/// A trail whose time was up has returned to its pool and may belong to another car by now, hence the check of its parent.
void GameFX::Remove(Trail& trail, const SceneObject& parent) {
    if (trail && trail->Owner().IsActive() && trail->Owner().Parent() == &parent) trail->ResetAndRecycle();
    // `trail` is the caller's own variable, so this also empties the entry in the map. It happens
    // even if the object was left alone because it is inactive or has another parent.
    trail = nullptr;
}

void GameFX::AddTrail_Fever(SceneObject& parent, float timeLimit) {
    // The lookup creates an empty entry at the first use of an anchor. The reference stays valid,
    // as a std::map does not move its elements when others are added.
    Trail& trail = trailInfos[parent.id].fever;
    // The old trail has to go first: once the reference is overwritten, nothing here could reach
    // that trail to remove it.
    Remove(trail, parent);
    trail = SpawnTrail(FxType::TrailFever, parent, timeLimit);
}
void GameFX::AddTrail_Giant(SceneObject& parent, float timeLimit) {
    Trail& trail = trailInfos[parent.id].giant;
    Remove(trail, parent);
    trail = SpawnTrail(FxType::TrailGiant, parent, timeLimit);
}

void GameFX::AddTrail_FeverGhost(SceneObject& parent, float timeLimit) {
    RemoveTrail_FeverGhost(parent);
    // Ghost trails live in a map of their own, so RemoveTrail() with `none` does not touch them.
    ghostFeverTrailInfos[parent.id] = SpawnTrail(FxType::TrailFeverGhost, parent, timeLimit);
}
void GameFX::RemoveTrail_FeverGhost(SceneObject& parent) {
    if (auto found = ghostFeverTrailInfos.find(parent.id); found != ghostFeverTrailInfos.end()) Remove(found->second, parent);
}

void GameFX::AddTrail(TYPE_ITEM type, SceneObject& parent, float timeLimit) {
    RemoveTrail(type, parent);
    TrailInfo& info = trailInfos[parent.id];
    info.type = type;
    for (auto [item, effect] : {std::pair{TYPE_ITEM::shield, FxType::TrailShield},
                                {TYPE_ITEM::score2x, FxType::TrailScore2x},
                                {TYPE_ITEM::magnet, FxType::TrailMagnet}}) {
        if (item == type) info.trail = SpawnTrail(effect, parent, timeLimit);
    }
}

void GameFX::RemoveTrail(TYPE_ITEM type, SceneObject& parent) {
    // Uses find() and not [], so asking about an anchor without trails creates no entry.
    auto found = trailInfos.find(parent.id);
    if (found == trailInfos.end()) return;
    TrailInfo& info = found->second;
    // A named type is removed only if it is the one on record: while magnet is recorded, a call
    // for shield changes nothing.
    if (type != TYPE_ITEM::none && type != info.type) return;
    Remove(info.trail, parent);
    info.type = TYPE_ITEM::none;
    if (type != TYPE_ITEM::none) return;
    Remove(info.fever, parent);
    Remove(info.giant, parent);
}

// ---- HUD messages

void GameFX::PlayBatteryLoss(int score, SceneObject& parent) {
    if (auto* widget = Spawn<ItemBatteryLoss>(FxType::ItemBatteryLoss, &parent)) widget->Init(score);
}
void GameFX::PlayComboMessage(int combo, SceneObject& parent) {
    if (auto* widget = Spawn<ItemComboMessage>(FxType::ItemComboMessage, &parent)) widget->Init(combo);
}
// The three kinds of score message differ only in their template. All of them are driven by an
// ItemComboScore component, which each template therefore needs.
void GameFX::PlayScores(FxType type, int score, SceneObject& parent, Vec3 pos) {
    if (auto* widget = Spawn<ItemComboScore>(type, &parent)) widget->Init(score, pos);
}
void GameFX::PlayNormalScores(int score, SceneObject& parent, Vec3 pos) { PlayScores(FxType::ItemNormalScore, score, parent, pos); }
void GameFX::PlayBigScores(int score, SceneObject& parent, Vec3 pos) { PlayScores(FxType::ItemBigScore, score, parent, pos); }
void GameFX::PlayComboScores(int score, SceneObject& parent, Vec3 pos) { PlayScores(FxType::ItemComboScore, score, parent, pos); }

void GameFX::ShowItemAlert(TYPE_ITEM type, SceneObject& parent, float effDuration) {
    constexpr std::size_t most = 3;
    // Alerts whose time ran out have gone back to the pool but are still listed. They must leave
    // the list before Spawn(), because the pool may hand the same object out again and it would
    // then be listed twice.
    std::erase_if(ctlAlerts, [](const auto& alert) { return !alert || !ObjectPool::IsSpawned(alert->Owner()); });
    // Counted after the clean-up, so only alerts still in use fill the three places. The front is
    // the oldest and makes room for the new one.
    if (ctlAlerts.size() == most) {
        ObjectPool::Recycle(*ctlAlerts.front());
        ctlAlerts.erase(ctlAlerts.begin());
    }
    auto* alert = Spawn<ItemEffectAlerts>(FxType::ItemAlert, &parent);
    if (!alert) return;
    alert->Init(type);
    // A duration of zero or less means that the item has no running time to show, and the alert
    // then stays for 5 seconds.
    alert->RecycleAfter(effDuration > 0 ? effDuration : 5);
    ctlAlerts.push_back(alert);
    // Positions count from the end of the list: with three alerts, index 0 gets position 3 and
    // index 2, the new one, gets 1.
    for (std::size_t i = 0; i < ctlAlerts.size(); i++) ctlAlerts[i]->SetPos(int(ctlAlerts.size() - i));
}

void GameFX::HideItemAlert() {
    for (auto alert = ctlAlerts.rbegin(); alert != ctlAlerts.rend(); ++alert) {
        if (*alert) ObjectPool::Recycle(**alert);
    }
    ctlAlerts.clear();
}

}  // namespace pimlo
