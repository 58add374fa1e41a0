/*
 * Finds a clip's sound file from a path without an ending, registers that lookup with the asset
 * loader, and forwards decoding and release to Speakers.
 */
#include "engine/audio/SoundClip.h"
#include <sndfile.h>
#include "engine/audio/Speakers.h"
#include "engine/files/Files.h"

namespace engine {

static std::unique_ptr<Asset> LoadClip(const std::string& path) {
    // Where both files exist, .ogg wins; one that cannot be opened falls through to .flac.
    for (const char* ending : {".ogg", ".flac"}) {
        SF_INFO info{};
        std::string file = Files::ShippedPath(path + ending);
        SNDFILE* opened = file.empty() ? nullptr : sf_open(file.c_str(), SFM_READ, &info);
        if (!opened) continue;
        sf_close(opened);
        return std::make_unique<SoundClip>(file, double(info.frames) / info.samplerate);
    }
    return nullptr;
}
static AssetLoader<SoundClip> loader{&LoadClip};

void SoundClip::Preload() {
    Use();
    if (!IsLong()) Speakers::Load(*this);
}

void SoundClip::Unload() { Speakers::Unload(*this); }

}  // namespace engine
