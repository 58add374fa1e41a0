#pragma once
#include <memory>

namespace engine {
class Object;
}

namespace pimlo {

class SoundManager;

/// Lets the sound manager answer the events of the current scene, for as long as the result lives.
std::unique_ptr<engine::Object> ReactToEvents(SoundManager& sounds);

}  // namespace pimlo
