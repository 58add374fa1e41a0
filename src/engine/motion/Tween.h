#pragma once
#include <vector>
#include "engine/math/Math.h"
#include "engine/motion/Easing.h"
#include "engine/scene/SceneObject.h"

namespace engine {

enum class PathKind { linear, catmullRom };

/// Changes one property of an object to an end value. Positions and rotations are in world space. The start value is the one that the
/// property has when the tween's time comes. A tween does nothing by itself: a Sequence plays it.
class Tween {
public:
    static Tween Position(SceneObject& object, Vec3 to, float seconds, Ease ease = Ease::linear);
    static Tween X(SceneObject& object, float to, float seconds, Ease ease = Ease::linear);
    static Tween Y(SceneObject& object, float to, float seconds, Ease ease = Ease::linear);
    static Tween Z(SceneObject& object, float to, float seconds, Ease ease = Ease::linear);
    static Tween Scale(SceneObject& object, Vec3 to, float seconds, Ease ease = Ease::linear);  // the local one
    static Tween Rotation(SceneObject& object, Vec3 toEuler, float seconds, Ease ease = Ease::linear);
    /// Not the shortest way: 1800 degrees are five turns.
    static Tween FullRotation(SceneObject& object, Vec3 toEuler, float seconds, Ease ease = Ease::linear);
    /// From the object's position through all points, at an even speed.
    static Tween Path(SceneObject& object, std::vector<Vec3> points, PathKind kind, float seconds, Ease ease = Ease::linear);
    /// Any float member of an object: Tween::Number(camera, &Camera::fieldOfView, 45, 3).
    template <class T>
    static Tween Number(T& object, float T::*number, float to, float seconds, Ease ease = Ease::linear) {
        Tween tween(object, Kind::number, Vec3(to), seconds, ease);
        tween.number = static_cast<float engine::Object::*>(number);
        return tween;
    }

private:
    friend class Sequence;
    enum class Kind { x, y, z, position, scale, rotation, fullRotation, path, number };
    Tween(engine::Object& target, Kind kind, Vec3 to, float seconds, Ease ease)
        : target(&target), kind(kind), ease(ease), seconds(seconds), to(to) {}

    void Begin();  // stores the start value
    /// `rounds` is the number of completed loops, for LoopKind::incremental.
    void Apply(float time, int rounds) const;
    Vec3 Read() const;
    void Write(Vec3 value) const;
    SceneObject& Object() const { return static_cast<SceneObject&>(*target); }
    void MeasurePath();
    Vec3 PathPoint(float piece) const;  // 1.5 = half-way between the second and the third point
    Vec3 PathPointAfter(float share) const;

    Ref<engine::Object> target;
    Kind kind;
    Ease ease;
    float seconds;
    Vec3 from{0}, to;
    Quat fromRotation = noRotation;
    float engine::Object::*number = nullptr;

    PathKind pathKind = PathKind::linear;
    std::vector<Vec3> points;
    std::vector<float> distances;  // length of the path after each tenth of a piece
};

}  // namespace engine
