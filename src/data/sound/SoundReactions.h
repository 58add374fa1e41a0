#pragma once
#include <memory>

namespace engine {
class Object;
}

namespace pimlo {

class SoundManager;

/// Lets the sound manager react to the events of the current scene, for the lifetime of the returned object.
std::unique_ptr<engine::Object> ReactToEvents(SoundManager& sounds);

}  // namespace pimlo
