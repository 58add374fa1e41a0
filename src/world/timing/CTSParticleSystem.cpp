#include "world/timing/CTSParticleSystem.h"
#include "core/G.h"
#include "engine/motion/ParticleSystem.h"
#include "engine/template/Describe.h"

namespace pimlo {

DESCRIBE(CTSParticleSystem) { FIELDS(endAction, customAction); }

constexpr bool justThisOne = false;  // not the child systems, which have a CTSParticleSystem of their own

void CTSParticleSystem::Init() {
    if (ps) return;
    ps = Owner().Get<engine::ParticleSystem>();
    simulates = G::ctsParticleType == CTSType::Simulation;
}

void CTSParticleSystem::OnEnable() {
    if (ps && ps->PlaysAutomatically()) Play();
}

void CTSParticleSystem::Play() {
    if (!ps) return;
    ps->Renderer().SetEnabled(true);
    started = true;
    pause = false;
    ps->SetTime(0);
    ps->Clear(justThisOne);
    if (simulates)
        ps->Advance(0, justThisOne);
    else
        ps->Play(justThisOne);
}

void CTSParticleSystem::Stop() {
    if (!ps) return;
    started = false;
    ps->Renderer().SetEnabled(false);
    ps->SetTime(0);
    ps->Clear(justThisOne);
}

void CTSParticleSystem::UpdateOriginal() {
    const bool stands = CTSDeltaTimer::deltaTime == 0;
    if (stands == pause) return;
    pause = stands;
    if (pause)
        ps->Pause(justThisOne);
    else
        ps->Play(justThisOne);
}

/// True when the last particle has disappeared, not when it is emitted: particles still in the air need further updates.
bool CTSParticleSystem::HasEnded() const { return !ps->Loops() && !pause && !ps->IsPlaying(); }

void CTSParticleSystem::Update() {
    if (!started || !ps) return;
    if (simulates)
        ps->Advance(CTSDeltaTimer::deltaTime, justThisOne, false);
    else
        UpdateOriginal();
    if (!HasEnded()) return;
    started = false;
    switch (endAction) {
        case TYPE_CTS_END_ACTION::none:
            break;
        case TYPE_CTS_END_ACTION::deactivate:
        case TYPE_CTS_END_ACTION::destroy:
            Owner().SetActive(false);
            break;  // never destroyed, since it may belong to a pool
        case TYPE_CTS_END_ACTION::custom:
            ps->Renderer().SetEnabled(false);
    }
}

}  // namespace pimlo
