/*
 * Calls StopAs on the sound manager, then gives it a list that starts with bgm and contains
 * bgmLoop only if that is set.
 */
#include "data/sound/GameResultBgmPlayer.h"
#include "data/sound/SoundManager.h"
#include "engine/audio/AudioSource.h"
#include "engine/template/Describe.h"

namespace pimlo {

DESCRIBE(GameResultBgmPlayer) { FIELDS(bgm, bgmLoop); }

void GameResultBgmPlayer::Play() {
    SoundManager& sounds = SoundManager::instance();
    sounds.StopAs();
    std::vector<engine::Ref<engine::AudioSource>> list = {bgm};
    if (bgmLoop) list.push_back(bgmLoop);
    sounds.PlayBgm(std::move(list));
}

}  // namespace pimlo
