// Behaviours that only show something, on the car or at the obstacle.
#include "core/extensions/TransformExtensions.h"
#include "engine/audio/AudioSource.h"
#include "engine/audio/SoundClip.h"
#include "engine/template/Describe.h"
#include "hazards/obstacles/Obstacle.h"
#include "modes/car/CarActor.h"
#include "modes/car/looks/AnimationManager.h"

namespace pimlo {

/// Plays a clip of the car once.
class ObAnimationOnce : public ObstacleBehaviour {
public:
    struct Description;
    void DoEnter(Obstacle&, CarActor& car, ParamControl&) override { car.mgrAnimation->PlayAnimation(duration, modelAnim, wrapMode); }

    std::string modelAnim;
    engine::Wrap wrapMode = engine::Wrap::once;
    float duration = 0;  // seconds without control of the car
};
DESCRIBE_RECORD(ObAnimationOnce) { FIELDS(modelAnim, wrapMode, duration); }

/// Plays a clip of the car as long as it stays inside.
class ObAnimationStay : public ObstacleBehaviour {
public:
    struct Description;
    ObAnimationStay() { triggerType = TYPE_TRIGGER::stay; }
    void DoEnter(Obstacle&, CarActor& car, ParamControl&) override { car.mgrAnimation->PlayAnimation(0, modelAnim, wrapMode); }
    void DoExit(Obstacle&, CarActor& car, ParamControl&) override { car.mgrAnimation->StopAnimation(modelAnim); }

    std::string modelAnim;
    engine::Wrap wrapMode = engine::Wrap::loop;
};
DESCRIBE_RECORD(ObAnimationStay) { FIELDS(modelAnim, wrapMode); }

/// Shows a child of the obstacle at each contact, and restarts its effects.
class ObParticleOnce : public ObstacleBehaviour {
public:
    struct Description;
    void Init() override {
        if (!particle) return;
        for (engine::AudioSource* source : particle->GetAllBelow<engine::AudioSource>(true)) {
            if (source->clip) source->clip->Preload();
        }
        ShowAnew(*particle);  // asks for the memory that it needs now instead of during the run
        particle->SetActive(false);
    }
    void Reset() override {
        if (particle) particle->SetActive(false);
    }
    void DoEnter(Obstacle&, CarActor&, ParamControl&) override {
        if (particle) ShowAnew(*particle);
    }

    engine::Ref<engine::SceneObject> particle;
};
DESCRIBE_RECORD(ObParticleOnce) { FIELDS(particle); }

class ObParticleStay : public Repeated<ObParticleOnce> {
public:
    struct Description;
};
DESCRIBE_RECORD(ObParticleStay) { FIELDS(duration); }

}  // namespace pimlo
