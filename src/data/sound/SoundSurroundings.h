#pragma once
#include <memory>
#include <optional>
#include <string>
#include "data/sound/SoundType.h"
#include "engine/base/Object.h"

namespace pimlo {

class CarActor;
class PimloSfxRepository;

/// What the sounds ask of the rooms above them. This base answers as in an empty scene; app/House.cpp asks the rooms.
class SoundSurroundingsImpl {
public:
    struct Stage {
        std::string bgmName;
        AMBIENT_SOUND_TYPE ambientSoundType = AMBIENT_SOUND_TYPE::None;
    };

    virtual ~SoundSurroundingsImpl() = default;

    /// None where the scene has no track.
    virtual std::optional<Stage> CurrentStage() { return {}; }
    /// The player's car may be gone.
    virtual PimloSfxRepository* SfxRepositoryOf(engine::Ref<CarActor>) { return nullptr; }
    virtual bool IsGiant(engine::Ref<CarActor>) { return false; }
};

struct SoundSurroundings {
    inline static std::unique_ptr<SoundSurroundingsImpl> impl = std::make_unique<SoundSurroundingsImpl>();
};

}  // namespace pimlo
