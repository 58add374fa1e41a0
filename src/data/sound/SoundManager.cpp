/*
 * Keeps one current song and one current ambient sound and replaces them through fades. Init()
 * clears the leftovers of the last scene, then ChangeScene() starts the sounds of the new one. For
 * a game it only fades the old ones out: CreateInGameSounds() prepares the new ones and
 * PlayInGameSounds() starts them. Update() clears away effects that have ended and moves on
 * through the list of songs. Fades share one map, keyed by source, with the running routine and
 * the volume to put back, so a new fade replaces the one before it.
 */
#include "data/sound/SoundManager.h"
#include <algorithm>
#include "data/bundles/AssetBundleSettings.h"
#include "data/resources/ResourceAssetService.h"
#include "data/sound/InGameSfxRepositoryBase.h"
#include "data/sound/PimloSfxRepository.h"
#include "data/sound/SoundReactions.h"
#include "data/sound/SoundSurroundings.h"
#include "data/storage/UserStorage.h"
#include "engine/audio/AudioListener.h"
#include "engine/audio/AudioSource.h"
#include "engine/scene/World.h"
#include "engine/template/Describe.h"

namespace pimlo {

using engine::Seconds;

DESCRIBE(SoundManager) {}

static bool IsGameScene(TYPE_SCENE type) {
    return type == TYPE_SCENE::GameAdventure || type == TYPE_SCENE::GameRace || type == TYPE_SCENE::GameCrazy;
}

void SoundManager::Awake() {
    ReadBgmVolume();
    ReadSfxVolume();
}

void SoundManager::Update() {
    // RemoveSound() erases from playingSfxList, so the loop runs over a copy. The copy is a member
    // so that its memory is reused.
    playingSfxListForUpdate = playingSfxList;
    for (const Source& source : playingSfxListForUpdate)
        if (!source || !source->IsPlaying()) RemoveSound(source);
    CheckBgmEnd();
}

// ---- scenes

void SoundManager::Init(TYPE_SCENE type) {
    MakeRoom();
    uiSfxList.clear();
    StopAllLoopingSound();  // they are still playing if the player left a game early
    Forget(inGameBgm, curBgmSound);
    Forget(inGameAs, curAs);
    // ChangeScene() picks the music by this member, not by its own argument, so Init() has to come
    // first.
    sceneType = type;
    reactions = ReactToEvents(*this);
}

/// Reserves memory for the lists of sounds, because sounds start and fade during a run, which must not allocate.
void SoundManager::MakeRoom() {
    playingSfxList.reserve(64);
    playingSfxListForUpdate.reserve(64);
    Owner().ReserveChildren(128);
    // Inserting and erasing one entry makes the pool resource fetch memory, which it keeps for
    // later entries.
    fades.erase(fades.try_emplace(0).first);
    loopingSounds.erase(loopingSounds.try_emplace(SoundType::None).first);
}

/// Removes a sound that was created for a game but never played.
void SoundManager::Forget(Source& inGame, const Source& current) {
    // If both are the same, the sound is in use and only the extra reference is dropped.
    if (inGame != current) RemoveSound(inGame);
    inGame = nullptr;
}

void SoundManager::ChangeScene(TYPE_SCENE type) {
    if (type == TYPE_SCENE::Splash || type == TYPE_SCENE::Intro || type == TYPE_SCENE::Tutorial) return;
    // The current song is spared because it is still needed below, either to fade out or to
    // cross-fade into the next one.
    RemoveBgms(true);
    if (IsGameScene(type)) {
        FadeOut(curBgmSound, BgmVolume(), true);
        FadeOut(curAs, AsVolume(), true);
        InitSFX(Where::Game);
    } else {
        PlaySound_Ambient(CreateAmbientSound());
        curSceneBgmList = CreateBgmList();
        PlaySound_BGM(curSceneBgmList.front());
    }
    if (type == TYPE_SCENE::Lobby) InitSFX(Where::Lobby);
    InitSFX(Where::Common);
}

void SoundManager::CreateInGameSounds() {
    Forget(inGameAs, curAs);
    Forget(inGameBgm, curBgmSound);
    inGameAs = CreateAmbientSound();
    inGameBgm = CreateBGM(GetBgmName(sceneType));
}

void SoundManager::CreateSfxRepositories(engine::Ref<CarActor> car) {
    inGameSfxRepositoryBase = InGameSfxRepositoryBase::Create();
    pimloSfxRepository = SoundSurroundings::impl->SfxRepositoryOf(car);
}

void SoundManager::PlayInGameSounds() {
    PlaySound_Ambient(inGameAs);
    PlaySound_GameBGM(inGameBgm);
}

// ---- music and ambient sound

std::string SoundManager::GetBgmName(TYPE_SCENE type) const {
    // Outside a game the name follows from the scene: Lobby gives BGM_Lobby.
    if (!IsGameScene(type)) return "BGM_" + std::string(engine::EnumName(type));
    auto stage = SoundSurroundings::impl->CurrentStage();
    return stage ? stage->bgmName : GetDefaultBgmName();
}

SoundManager::Source SoundManager::CreateBGM(const std::string& name) {
    std::string bundle = AssetBundleSettings::GetBundleName(name);
    // A song from a bundle is loaded by its bare name, others by path: BGM_Lobby without a bundle
    // becomes Sound/BGM/BGM_Lobby.
    Source made = ResourceAssetService::CreateAudioSource(&Owner(), bundle.empty() ? "Sound/BGM/" + name : name, bundle);
    if (made) made->ignoreListenerVolume = true;
    return made;
}

SoundManager::BgmList SoundManager::CreateBgmList() {
    // Both songs are created now; the second waits in the list until CheckBgmEnd() finds that the
    // first has ended.
    if (sceneType == TYPE_SCENE::Title) return {CreateBGM("BGM_Title"), CreateBGM("BGM_Title_1")};
    return {CreateBGM(GetBgmName(sceneType))};
}

SoundManager::Source SoundManager::CreateAmbientSound() {
    auto stage = SoundSurroundings::impl->CurrentStage();
    if (!stage || stage->ambientSoundType == AMBIENT_SOUND_TYPE::None) return nullptr;
    std::string name = "Sound/AS/AS_" + std::string(engine::EnumName(stage->ambientSoundType));
    Source made = ResourceAssetService::CreateAudioSource(&Owner(), name, "");
    if (!made) return nullptr;
    made->ignoreListenerVolume = true;
    // Read before the next line scales it. A template volume of .8 with an effects setting of .5
    // plays at .4, and later changes of the setting start from .8 again.
    asVolumeSource = made->Volume();
    made->SetVolume(AsVolume());
    return made;
}

void SoundManager::PlaySound_BGM(Source bgm) {
    Source old = std::exchange(curBgmSound, bgm);
    if (!bgm) return FadeOut(old, BgmVolume(), true);
    // From here on BgmVolume() refers to the new song, so this has to precede the cross-fade,
    // which asks for the target volume.
    bgmVolumeSource = bgm->Volume();
    CrossFadeBgm(bgm, old);
}

void SoundManager::PlaySound_NextBGM(Source bgm) {
    // The previous song is no longer in the list at this point, so this fade with drop is what
    // removes it.
    FadeOut(std::exchange(curBgmSound, bgm), BgmVolume(), true);
    if (!bgm) return;
    bgm->SetVolume(mute ? 0 : BgmVolume());
    bgm->Play();
}

void SoundManager::PlaySound_GameBGM(Source bgm) {
    curBgmSound = bgm;
    curSceneBgmList.clear();
    if (!bgm) return;
    // The list is what StopBgm() removes and MuteBgm() silences, so the song of the game has to be
    // in it.
    curSceneBgmList = {bgm};
    bgmVolumeSource = bgm->Volume();
    bgm->SetVolume(BgmVolume());
    bgm->Play();
}

void SoundManager::PlaySound_Ambient(Source as) {
    // Without this check, a sound that is already current would be cross-faded with itself.
    if (as && as == curAs) return;
    Source old = std::exchange(curAs, as);
    if (as)
        CrossFadeBgm(as, old);
    else
        FadeOut(old, AsVolume(), true);
}

void SoundManager::CheckBgmEnd() {
    // The song of a game is exempt: it does not lead on to another when it stops.
    if (!curBgmSound || curBgmSound == inGameBgm || curBgmSound->IsPlaying()) return;
    // The finished song leaves first, so that front() is its successor: {A, B} becomes {B}, and B
    // plays. After the last song the list is empty and nothing follows.
    std::erase(curSceneBgmList, curBgmSound);
    if (!curSceneBgmList.empty()) PlaySound_NextBGM(curSceneBgmList.front());
}

void SoundManager::PlayBgm(BgmList list) {
    // This also clears the current song, so the first new one has nothing to cross-fade with and
    // starts at full volume.
    StopBgm();
    curSceneBgmList = std::move(list);
    for (const Source& bgm : curSceneBgmList) {
        if (!bgm) continue;
        bgm->Owner().SetParent(&Owner());  // the song outlives the panel that it belonged to
        bgm->ignoreListenerVolume = true;
    }
    if (!curSceneBgmList.empty()) PlaySound_BGM(curSceneBgmList.front());
}

void SoundManager::RemoveBgms(bool exceptPlaying) {
    for (const Source& bgm : std::exchange(curSceneBgmList, {}))
        if (!exceptPlaying || bgm != curBgmSound) RemoveSound(bgm);
}

void SoundManager::StopBgm() {
    RemoveBgms();
    Forget(inGameBgm, curBgmSound);
    curBgmSound = nullptr;
}

void SoundManager::StopAs() {
    Forget(inGameAs, curAs);
    RemoveSound(std::exchange(curAs, nullptr));
}

void SoundManager::FadeOutBgm() {
    FadeOut(curBgmSound, BgmVolume(), false);
    FadeOut(curAs, AsVolume(), false);
}

void SoundManager::FadeInBgm() {
    FadeIn(curBgmSound);
    FadeIn(curAs);
}

static void SetVolume(const engine::Ref<engine::AudioSource>& source, float volume) {
    if (source) source->SetVolume(volume);
}

/// Sets the volume, unless the source has faded out: then it stays silent until it fades in.
void SoundManager::Restore(const Source& source, float volume) {
    auto fade = fades.find(source.Key());
    if (fade == fades.end() || !fade->second.isSilent) SetVolume(source, volume);
}

void SoundManager::MuteBgm() {
    mute = true;
    SetVolume(curBgmSound, 0);
    SetVolume(curAs, 0);
    for (const Source& bgm : curSceneBgmList) SetVolume(bgm, 0);
}

void SoundManager::RestoreMuteBgm() {
    mute = false;
    Restore(curBgmSound, BgmVolume());
    Restore(curAs, AsVolume());
    for (const Source& bgm : curSceneBgmList) Restore(bgm, BgmVolume());
}

void SoundManager::MuteSfx() { engine::AudioListener::SetVolume(0); }
void SoundManager::RestoreMuteSfx() { engine::AudioListener::SetVolume(baseVolumeSfx); }

void SoundManager::ReadBgmVolume() {
    baseVolumeBgm = UserStorage::Setting::bgmVolume;
    Restore(curBgmSound, BgmVolume());
}

void SoundManager::ReadSfxVolume() {
    baseVolumeSfx = UserStorage::Setting::sfxVolume;
    RestoreMuteSfx();
    // The ambient sound ignores the listener but follows the effects setting, so it has to be set
    // separately.
    Restore(curAs, AsVolume());
}

// ---- volumes over time

constexpr float fadeStep = .1f;       // seconds
// A full fade takes 1 / .05 = 20 steps of .1 seconds, which is two seconds.
constexpr float fadeFraction = .05f;  // of the full volume, per step

void SoundManager::StartFade(const Source& source, engine::Routine steps, float volumeAfter) {
    StopFade(source);
    // The entry must exist before the routine starts, because the steps may use or erase it before
    // StartRoutine() returns. A source that is already silent, for example, is dropped at once.
    // That is also why the entry is looked up again below.
    fades[source.Key()].volume = volumeAfter;
    engine::RoutineHandle started = StartRoutine(std::move(steps));
    auto fade = fades.find(source.Key());
    if (fade != fades.end()) fade->second.steps = started;  // if not found, the fade is over already
}

void SoundManager::StopFade(const Source& source, bool restoreVolume) {
    auto fade = fades.find(source.Key());
    if (fade == fades.end()) return;
    StopRoutine(fade->second.steps);
    if (restoreVolume) SetVolume(source, fade->second.volume);
    fades.erase(fade);
}

void SoundManager::FadeIn(Source song) {
    if (song) StartFade(song, FadeInSteps(song), VolumeOf(song));
}

/// The target volume may change during the fade, because the player can change the settings.
engine::Routine SoundManager::FadeInSteps(Source song) {
    song->SetVolume(0);
    // With a target of .6, each step adds .03. A target of 0 ends the loop at once.
    while (song && song->Volume() < VolumeOf(song)) {
        song->SetVolume(song->Volume() + VolumeOf(song) * fadeFraction);
        co_await Seconds{fadeStep};
    }
    // The last step can overshoot, or the target may have dropped meanwhile, so the exact value is
    // set at the end.
    if (song) song->SetVolume(VolumeOf(song));
    fades.erase(song.Key());
}

/// With `drop` the source is removed after the fade. Its volume is restored, because pooled sounds must keep the volume of their template.
/// Without `drop` it stays silent until it fades in.
void SoundManager::FadeOut(Source source, float from, bool drop) {
    if (!source) return;
    auto fade = fades.find(source.Key());
    // During a fade the present volume is only an intermediate value. A source with a volume of 1
    // that is caught at .4 must still get 1 back, so the stored value is carried over.
    float after = fade == fades.end() ? source->Volume() : fade->second.volume;
    StartFade(source, FadeOutSteps(source, from, drop), after);
}

engine::Routine SoundManager::FadeOutSteps(Source source, float from, bool drop) {
    // Steps are a share of `from`, not of the present volume: from .6, a source at .3 needs only
    // 10 steps. If `from` is 0, the volume becomes 0 here and the loop, whose steps would be 0
    // too, is skipped.
    source->SetVolume(std::min(from, source->Volume()));  // it may be silent already
    while (source && source->Volume() > 0) {
        source->SetVolume(source->Volume() - from * fadeFraction);
        co_await Seconds{fadeStep};
    }
    if (source && !drop) {
        // The entry stays in the map: Restore() sees the flag and leaves the source silent, and a
        // later fade finds the volume to keep.
        fades[source.Key()].isSilent = true;
        co_return;
    }
    RemoveSound(source);
}

/// Without an outgoing source, the new one starts at full volume.
void SoundManager::CrossFadeBgm(Source incoming, Source outgoing) {
    incoming->SetVolume(outgoing ? 0 : VolumeOf(incoming));
    incoming->Play();
    if (!outgoing) return;
    FadeOut(outgoing, VolumeOf(incoming), true);
    StartRoutine(CrossFadeSteps(incoming, outgoing));
}

// The new song plays silently until the old one falls below .5 or is gone. This is an absolute
// volume, so an old song that is already quieter lets the fade-in begin at once.
engine::Routine SoundManager::CrossFadeSteps(Source incoming, Source outgoing) {
    while (outgoing && outgoing->Volume() >= .5f) co_await Seconds{fadeStep};
    FadeIn(incoming);
}

}  // namespace pimlo
