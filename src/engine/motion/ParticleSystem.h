#pragma once
#include <cstdint>
#include <vector>
#include "engine/draw/MeshRenderer.h"
#include "engine/draw/solids/Solid.h"

namespace engine {

/// Many small models that fly out of one place: dust, sparks, confetti. Where each one is follows from its age alone, so large
/// steps and small ones lead to the same picture. Operations take the systems below with them, unless told not to.
///
///     Dust
///         + ParticleSystem rate=30 life=.3,.5 speed=.2,.6 sizes=.4,1,0 gravity=-.5
///             shapes
///                 - ball radius=.06 colour=white
class ParticleSystem : public Component {
    struct Description;

public:
    void Play(bool withAll = true);  // anew after an end, on after a pause
    void Pause(bool withAll = true);
    void Stop(bool withAll = true);   // nothing more comes out; what flies goes on to its end
    void Clear(bool withAll = true);  // takes away what flies
    void SetTime(float seconds);
    float Time() const { return clock; }
    /// Moves on by so much, or to there from a new beginning. It then stands still until the next such step, or until Play.
    void Advance(float seconds, bool withAll = true, bool fromStart = true);

    bool IsPlaying() const { return isPlaying; }  // until the last particle has gone
    bool IsPaused() const { return isPlaying && isPaused; }
    bool Loops() const { return loops; }
    float Duration() const { return duration; }  // of what comes out, not of what flies
    bool PlaysAutomatically() const { return playsAutomatically; }
    /// 0..1 of what usually comes out; counts at once.
    void SetEmission(float share) { emission = share; }
    SwarmRenderer& Renderer();

    /// "1,2", or one number for both.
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

    // what comes out, in blocks and seconds
    float duration = 1, delay = 0, rate = 10;
    int burst = 0;  // at each beginning
    bool loops = false, playsAutomatically = true;
    Range life{1, 1}, speed{1, 1}, size{1, 1}, spin{0, 0};
    Vec3 way{0, 1, 0}, area{0};  // the box that it comes from
    float spread = 30;           // degrees around the way
    float gravity = 0, drag = 0;
    bool follows = false;  // what flies moves along with the object
    bool tumbles = false;  // and begins turned anyhow
    bool around = false;   // what leaves the area comes back on its other side, so that it is full wherever the object goes
    // over a particle's life, in even parts
    std::vector<float> sizes{1};
    std::vector<Colour> colours{Colour()};
    Solid::Shapes shapes;

    std::vector<Particle> particles;
    float clock = 0;  // seconds since the beginning
    float owed = 0;   // part of the next particle
    int bursts = 0;   // so far
    Vec3 place{0};    // where the object stood after the last step
    float emission = 1;
    std::uint32_t dice = 0;
    bool isPlaying = false, isPaused = false, emits = false, isListed = false;
    bool isNew = false;  // it may still be put where it belongs
};

}  // namespace engine
