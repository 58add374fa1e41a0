#pragma once
#include <map>
#include <string>
#include "world/timing/AniEventListenerBase.h"

namespace engine {
class Template;
}

namespace pimlo {

/// Event listener that can also play sounds by name. Prepares a pool for each of them.
class AniSoundListenerBase : public AniEventListenerBase {
    struct Description;

protected:
    void Awake() override;
    void PlayNamedSound(const std::string& name, engine::SceneObject* pivot = nullptr) const;

private:
    std::vector<engine::Ref<engine::Template>> eventSoundList;
    std::map<std::string, engine::Template*, std::less<>> sounds;  // by name
};

}  // namespace pimlo
