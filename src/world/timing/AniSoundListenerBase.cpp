/*
 * Indexes the listed sound templates by short name on Awake(), so that derived classes can play
 * them by that name.
 */
#include "world/timing/AniSoundListenerBase.h"
#include "data/pools/ObjectPool.h"
#include "data/sound/SoundManager.h"
#include "engine/base/Log.h"
#include "engine/template/Describe.h"
#include "engine/template/Template.h"

namespace pimlo {

DESCRIBE(AniSoundListenerBase) { FIELDS(eventSoundList); }

void AniSoundListenerBase::Awake() {
    AniEventListenerBase::Awake();
    for (const auto& sound : eventSoundList) {
        if (!sound) continue;
        ObjectPool::CreatePool_Sound(sound.Get(), 2);
        const std::string& path = sound->Path();
        // The key is what follows the last slash: "a/b/hit" gives "hit". Without a slash, npos + 1
        // wraps to 0 and the whole path is used. Of two equal names, the first stays.
        sounds.emplace(path.substr(path.rfind('/') + 1), sound.Get());
    }
}

void AniSoundListenerBase::PlayNamedSound(const std::string& name, engine::SceneObject* pivot) const {
    auto found = sounds.find(name);
    if (found == sounds.end()) return engine::Log::Error("There is no sound: {}", name);
    SoundManager::instance().PlaySound(found->second, pivot);
}

}  // namespace pimlo
