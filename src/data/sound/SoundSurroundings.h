#pragma once
#include <memory>
#include <optional>
#include <string>
#include "data/sound/SoundType.h"
#include "engine/base/Object.h"

namespace pimlo {

class CarActor;
class PimloSfxRepository;

/// Information that the sounds need from higher folders. This base class answers as in an empty scene; app/House.cpp has the real answers.
class SoundSurroundingsImpl {
public:
    struct Stage {
        std::string bgmName;
        AMBIENT_SOUND_TYPE ambientSoundType = AMBIENT_SOUND_TYPE::None;
    };

    virtual ~SoundSurroundingsImpl() = default;

    /// Returns nothing if the scene has no StageSetting.
    virtual std::optional<Stage> CurrentStage() { return {}; }
    /// The car may have been destroyed.
    virtual PimloSfxRepository* SfxRepositoryOf(engine::Ref<CarActor>) { return nullptr; }
    virtual bool IsGiant(engine::Ref<CarActor>) { return false; }
};

struct SoundSurroundings {
    inline static std::unique_ptr<SoundSurroundingsImpl> impl = std::make_unique<SoundSurroundingsImpl>();
};

}  // namespace pimlo
