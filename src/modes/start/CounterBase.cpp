#include "modes/start/CounterBase.h"
#include "core/G.h"
#include "core/events/EventDispatcher.h"
#include "engine/motion/Animation.h"
#include "engine/scene/SceneObject.h"
#include "engine/template/Describe.h"

namespace pimlo {

DESCRIBE(CounterBase) {}
DESCRIBE(StartCounter) {}
DESCRIBE(ResumeCounter) {}

void CounterBase::Awake() {
    animCounter = Owner().Get<engine::Animation>();
    for (const auto& state : animCounter->States()) state->speed = 1.7f;
}

void CounterBase::Play() {
    Owner().SetActive(true);
    animCounter->Stop();
    animCounter->Play(NextClip());
    isCounting = true;
}

std::string_view CounterBase::NextClip() const { return animCounter->States().front()->Name(); }

void ResumeCounter::Awake() {
    CounterBase::Awake();
    if (!G::ED) return;
    G::ED->AddEventListener(PimloEventType::BATTERY_REVIVE_SHOW, this, &ResumeCounter::OnRevive);
    G::ED->AddEventListener(PimloEventType::GAME_PAUSE, this, &ResumeCounter::OnPause);
}

void CounterBase::Update() {
    if (!isCounting || animCounter->IsPlaying()) return;
    isCounting = false;
    onClose();
}

}  // namespace pimlo
