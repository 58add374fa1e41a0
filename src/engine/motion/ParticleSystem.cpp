/*
 * Emits particles over time and works out from their age where each one is drawn. Begin() resets
 * the clock and Run() moves it on: it adds the particles born in between, removes the expired ones
 * and decides whether the system is still playing. A particle keeps the values of its birth in
 * world space and is not moved afterwards; Show() derives its place, size, turn and colour anew
 * and writes them to the copies of the SwarmRenderer. Play() puts the system on the shared list
 * that drives Step(), while Advance() runs it by hand and leaves it paused.
 */
#include "engine/motion/ParticleSystem.h"
#include <algorithm>
#include <cmath>
#include "engine/draw/Material.h"
#include "engine/draw/Renderer.h"
#include "engine/draw/solids/SolidMeshes.h"
#include "engine/motion/PlayList.h"
#include "engine/scene/World.h"
#include "engine/template/Describe.h"

namespace engine {

// The comma decides the form: "2" gives the limits 2 and 2, "1,2" gives 1 and 2. If reading fails,
// `to` keeps its former value.
static bool ReadField(ParticleSystem::Range& to, const Node& node, Loading& in) {
    Vec2 both{0};
    const bool isOne = node.value.find(',') == node.value.npos;
    if (isOne ? !Read(both.x, node, in) : !Read(both, node, in)) return false;
    to = {both.x, isOne ? both.x : both.y};
    return true;
}

DESCRIBE(ParticleSystem) {
    FIELDS(duration, delay, rate, burst);
    Field("loop", &ParticleSystem::loops);
    Field("auto", &ParticleSystem::playsAutomatically);
    FIELDS(life, speed, size, spin, way, area, spread, gravity, drag, tumbles, around, sizes, colours, shapes);
}

static PlayList<Ref<ParticleSystem>> playing;
static FrameStep particleStep{Phase::Motion, [] { playing.Step(); }, 2};

// ---- operations

template <class F>
void ParticleSystem::ForAll(SceneObject& tree, const F& each) {
    // Handles the object itself before its children, at any depth. Callers pass an operation with
    // `withAll` off, or each system would walk its own subtree again.
    for (Component& component : tree.Components()) {
        if (auto* system = ComponentAs<ParticleSystem>(component)) each(*system);
    }
    for (SceneObject& child : tree.Children()) ForAll(child, each);
}

void ParticleSystem::Play(bool withAll) {
    if (withAll) return ForAll(Owner(), [](ParticleSystem& system) { system.Play(false); });
    if (!IsActive()) return;
    if (!isPlaying) Begin();
    isPaused = false;
    playing.Add(this);
}

void ParticleSystem::Pause(bool withAll) {
    if (withAll) return ForAll(Owner(), [](ParticleSystem& system) { system.Pause(false); });
    isPaused = true;
    // Step() empties the copies in frames that are not drawn, so they are filled again here to
    // show the particles during the pause.
    if (isPlaying) Show();
}

void ParticleSystem::Stop(bool withAll) {
    if (withAll) return ForAll(Owner(), [](ParticleSystem& system) { system.Stop(false); });
    // Only ends emission. Run() clears isPlaying once the last particle has expired.
    emits = false;
}

void ParticleSystem::Clear(bool withAll) {
    if (withAll) return ForAll(Owner(), [](ParticleSystem& system) { system.Clear(false); });
    particles.clear();
    // Brings the renderer's copies up to date as well. The clock and the emission go on.
    Show();
}

void ParticleSystem::Advance(float seconds, bool withAll, bool fromStart) {
    if (withAll) return ForAll(Owner(), [=](ParticleSystem& system) { system.Advance(seconds, false, fromStart); });
    if (!IsActive()) return;
    if (fromStart || !isPlaying) Begin();
    isPaused = true;
    // The whole span is a single step, since Emit() spreads the births over it. From a new
    // beginning the delay is part of it: with a delay of .5, two seconds end at clock 1.5.
    Run(seconds);
    Show();
}

void ParticleSystem::OnEnable() {
    if (playsAutomatically) Play(false);
}

void ParticleSystem::OnDisable() {
    // With isPlaying off, the next Play() starts from the beginning and does not continue.
    isPlaying = isPaused = false;
    Clear(false);
}

/// The material of all particles that fade.
static Material& FadingMaterial() {
    static Material material;
    material.name = "Particles";
    material.shader = Shader::Find("Toy Alpha");
    return material;
}

SwarmRenderer& ParticleSystem::Renderer() {
    SwarmRenderer& renderer = Owner().GetOrAdd<SwarmRenderer>();
    // Sets the renderer up only once. A mesh that is already there is kept along with its
    // settings, and without shapes there is nothing to build one from.
    if (renderer.GetMesh() || !shapes.list) return renderer;
    renderer.SetMesh(SolidMeshes::Get({shapes.list, 0.1f, 0, 0.9f, false, -1}));
    renderer.castsShadow = renderer.shadesGround = false;
    // One translucent colour is enough to need the fading material, because all copies share one
    // material.
    if (std::any_of(colours.begin(), colours.end(), [](Colour colour) { return colour.a < 1; }))
        renderer.SetSharedMaterial(FadingMaterial());
    return renderer;
}

// ---- time

/// Reserves memory for the greatest number of particles, so that nothing is allocated later.
void ParticleSystem::MakeRoom() {
    // Counts the bursts that can be alive together, plus the steady stream. With burst 10, life up
    // to 2.5, duration 1 and rate 20, this is 10 * 4 + 50 + 2 = 92.
    const auto most = std::size_t(float(burst) * std::ceil(life.high / std::max(duration, 0.1f) + 1) + rate * life.high + 2);
    particles.reserve(most);
    Renderer().copies.reserve(most);
}

void ParticleSystem::Begin() {
    MakeRoom();
    particles.clear();
    // Different ids give systems that begin in the same frame different random numbers.
    dice = id * 2654435761u + world.frame;
    isNew = isPlaying = true;
    // The clock starts below zero and emission waits until it reaches 0.
    SetTime(-delay);
}

void ParticleSystem::SetTime(float seconds) {
    clock = seconds;
    // A whole particle is due, so the first one appears at once and not after 1 / rate seconds.
    owed = 1;
    // Bursts before this time count as done. With duration 1, 2.5 gives 3, for those at 0, 1 and
    // 2; exactly 2 gives 2, so the one at 2 is still to come.
    bursts = seconds <= 0 ? 0 : int(std::ceil(seconds / std::max(duration, 1e-3f)));
    emits = loops || seconds < duration;
}

void ParticleSystem::Step() {
    Run(world.deltaTime);
    engine::Renderer::isDrawing ? Show() : Renderer().copies.clear();  // scripted runs do not draw most of their frames
}

// Emit() must run first, because it needs the clock and the place of the previous step to spread
// births between then and now. `emits` is updated after it, so that the last stretch before
// `duration` still gets its particles.
void ParticleSystem::Run(float seconds) {
    if (std::exchange(isNew, false)) place = Owner().Position();
    Emit(clock + seconds);
    clock += seconds;
    place = Owner().Position();
    std::erase_if(particles, [this](const Particle& particle) { return clock - particle.born >= particle.life; });
    emits &= loops || clock < duration;
    isPlaying = emits || !particles.empty();
}

/// Each particle has its own time of birth between two steps, so that a fast car leaves an even trail.
void ParticleSystem::Emit(float until) {
    if (!emits) return;
    // Births are limited to the time after the delay and, without loops, to the duration.
    const float end = loops ? until : std::min(until, duration), begin = std::max(clock, 0.0f);
    // If no time passes, the share is 1, which means the object's present position.
    const auto add = [&](float born) { Add(born, until > clock ? (born - clock) / (until - clock) : 1); };
    // A long step can contain several bursts, and each is born at the start of its own loop.
    // Without loops, only the one at 0 takes place.
    for (; burst > 0 && float(bursts) * duration <= end && (loops || bursts == 0); ++bursts) {
        for (int i = 0; i < burst; ++i) add(float(bursts) * duration);
    }
    const float perSecond = rate * emission;
    if (end < begin || perSecond <= 0) return;
    const float first = owed;
    owed += perSecond * (end - begin);
    // Particle i is born when the amount owed reaches i. At rate 10, a first step of .25 s raises
    // it from 1 to 3.5: births at 0, .1 and .2, and .5 is left. The next step then begins with a
    // birth at .3, so the spacing stays even across steps.
    for (int i = 1; owed >= 1; ++i, owed -= 1) add(begin + std::max(float(i) - first, 0.0f) / perSecond);
}

// ---- particles

float ParticleSystem::Chance(float low, float high) {
    // A linear congruential generator that wraps at 32 bits. Its lowest bits repeat soonest, so
    // they are dropped; the other 24 fit a float exactly and give a share from 0 to just below 1.
    dice = dice * 1664525u + 1013904223u;
    return low + (high - low) * float(dice >> 8) / float(1 << 24);
}

/// `share` is the part of its way since the last step that the object had covered when the particle was born.
void ParticleSystem::Add(float born, float share) {
    Particle particle{born, Chance(life), Chance(size), Chance(spin)};
    // A random direction in a cone around up. The square root spreads directions evenly over the
    // cone, where a plain share would crowd them in the middle: with spread 30, a draw of .25
    // tilts by 15 degrees.
    const Vec3 tilt = AroundAxis(Chance(0, 360), up3) * AroundAxis(spread * std::sqrt(Chance(0, 1)), right3) * up3;
    particle.at = area * Vec3(Chance(-0.5f, 0.5f), Chance(-0.5f, 0.5f), Chance(-0.5f, 0.5f));
    particle.velocity = FromTo(up3, way) * tilt * Chance(speed);
    // The small upward part leaves something to normalise if all three draws are 0.
    particle.axis = Normalised(Vec3(Chance(-1, 1), Chance(-1, 1), Chance(-1, 1)) + Vec3(0, 0.01f, 0));
    if (tumbles) particle.turn = AroundAxis(Chance(0, 360), particle.axis);
    const SceneObject& object = Owner();
    const float scale = object.WorldScale().x;
    // From here on the particle is in world space, so it does not follow the object later. Only
    // the x scale is used, which suits objects scaled equally on all axes.
    particle.at = Lerp(place, object.Position(), share) + object.Rotation() * particle.at * scale;
    particle.velocity = object.Rotation() * particle.velocity * scale;
    particle.size *= scale;
    particles.push_back(particle);
}

// Blends between the two values nearest to `share`, which must be from 0 to 1; the list needs at
// least one value. For .4,1,0 a share of .25 lies halfway between the first two and gives .7. At
// 1, both indices are the last one.
template <class T>
static T Along(const std::vector<T>& values, float share) {
    const float at = share * float(values.size() - 1);
    const std::size_t first = std::min(std::size_t(at), values.size() - 1), next = std::min(first + 1, values.size() - 1);
    return Lerp(values[first], values[next], at - float(first));
}

void ParticleSystem::Show() {
    std::vector<SwarmRenderer::Copy>& copies = Renderer().copies;
    copies.clear();
    const float scale = Owner().WorldScale().x;
    for (const Particle& particle : particles) {
        const float age = clock - particle.born, share = std::clamp(age / particle.life, 0.0f, 1.0f);
        // The distance covered per unit of starting speed when drag slows it exponentially, and
        // below it the fall under the same drag. At drag 2 and age 1 they are about .43 and .28,
        // compared with 1 and .5 without drag. The separate case for 0 avoids dividing by it.
        const float glide = drag > 0 ? (1 - std::exp(-drag * age)) / drag : age;
        const float fall = drag > 0 ? (age - glide) / drag : age * age / 2;
        SwarmRenderer::Copy copy{particle.at + particle.velocity * glide, particle.size * Along(sizes, share),
                                 particle.turn * AroundAxis(particle.spin * age, particle.axis), Along(colours, share)};
        // Gravity pulls along the world's y axis however the object is turned; a negative value
        // makes particles rise.
        copy.at.y -= gravity * fall * scale;
        if (around) KeepAround(copy);
        copies.push_back(copy);
    }
}

/// Particles shrink towards the edge of the area, so that nobody sees them change sides.
void ParticleSystem::KeepAround(SwarmRenderer::Copy& copy) const {
    const Vec3 middle = Owner().Position();
    float room = 1;
    for (int axis = 0; axis < 3; ++axis) {
        // The remainder lies within half the area on either side: in an area of 4, an offset of 3
        // becomes -1. This needs an area above 0 on all three axes.
        const float away = std::remainder(copy.at[axis] - middle[axis], area[axis]);
        copy.at[axis] = middle[axis] + away;
        // The distance to the nearest side, at most 1, so particles shrink only within the last
        // block: half a block from the edge they have half their size.
        room = std::min(room, area[axis] / 2 - std::abs(away));
    }
    copy.size *= room;
}

}  // namespace engine
