// Sound effects of SoundManager: pooled sounds, and loops that play until they are stopped.
#include <algorithm>
#include <utility>
#include "data/pools/ObjectPool.h"
#include "data/resources/PrefabUtil.h"
#include "data/resources/ResourceAssetService.h"
#include "data/sound/InGameSfxRepositoryBase.h"
#include "data/sound/ObstacleSfxRepository.h"
#include "data/sound/PimloSfxRepository.h"
#include "data/sound/SoundManager.h"
#include "engine/audio/AudioSource.h"
#include "engine/base/Log.h"
#include "engine/scene/World.h"

namespace pimlo {

// Adds the sounds of one group to uiSfxList and creates their pools. Groups add up until Init()
// clears the list: ChangeScene() loads Game or Lobby first where they apply, then Common.
void SoundManager::InitSFX(Where where) {
    static constexpr struct {
        Where where;
        SoundType type;
        const char* name;
        int poolSize;
    } rows[] = {
        {Where::Game, SoundType::TutorialClick, "TutorialClick", 1},
        {Where::Lobby, SoundType::LobbyRotation, "Lobby_Rotation", 6},
        {Where::Lobby, SoundType::ObjectButton, "ObjectButton", 1},
        {Where::Lobby, SoundType::LobbyAdvStageSelection, "LobbyAdvStageSelection", 1},
        {Where::Lobby, SoundType::HitSpinArrow, "HitSpinArrow", 7},
        {Where::Lobby, SoundType::ChangeChapterFocus, "ChangeChapterFocus", 6},
        {Where::Common, SoundType::PopupOpen, "PopupOpen", 2},
        {Where::Common, SoundType::GetKey, "GetKey", 2},
        {Where::Common, SoundType::PopupDrop, "PopupDrop", 2},
        {Where::Common, SoundType::PopupReward, "PopupReward", 2},
        {Where::Common, SoundType::PopupClose, "PopupClose", 2},
        {Where::Common, SoundType::Move, "Move", 1},
        {Where::Common, SoundType::GetCube, "GetCube", 1},
        {Where::Common, SoundType::ItemInfoOpen, "ItemInfoOpen", 3},
        {Where::Common, SoundType::ItemInfoClose, "ItemInfoClose", 3},
        {Where::Common, SoundType::AndroidBackButton, "AndroidBackButton", 1},
    };
    for (const auto& row : rows) {
        if (row.where != where) continue;
        // The names are spelled out in the table because some differ from the type: LobbyRotation
        // loads Sound/SFX/SFX_Lobby_Rotation.
        auto* prefab = ResourceAssetService::Load<engine::Template>(std::string("Sound/SFX/SFX_") + row.name);
        ObjectPool::CreatePool(prefab, row.poolSize);
        uiSfxList[row.type] = prefab;
    }
}

// ---- one sound

engine::AudioSource* SoundManager::PlayPooled(const engine::Template* prefab, engine::SceneObject* pivot) {
    AudioSource* source = PrefabUtil::CreateSfx(prefab);
    if (!source) return nullptr;
    if (pivot) source->Owner().SetParent(pivot, engine::Placing::Reset);  // the sound comes from the position of the pivot
    source->Play();
    // Being in this list marks the source as pooled. Update() finds it here once it has ended, and
    // RemoveSound() then recycles it instead of destroying it.
    playingSfxList.push_back(source);
    return source;
}

void SoundManager::PlaySound(const engine::Template* prefab, engine::SceneObject* pivot) { PlayPooled(prefab, pivot); }

static void LogMissing(SoundType type) { engine::Log::Error("There is no sound( {} )", engine::EnumName(type)); }

void SoundManager::PlaySound_SFX_UI(SoundType type) {
    auto found = uiSfxList.find(type);
    if (found == uiSfxList.end()) return LogMissing(type);
    PlayPooled(found->second);
}

// The two sounds are independent: the character's own may be left out by its play rate while the
// shared one is heard. The order of the pair, shared first, is kept by WithVolumes().
SoundManager::Started SoundManager::PlaySound_SFX_Pimlo(SoundType type) {
    auto play = [&](SoundRepositoryBase* repository) { return repository ? PlayPooled(repository->GetSoundPrefab(type)) : nullptr; };
    Source shared = play(inGameSfxRepositoryBase.Get());
    return {shared, play(pimloSfxRepository.Get())};
}

void SoundManager::PlaySound_SFX_Obstacle(SoundType type, engine::SceneObject* pivot) {
    PlaySound(ObstacleSfxRepository::instance().GetSoundPrefab(type), pivot);
}

void SoundManager::PlaySound_SFX_Gimmick(SoundType type) { PlaySound(GimmickSfxRepository::instance().GetSoundPrefab(type)); }

void SoundManager::PlaySound_SFX_UI_InGame(SoundType type) {
    if (!inGameSfxRepositoryBase || !PlayPooled(inGameSfxRepositoryBase->GetSoundPrefab(type))) LogMissing(type);
}

void SoundManager::PlaySound_SFX_Combo(int combo) {
    if (inGameSfxRepositoryBase) PlayPooled(inGameSfxRepositoryBase->GetComboSfxPrefab(combo));
}

// The null check comes late on purpose. A source that was destroyed together with its pivot must
// still leave the list of playing sounds, and its fade must end.
void SoundManager::RemoveSound(Source source) {
    bool isPooled = std::erase(playingSfxList, source) > 0;
    if (source) source->Stop();  // before StopFade() restores its volume
    StopFade(source, true);      // the copy returns to its pool with its full volume
    if (!source) return;
    if (isPooled)
        ObjectPool::Recycle(*source);
    else
        engine::world.Destroy(source->Owner());
}

// Destroys the pooled sources instead of recycling them. Loops and the teleport sound are in the
// same list, so their own records only need to be cleared.
void SoundManager::RemoveAllSfx() {
    for (const Source& source : std::exchange(playingSfxList, {}))
        if (source) engine::world.Destroy(source->Owner());
    loopingSounds.clear();
    teleportSoundList = {};
    oldItemUsingSound = SoundType::None;
}

// ---- sounds that loop

SoundManager::PlayingList SoundManager::WithVolumes(const Started& started) {
    const auto volumeOf = [](const Source& source) { return source ? source->Volume() : 0; };
    return {{{started[0], volumeOf(started[0])}, {started[1], volumeOf(started[1])}}};
}

void SoundManager::PlayLoopingSound(SoundType type) {
    // A second start would overwrite the entry, and the first pair would go on looping with
    // nothing left to stop it.
    if (loopingSounds.count(type)) return;
    const PlayingList started = WithVolumes(PlaySound_SFX_Pimlo(type));
    for (const Playing& playing : started) {
        if (playing.source) playing.source->SetLooping(true);
    }
    // If neither sound started, no entry is made, so the next call can try again.
    if (started[0].source || started[1].source) loopingSounds[type] = started;
}

void SoundManager::StopLoopingSound(SoundType type) {
    // The entry goes before the fade begins, so the same type can start again while the old pair
    // is still fading.
    auto looping = loopingSounds.extract(type);
    if (!looping) return;
    for (const auto& [source, volume] : looping.mapped()) {
        // FadeOut() begins at the present volume and may also remember it for the pool, so the
        // original one is set first.
        if (source) source->SetVolume(volume);
        FadeOut(source, volume, true);
    }
}

// Each call removes the entry it is given, so the loop takes the first one until the map is empty.
void SoundManager::StopAllLoopingSound() {
    while (!loopingSounds.empty()) StopLoopingSound(loopingSounds.begin()->first);
}

void SoundManager::PlayItemUsingSound(SoundType type) {
    // Stopping first also lets the same item start afresh, because PlayLoopingSound() ignores a
    // type that still has an entry.
    StopItemUsingSound();
    PlayLoopingSound(type);
    oldItemUsingSound = type;
}

void SoundManager::StopItemUsingSound() { StopLoopingSound(std::exchange(oldItemUsingSound, SoundType::None)); }

void SoundManager::PlayTeleportSound() { teleportSoundList = WithVolumes(PlaySound_SFX_Pimlo(SoundType::Teleport)); }

/// Fades the sounds out. Like all sounds, they return to their pools when they have ended.
void SoundManager::StopTeleportSound() {
    // Emptying the list here keeps a second call from fading the same sources again.
    for (const auto& [source, volume] : std::exchange(teleportSoundList, {})) {
        if (!source || !source->IsPlaying()) continue;
        source->SetVolume(volume);
        // Without drop, the source plays on silently. When it ends, Update() passes it to
        // RemoveSound(), which puts back the volume stored with the fade.
        FadeOut(source, volume, false);
    }
}

}  // namespace pimlo
