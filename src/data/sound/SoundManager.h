#pragma once
#include <array>
#include <map>
#include <memory>
#include <memory_resource>
#include <string>
#include <vector>
#include "core/GameTypes.h"
#include "core/singletons/SingletonMB.h"
#include "data/sound/SoundType.h"
#include "engine/scene/Routine.h"

namespace engine {
class AudioSource;
class Template;
}  // namespace engine

namespace pimlo {

class CarActor;
class InGameSfxRepositoryBase;
class PimloSfxRepository;

/// Plays every sound of the game: music, the ambient sound of a stage, and effects. Mostly it is driven by events:
/// SoundReactions.cpp tells which.
/// Effects follow the listener's volume, which is the effects setting. Music and ambient sounds ignore it: their volume is
/// that of their template times their setting.
class SoundManager : public SingletonMB<SoundManager> {
    struct Description;
    using AudioSource = engine::AudioSource;
    using Source = engine::Ref<engine::AudioSource>;

public:
    using BgmList = std::vector<Source>;

    // ---- a scene begins with Init, before SCENE_CHANGE; a game makes its sounds early and plays them when it starts
    void Init(TYPE_SCENE sceneType);
    void ChangeScene(TYPE_SCENE sceneType);
    void CreateInGameSounds();
    void CreateSfxRepositories(engine::Ref<CarActor> car);
    void PlayInGameSounds();

    // ---- music and ambient sound
    /// Takes the songs over and plays them one after another, from now on.
    void PlayBgm(BgmList list);
    void StopBgm();
    void StopAs();
    void FadeOutBgm();  // within two seconds; silent until they fade in, or others take their place
    void FadeInBgm();

    // ---- volumes
    void ReadBgmVolume();  // from the settings
    void ReadSfxVolume();
    void MuteBgm();
    void RestoreMuteBgm();
    void MuteSfx();
    void RestoreMuteSfx();

    // ---- effects
    /// With a pivot, the sound moves and goes with it.
    void PlaySound(const engine::Template* prefab, engine::SceneObject* pivot = nullptr);
    void PlaySound_SFX_UI(SoundType type);
    /// What has started: the shared sound, and the character's own. Either may be none.
    using Started = std::array<Source, 2>;
    Started PlaySound_SFX_Pimlo(SoundType type);
    void PlaySound_SFX_Obstacle(SoundType type, engine::SceneObject* pivot = nullptr);
    void PlaySound_SFX_Gimmick(SoundType type);
    void PlaySound_SFX_UI_InGame(SoundType type);  // only the shared one
    void PlaySound_SFX_Combo(int combo);
    void RemoveAllSfx();

    void PlayLoopingSound(SoundType type);
    void StopLoopingSound(SoundType type);
    void StopAllLoopingSound();
    void PlayItemUsingSound(SoundType type);  // in the place of the last one
    void StopItemUsingSound();
    void PlayTeleportSound();
    void StopTeleportSound();

    static std::string GetDefaultBgmName() { return "BGM_GameStage"; }

protected:
    void Awake() override;
    void Update() override;

private:
    void Forget(Source& inGame, const Source& current);

    // ---- music and ambient sound
    float BgmVolume() const { return bgmVolumeSource * baseVolumeBgm; }
    float AsVolume() const { return asVolumeSource * baseVolumeSfx; }
    float VolumeOf(const Source& song) const { return song == curAs ? AsVolume() : BgmVolume(); }
    std::string GetBgmName(TYPE_SCENE sceneType) const;
    Source CreateBGM(const std::string& name);
    BgmList CreateBgmList();
    Source CreateAmbientSound();
    void PlaySound_BGM(Source bgm);
    void PlaySound_NextBGM(Source bgm);
    void PlaySound_GameBGM(Source bgm);
    void PlaySound_Ambient(Source as);
    void RemoveBgms(bool exceptPlaying = false);
    void CheckBgmEnd();

    // ---- volumes over time, at most one fade for each source
    void Restore(const Source& source, float volume);
    void FadeIn(Source song);
    void FadeOut(Source source, float from, bool drop);
    void CrossFadeBgm(Source incoming, Source outgoing);
    void StartFade(const Source& source, engine::Routine steps, float volumeAfter);
    void StopFade(const Source& source, bool restoreVolume = false);
    engine::Routine FadeInSteps(Source song);
    engine::Routine FadeOutSteps(Source source, float from, bool drop);
    engine::Routine CrossFadeSteps(Source incoming, Source outgoing);

    // ---- effects
    struct Playing {
        Source source;
        float volume = 0;  // when it started
    };
    using PlayingList = std::array<Playing, 2>;  // as in Started
    enum class Where { Game, Lobby, Common };
    void InitSFX(Where where);
    AudioSource* PlayPooled(const engine::Template* prefab, engine::SceneObject* pivot = nullptr);
    void MakeRoom();
    static PlayingList WithVolumes(const Started& started);
    void RemoveSound(Source source);  // back to its pool, or destroyed if it has none

    TYPE_SCENE sceneType = TYPE_SCENE::None;
    float baseVolumeBgm = 1, baseVolumeSfx = 1;  // the settings
    bool mute = false;

    Source curBgmSound, inGameBgm;  // the latter is made with the stage and waits for the start
    BgmList curSceneBgmList;        // its first entry plays, or is next
    float bgmVolumeSource = 1;      // of the template
    Source curAs, inGameAs;
    float asVolumeSource = 1;
    struct Fade {
        engine::RoutineHandle steps;
        float volume;           // when it is over
        bool isSilent = false;  // it has faded out, and waits
    };
    std::pmr::unsynchronized_pool_resource memory;
    std::pmr::map<engine::Id, Fade> fades{&memory};

    std::map<SoundType, const engine::Template*> uiSfxList;
    BgmList playingSfxList, playingSfxListForUpdate;
    std::pmr::map<SoundType, PlayingList> loopingSounds{&memory};
    SoundType oldItemUsingSound = SoundType::None;  // the one loop of an item in use
    PlayingList teleportSoundList;

    engine::Ref<InGameSfxRepositoryBase> inGameSfxRepositoryBase;
    engine::Ref<PimloSfxRepository> pimloSfxRepository;  // none for a character without own sounds
    std::unique_ptr<engine::Object> reactions;           // to the events of this scene
};

}  // namespace pimlo
