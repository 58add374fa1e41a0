/*
 * Plays the songs of a list in turn: Play() starts the first, and Update() moves on once the
 * current one is far enough along or has stopped.
 */
#include "data/sound/PanelBgmPlayer.h"
#include "data/storage/UserStorage.h"
#include "engine/audio/AudioSource.h"
#include "engine/template/Describe.h"

namespace pimlo {

DESCRIBE(PanelBgmPlayer) { FIELDS(bgmList, endRate); }

void PanelBgmPlayer::Play() {
    curBgmIndex = 0;
    isPlaying = true;
    PlayCurrent();
}

void PanelBgmPlayer::PlayCurrent() {
    if (curBgmIndex >= bgmList.size() || !bgmList[curBgmIndex]) {
        isPlaying = false;
        return;
    }
    engine::AudioSource& song = *bgmList[curBgmIndex];
    volumeSource = song.Volume();
    song.Play();
    song.SetVolume(volumeSource * UserStorage::Setting::bgmVolume);
}

void PanelBgmPlayer::Update() {
    if (!isPlaying) return;
    const engine::AudioSource* song = bgmList[curBgmIndex].Get();
    // A looping song stays current. With endRate .8, a 100-second clip gives way at 80 seconds.
    if (song && (song->IsLooping() || (song->IsPlaying() && song->Time() < song->clip->Length() * endRate))) return;
    ++curBgmIndex;
    PlayCurrent();
}

}  // namespace pimlo
