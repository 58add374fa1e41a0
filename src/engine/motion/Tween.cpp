/*
 * Takes one property of an object from the value it has at Begin() to an end value. Apply() turns
 * a time into an eased share and writes the value for it, so Begin() must come first. For a path,
 * Begin() also builds a table of lengths, from which PathPointAfter() finds the position at a
 * share of the whole distance.
 */
#include "engine/motion/Tween.h"
#include <algorithm>
#include <cmath>
#include <glm/gtc/quaternion.hpp>

namespace engine {

constexpr int partsOfPiece = 10;

Tween Tween::Position(SceneObject& object, Vec3 to, float seconds, Ease ease) { return {object, Kind::position, to, seconds, ease}; }
// All three components get the number; Write() uses only the one for its axis.
Tween Tween::X(SceneObject& object, float to, float seconds, Ease ease) { return {object, Kind::x, Vec3(to), seconds, ease}; }
Tween Tween::Y(SceneObject& object, float to, float seconds, Ease ease) { return {object, Kind::y, Vec3(to), seconds, ease}; }
Tween Tween::Z(SceneObject& object, float to, float seconds, Ease ease) { return {object, Kind::z, Vec3(to), seconds, ease}; }
Tween Tween::Scale(SceneObject& object, Vec3 to, float seconds, Ease ease) { return {object, Kind::scale, to, seconds, ease}; }
Tween Tween::Rotation(SceneObject& object, Vec3 to, float seconds, Ease ease) { return {object, Kind::rotation, to, seconds, ease}; }
Tween Tween::FullRotation(SceneObject& object, Vec3 to, float seconds, Ease ease) {
    return {object, Kind::fullRotation, to, seconds, ease};
}

Tween Tween::Path(SceneObject& object, std::vector<Vec3> points, PathKind kind, float seconds, Ease ease) {
    Tween tween(object, Kind::path, zero3, seconds, ease);
    tween.points = std::move(points);
    tween.pathKind = kind;
    return tween;
}

Vec3 Tween::Read() const {
    switch (kind) {
        case Kind::number:
            return Vec3((*target).*number);
        case Kind::scale:
            return Object().LocalScale();
        case Kind::fullRotation:
            return Object().Euler();
        default:
            return Object().Position();
    }
}

void Tween::Write(Vec3 value) const {
    if (kind == Kind::number) {
        (*target).*number = value.x;
    } else if (kind == Kind::scale) {
        Object().SetLocalScale(value);
    } else if (kind == Kind::fullRotation) {
        Object().SetEuler(value);
    } else {
        // Kinds x, y and z are 0, 1 and 2 and serve as the index. The current position is read
        // again, so that tweens on other axes can run at the same time.
        Vec3 position = kind <= Kind::z ? Object().Position() : value;
        if (kind <= Kind::z) position[int(kind)] = value[int(kind)];
        Object().SetPosition(position);
    }
}

void Tween::Begin() {
    if (!target) return;
    from = Read();
    if (kind == Kind::rotation) fromRotation = Object().Rotation();
    if (kind == Kind::path) MeasurePath();
}

void Tween::Apply(float time, int rounds) const {
    if (!target) return;
    const float share = Eased(ease, std::clamp(time, 0.0f, seconds), seconds);
    if (kind == Kind::path) {
        Write(PathPointAfter(share) + float(rounds) * (points.back() - points.front()));
    } else if (kind == Kind::rotation) {
        // slerp takes the shorter arc; a factor above 1 carries on along it.
        Object().SetRotation(glm::slerp(fromRotation, FromEuler(to), share + float(rounds)));
    } else {
        // The end value is written as it is, free of rounding. With rounds, going from 1 to 3 at
        // share 0.5 in round 2 gives 1 + 2 * 2.5 = 6.
        Write(share == 1 && !rounds ? to : from + (to - from) * (share + float(rounds)));
    }
}

/// Makes the object's position the first point, and measures the path, so that the speed stays the same in curves.
void Tween::MeasurePath() {
    // Afterwards there is at least one point, which Apply() and PathPoint() rely on.
    if (points.empty() || glm::distance(points.front(), from) > 1e-4f) points.insert(points.begin(), from);
    distances.assign(1, 0);
    Vec3 last = points.front();
    for (std::size_t i = 1; i <= (points.size() - 1) * partsOfPiece; ++i) {
        const Vec3 next = PathPoint(float(i) / partsOfPiece);
        distances.push_back(distances.back() + glm::distance(last, next));
        last = next;
    }
}

Vec3 Tween::PathPoint(float at) const {
    // The end of the path belongs to the last piece: with 3 points, 2.0 gives piece 1 and t = 1.
    const int last = int(points.size()) - 1, piece = std::clamp(int(at), 0, std::max(last - 1, 0));
    const float t = at - float(piece);
    const Vec3 b = points[piece], c = points[std::min(piece + 1, last)];
    if (pathKind == PathKind::linear) return b + (c - b) * t;
    // At either end of the path, the missing neighbour is mirrored from the two points there.
    const Vec3 a = piece > 0 ? points[piece - 1] : 2.0f * b - c, d = piece + 2 <= last ? points[piece + 2] : 2.0f * c - b;
    return b + 0.5f * t * (c - a + t * (2.0f * a - 5.0f * b + 4.0f * c - d + t * (3.0f * (b - c) + d - a)));
}

Vec3 Tween::PathPointAfter(float share) const {
    // The table then holds a single 0, too little for the search below.
    if (points.size() == 1) return points.front();
    const float distance = share * distances.back();
    // Points at 0, 10 and 40 on a straight line give the lengths 0, 1, 2 to 10, then 13, 16 to 40.
    // Share 0.5 is distance 20, a third of the way from entry 13 (19) to entry 14 (22), so the
    // result is PathPoint(1.333), which lies at 20.
    const auto next = std::upper_bound(distances.begin() + 1, distances.end() - 1, distance);
    const float part = *next - *(next - 1);
    return PathPoint((float(next - distances.begin() - 1) + (part > 0 ? (distance - *(next - 1)) / part : 0)) / partsOfPiece);
}

}  // namespace engine
