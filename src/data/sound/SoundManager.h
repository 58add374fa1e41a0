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

/// Plays all sounds of the game: music, the ambient sound of a stage, and effects. Most calls come from SoundReactions.cpp, which listens
/// to the events of the scene.
/// The volume of effects is the volume of the AudioListener, which is the effects setting. Music and ambient sounds ignore the listener:
/// their volume is that of their template times the music or effects setting.
class SoundManager : public SingletonMB<SoundManager> {
    struct Description;
    using AudioSource = engine::AudioSource;
    using Source = engine::Ref<engine::AudioSource>;

public:
    using BgmList = std::vector<Source>;

    // ---- scenes. Init() comes first, before SCENE_CHANGE. A game creates its sounds while it loads and plays them when it starts
    void Init(TYPE_SCENE sceneType);
    void ChangeScene(TYPE_SCENE sceneType);
    void CreateInGameSounds();
    void CreateSfxRepositories(engine::Ref<CarActor> car);
    void PlayInGameSounds();

    // ---- music and ambient sound
    /// Replaces the current music. The sound manager takes over the songs, plays them one after another and destroys them.
    void PlayBgm(BgmList list);
    void StopBgm();
    void StopAs();
    void FadeOutBgm();  // takes two seconds; then silent until FadeInBgm() or other music
    void FadeInBgm();

    // ---- volumes
    void ReadBgmVolume();  // takes the volume from the settings
    void ReadSfxVolume();
    void MuteBgm();
    void RestoreMuteBgm();
    void MuteSfx();
    void RestoreMuteSfx();

    // ---- effects
    /// With a pivot, the sound is attached to that object: it moves and is destroyed with it.
    void PlaySound(const engine::Template* prefab, engine::SceneObject* pivot = nullptr);
    void PlaySound_SFX_UI(SoundType type);
    /// The sources that were started: the shared sound and the character's own. Both may be null.
    using Started = std::array<Source, 2>;
    Started PlaySound_SFX_Pimlo(SoundType type);
    void PlaySound_SFX_Obstacle(SoundType type, engine::SceneObject* pivot = nullptr);
    void PlaySound_SFX_Gimmick(SoundType type);
    void PlaySound_SFX_UI_InGame(SoundType type);  // plays the shared sound only
    void PlaySound_SFX_Combo(int combo);
    void RemoveAllSfx();

    void PlayLoopingSound(SoundType type);
    void StopLoopingSound(SoundType type);
    void StopAllLoopingSound();
    void PlayItemUsingSound(SoundType type);  // loops; replaces the loop of the last item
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
        float volume = 0;  // volume when it started
    };
    using PlayingList = std::array<Playing, 2>;  // as in Started
    enum class Where { Game, Lobby, Common };
    void InitSFX(Where where);
    AudioSource* PlayPooled(const engine::Template* prefab, engine::SceneObject* pivot = nullptr);
    void MakeRoom();
    static PlayingList WithVolumes(const Started& started);
    void RemoveSound(Source source);  // returns it to its pool, or destroys it if it has none

    TYPE_SCENE sceneType = TYPE_SCENE::None;
    float baseVolumeBgm = 1, baseVolumeSfx = 1;  // volumes in the settings
    bool mute = false;

    Source curBgmSound, inGameBgm;  // inGameBgm is created with the stage and played when the game starts
    BgmList curSceneBgmList;        // the first one is playing or next
    float bgmVolumeSource = 1;      // volume of the template
    Source curAs, inGameAs;
    float asVolumeSource = 1;
    struct Fade {
        engine::RoutineHandle steps;
        float volume;           // volume to set after the fade
        bool isSilent = false;  // faded out, and kept for a later fade-in
    };
    std::pmr::unsynchronized_pool_resource memory;
    std::pmr::map<engine::Id, Fade> fades{&memory};

    std::map<SoundType, const engine::Template*> uiSfxList;
    BgmList playingSfxList, playingSfxListForUpdate;
    std::pmr::map<SoundType, PlayingList> loopingSounds{&memory};
    SoundType oldItemUsingSound = SoundType::None;  // loop of the item that is in use
    PlayingList teleportSoundList;

    engine::Ref<InGameSfxRepositoryBase> inGameSfxRepositoryBase;
    engine::Ref<PimloSfxRepository> pimloSfxRepository;  // null for a character without sounds of its own
    std::unique_ptr<engine::Object> reactions;           // event listeners of this scene
};

}  // namespace pimlo
