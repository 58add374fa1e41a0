#pragma once
#include <cstdint>
#include <vector>
#include "engine/draw/MeshRenderer.h"
#include "engine/draw/solids/Solid.h"

namespace engine {

/// Many small models that fly out of one place: dust, sparks, confetti. The position of each depends only on its age, so large and small
/// time steps give the same picture. With `withAll`, operations also apply to all particle systems below the object.
///
///     Dust
///         + ParticleSystem rate=30 life=.3,.5 speed=.2,.6 sizes=.4,1,0 gravity=-.5
///             shapes
///                 - ball radius=.06 colour=white
class ParticleSystem : public Component {
    struct Description;

public:
    void Play(bool withAll = true);  // starts anew, or continues after a pause
    void Pause(bool withAll = true);
    void Stop(bool withAll = true);   // emits no more particles; existing ones live on
    void Clear(bool withAll = true);  // removes all particles
    void SetTime(float seconds);
    float Time() const { return clock; }
    /// Advances by `seconds`, or to that time from a new beginning. It then stays paused until the next Advance() or Play().
    void Advance(float seconds, bool withAll = true, bool fromStart = true);

    bool IsPlaying() const { return isPlaying; }  // until the last particle has disappeared
    bool IsPaused() const { return isPlaying && isPaused; }
    bool Loops() const { return loops; }
    float Duration() const { return duration; }  // seconds of emission; particles may live longer
    bool PlaysAutomatically() const { return playsAutomatically; }
    /// Changes the rate of emission at once: 0 = none, 1 = as usual.
    void SetEmission(float share) { emission = share; }
    SwarmRenderer& Renderer();

    /// Limits for random values. In a template: "1,2", or a single number for both.
    struct Range {
        float low, high;
    };

protected:
    void Awake() override { MakeRoom(); }
    void OnEnable() override;
    void OnDisable() override;

private:
    template <class P>
    friend class PlayList;
    struct Particle {
        float born, life, size, spin;
        Vec3 at{0}, velocity{0}, axis{0};
        Quat turn = noRotation;
    };
    template <class F>
    static void ForAll(SceneObject& tree, const F& each);
    void MakeRoom();
    void Begin();
    bool IsUnderWay() const { return isPlaying && !isPaused; }
    void Step();
    void Run(float seconds);
    void Emit(float until);
    void Add(float born, float share);
    void Show();
    void KeepAround(SwarmRenderer::Copy& copy) const;
    float Chance(float low, float high);
    float Chance(Range range) { return Chance(range.low, range.high); }

    // emission, in blocks and seconds
    float duration = 1, delay = 0, rate = 10;
    int burst = 0;  // particles emitted at once at the beginning of each loop
    bool loops = false, playsAutomatically = true;
    Range life{1, 1}, speed{1, 1}, size{1, 1}, spin{0, 0};
    Vec3 way{0, 1, 0}, area{0};  // direction, and size of the box in which particles appear
    float spread = 30;           // degrees around `way`
    float gravity = 0, drag = 0;
    bool tumbles = false;  // particles begin with a random rotation
    bool around = false;   // particles that leave the area reappear on its other side, so that it stays full wherever the object goes
    // over the life of a particle, at equal intervals
    std::vector<float> sizes{1};
    std::vector<Colour> colours{Colour()};
    Solid::Shapes shapes;

    std::vector<Particle> particles;
    float clock = 0;  // seconds since the beginning
    float owed = 0;   // fraction of the next particle
    int bursts = 0;   // number so far
    Vec3 place{0};    // of the object after the last step
    float emission = 1;
    std::uint32_t dice = 0;
    bool isPlaying = false, isPaused = false, emits = false, isListed = false;
    bool isNew = false;  // the object may still be placed before the first step
};

}  // namespace engine
