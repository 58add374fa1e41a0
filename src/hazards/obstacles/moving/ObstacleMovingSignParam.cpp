/*
 * Drives the obstacle along four headings and carries out the orders that signs leave with it.
 * OnSignTriggerEnter() only stores a pause, turn or jump with the point where it begins; Move()
 * starts it when the frame's travel reaches that point. A pause holds back everything else, a
 * flight replaces driving, and a turn splits the frame's travel at the corner. While a turn is
 * ahead, movement keeps the old direction, but new signs are already compared with the new
 * heading.
 */
#include "hazards/obstacles/moving/ObstacleMovingSignParam.h"
#include <algorithm>
#include "core/constants/Constants.h"
#include "core/extensions/MathUtil.h"
#include "core/extensions/TransformExtensions.h"
#include "core/extensions/VectorExtensions.h"
#include "engine/scene/SceneObject.h"
#include "engine/text/Random.h"
#include "hazards/obstacles/Obstacle.h"
#include "hazards/signs/NpcSigns.h"
#include "world/easing/EasingUtil.h"

namespace pimlo {

using engine::Quat;
using engine::Vec3;

static Vec3 DirectionOf(int heading) { return Constants::DIRECTIONS[std::size_t(heading)]; }

void ObstacleMovingSignParam::Start() {
    pause = turn = jump = {};
    currDirIdx = obs.DirIdx();
}

void ObstacleMovingSignParam::Move(float seconds) {
    if (jump.state != Order::underWay && IsUnderWay(pause, seconds)) return;  // a pause cannot begin during a jump
    // Remembered before IsUnderWay() changes the state: an order that was there and is now gone
    // means that the flight has just ended.
    const bool jumps = jump.state != Order::none;
    if (IsUnderWay(jump, seconds)) return Fly(seconds);
    if (jumps && jump.state == Order::none) Land();
    if (turn.state != Order::underWay) Accelerate(seconds);
    const float left = Turn(seconds);
    obs.Owner().Move(Direction() * speed * left);
}

Vec3 ObstacleMovingSignParam::Direction() const { return turn.state == Order::ahead ? turnDirOld : DirectionOf(currDirIdx); }

bool ObstacleMovingSignParam::Reaches(const Order& order, float seconds) const {
    // Measures along the direction of movement only, so an offset to the side does not matter and
    // a point already passed counts as reached. At speed 5, a frame of 0.02 seconds reaches points
    // up to 0.1 ahead.
    return order.state == Order::ahead && glm::dot(order.at - obs.Position(), Direction()) <= speed * seconds;
}

/// Advances an order and returns whether it is being carried out. It cannot begin while a turn is still ahead.
bool ObstacleMovingSignParam::IsUnderWay(Order& order, float seconds) const {
    if (order.state == Order::underWay) {
        order.elapsed += seconds;
    } else if (turn.state != Order::ahead && Reaches(order, seconds)) {
        order.state = Order::underWay;
    }
    if (order.elapsed >= order.duration) order.state = Order::none;
    return order.state == Order::underWay;
}

// ---- sign events

void ObstacleMovingSignParam::OnSignTriggerEnter(TYPE_OBSTACLE_SIGN signType, NpcSignBase& sign) {
    using enum TYPE_OBSTACLE_SIGN;
    const Vec3 at = sign.Owner().Position();
    const int heading = ToDirIndex(sign.Owner().Rotation());
    const auto turnBy = [&](int amount) {
        // The sign shows the heading after the turn. An obstacle with heading 1 obeys a right turn
        // only if the sign has heading 2; those from other roads pass. Touching the same sign
        // again has no effect, as the heading has changed by then.
        if (MathUtil::AddDirectionIndex(currDirIdx, amount) == heading) ProcSignMoving_Turn(at, amount);
    };
    const auto jumpOver = [&](float blocks) {
        // Lands one block behind the obstacles jumped over: jump2 ends 2 + 1 = 3 blocks past the
        // sign.
        if (currDirIdx == heading) ProcSignMoving_Jump(at, at + DirectionOf(heading) * (blocks + 1), sign.Owner().Rotation());
    };
    switch (signType) {
        case turnLeft:
            return turnBy(-1);
        case turnRight:
            return turnBy(1);
        case turnBack:
            return turnBy(2);
        case turnCross:
            // The casts here rely on each sign class passing its own type to the base constructor.
            return ProcSignMoving_Cross(static_cast<NpcSignTurnCross&>(sign));
        case jump1:
            return jumpOver(1);
        case jump2:
            return jumpOver(2);
        case jump3:
            return jumpOver(3);
        case jumpTo:
            return ProcSignMoving_JumpTo(at, static_cast<NpcSignJumpTrans&>(sign).jumpTo);
        case jumpToRand: {
            const auto& marks = static_cast<NpcSignJumpTransRand&>(sign).jumpTo;
            if (!marks.empty()) ProcSignMoving_JumpTo(at, marks[std::size_t(engine::Random::Range(0, int(marks.size())))]);
            return;
        }
        case TYPE_OBSTACLE_SIGN::pause:
            if (currDirIdx == heading) ProcSignMoving_Pause(static_cast<NpcSignPause&>(sign));
    }
}

// ---- turns

void ObstacleMovingSignParam::ProcSignMoving_Cross(const NpcSignTurnCross& sign) {
    int headings[4], count = 0;
    if (sign.xPlus) headings[count++] = 3;
    if (sign.xMinus) headings[count++] = 1;
    if (sign.zPlus) headings[count++] = 2;
    if (sign.zMinus) headings[count++] = 0;
    if (count == 0) return;
    // The difference between the new and the current heading gives the quarter turns. From heading
    // 3 to 0 it is 1, to the right; from 3 to 2 it is 3, which becomes -1, to the left. With 0 the
    // obstacle drives straight on.
    const int amount = MathUtil::AddDirectionIndex(headings[engine::Random::Range(0, count)], -currDirIdx);
    if (amount != 0) ProcSignMoving_Turn(sign.Owner().Position(), amount == 3 ? -1 : amount);
}

/// Puts the turn before or behind the sign, so that the obstacle keeps its distance from the middle of the lane.
void ObstacleMovingSignParam::ProcSignMoving_Turn(Vec3 sign, int amount) {
    const Vec3 here = obs.Position();
    const float side = amount == 2 ? 0 : float(amount);
    const bool useX = currDirIdx % 2 == 0;
    // Must be read before `turn` and currDirIdx change, since Direction() depends on both.
    turnDirOld = Direction();
    turn = {Order::ahead, sign};
    if (useX) {
        // Example for heading 0 (towards -z) and a right turn: with the sign at 0, 0 and the
        // obstacle at x = -0.3, the corner is at x = -0.3, z = 0.3. That is before the sign, and
        // the obstacle is 0.3 to the right of the middle on both roads.
        turn.at += Vec3(here.x - sign.x, 0, side * (sign.x - here.x));
    } else {
        turn.at += Vec3(side * (here.z - sign.z), 0, here.z - sign.z);
    }
    currDirIdx = MathUtil::AddDirectionIndex(currDirIdx, amount);
    turnRotation.Start(obs.Owner().Euler(), {0, 90.f * float(currDirIdx), 0}, amount == 2 ? 0.36f : 0.2f);
}

/// Returns the seconds left for moving on the new road. Without them, the obstacle's speed would depend on the frame rate.
float ObstacleMovingSignParam::Turn(float seconds) {
    float left = seconds;
    if (Reaches(turn, seconds)) {
        const float way = glm::dot(turn.at - obs.Position(), Direction());
        // At speed 10, a corner 0.05 ahead takes 0.005 of 0.02 seconds and leaves 0.015. At speed
        // 0 there is nothing to divide by, and the whole frame is left.
        if (speed > 0) left = std::clamp(seconds - way / speed, 0.f, seconds);
        // Goes exactly to the corner. This has to come before the change of state, which switches
        // Direction() to the new road.
        obs.Owner().Move(Direction() * way);
        turn.state = Order::underWay;
    }
    if (turn.state != Order::underWay) return left;
    turnRotation.Advance(seconds);
    obs.Owner().SetRotation(turnRotation.now);
    if (!turnRotation.active) turn.state = Order::none;
    return left;
}

// ---- jumps

void ObstacleMovingSignParam::ProcSignMoving_JumpTo(Vec3 sign, const engine::Ref<NpcSignJumpTransEnd>& mark) {
    if (mark) ProcSignMoving_Jump(sign, mark->Owner().Position(), mark->Owner().Rotation());
}

void ObstacleMovingSignParam::ProcSignMoving_Jump(Vec3 sign, Vec3 toPos, Quat toRot) {
    // The lower limit keeps a standing obstacle from hanging in the air: 4 blocks take 0.225
    // seconds at speed 8 and at most 1.125.
    const float duration = glm::distance(toPos, obs.Position()) / std::clamp(speed, 1.6f, 100.f) * 0.45f;
    jump = {Order::ahead, sign, duration};
    jumpPosTo = toPos;
    jumpRotTo = toRot;
    jumpRotation.Start(obs.Owner().Euler(), engine::ToEuler(toRot), duration);
}

/// Returns the pitch in degrees at a share (0..1) of the flight: nose up, nose down, and level again.
static float PitchAt(float share) {
    // The three parts join without a jolt: 0 to 17 degrees, 17 to 17 - 57 = -40, and -40 back to
    // 0.
    if (share < 0.3f) return EasingUtil::SineOut(share, 0, 17, 0.3f);
    if (share < 0.7f) return 17 - EasingUtil::SineIn(share - 0.3f, 0, 57, 0.4f);
    return EasingUtil::SineIn(share - 0.7f, -40, 40, 0.3f);
}

void ObstacleMovingSignParam::Fly(float seconds) {
    // Cannot divide by zero: an order is under way only while its elapsed time is below its
    // duration.
    const float share = jump.elapsed / jump.duration;
    const Vec3 top = (jump.at + jumpPosTo) * 0.5f + Vec3(0, 1.1f, 0);
    jumpRotation.Advance(seconds);
    const Vec3 angles = WithAxis(engine::ToEuler(jumpRotation.now), 0, PitchAt(share));
    obs.Owner().Place(EasingUtil::Bezier2(jump.at, jumpPosTo, top, EasingUtil::QuadInOut(0.15f + 0.85f * share, 0, 1, 1)),
                      engine::FromEuler(angles));
}

/// Drops the turns that signs on the old road have ordered.
void ObstacleMovingSignParam::Land() {
    turn = {};
    currDirIdx = ToDirIndex(jumpRotTo);
    // The last frame of the flight stops short of the end, so the exact landing point is set here.
    obs.Owner().Place(jumpPosTo, engine::FromEuler(WithAxis(engine::ToEuler(jumpRotTo), 0, 0)));
}

// ---- pauses

void ObstacleMovingSignParam::ProcSignMoving_Pause(const NpcSignPause& sign) {
    // With randomP at 0.3, a draw of 0.25 drives on and one of 0.6 stops.
    if (!sign.useRandom || engine::Random::Value() <= sign.randomP) return;
    const float radius = sign.useRandomPosition ? engine::Random::Range(0.f, sign.radius) : sign.radius;
    pause = {Order::ahead, sign.Owner().Position() + DirectionOf(currDirIdx) * radius * 0.5f, sign.waitTime};
}

}  // namespace pimlo
