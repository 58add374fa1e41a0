/*
 * Runs a coin game in which the car drives itself. A coin's trigger hides the coin and calls
 * OnCoin(), which counts it, and the last one shows the panel. PlayAgain() brings the coins back
 * and resets the count, while the car simply drives on.
 */
#include "app/playground/Playground.h"
#include "engine/audio/AudioSource.h"
#include "engine/motion/Animation.h"
#include "engine/physics/CharacterController.h"
#include "engine/scene/World.h"
#include "engine/template/Describe.h"
#include "engine/text/Format.h"
#include "engine/ui/Label.h"
#include "engine/ui/touch/TouchRouter.h"

namespace pimlo {

using engine::SceneObject;
using engine::Vec3;
using engine::world;

DESCRIBE(Playground) {
    FIELDS(coins, panel, gleam, count, notes);
    OPERATIONS(PlayAgain);
}

void Playground::Start() { ShowCount(); }

// The note is picked by the count before this coin, so notes needs at least as many entries as
// coins has children. Hidden coins must still count as children, or the panel would open early.
void Playground::OnCoin(Vec3 place) {
    gleam->SetActive(false);
    gleam->SetPosition(place);
    gleam->SetActive(true);
    notes[taken]->Play();
    taken++;
    ShowCount();
    if (taken == int(coins->ChildCount())) panel->SetActive(true);
}

void Playground::PlayAgain() {
    panel->SetActive(false);
    for (SceneObject& coin : coins->Children()) coin.SetActive(true);
    taken = 0;
    ShowCount();
}

void Playground::ShowCount() { count->SetText(engine::Format(":coin: {0}/{1}", taken, coins->ChildCount())); }

DESCRIBE(PlaygroundCar) { FIELDS(route, speed, jump, gravity, turning, hop); }

void PlaygroundCar::Start() {
    controller = Owner().Get<engine::CharacterController>();
    body = Owner().Get<engine::Animation>();
    body->Play("Run");
    engine::TouchRouter::SetReceiver(&Owner());  // for touches that hit no button
}

// Releases and presses in the air do nothing, so there is no double jump. The defaults 5.5 and 15
// give about 0.37 seconds of rise and a height of about one block.
void PlaygroundCar::OnPress(bool down) {
    if (!down || !controller->IsGrounded()) return;
    rise = jump;
    body->Play("Jump");
    hop->Play();
}

void PlaygroundCar::Update() {
    Steer();
    rise -= gravity * world.deltaTime;
    // The car drives against Forward(), which is why Steer() negates the way as well.
    const auto contacts = controller->Move((Owner().Forward() * -speed + Vec3(0, rise, 0)) * world.deltaTime);
    // While rise is positive, a contact below must not cancel a jump that has just begun.
    if (!contacts.below || rise > 0) return;
    rise = 0;
    if (!body->IsPlaying("Run")) body->Play("Run");
}

/// Turns towards the next corner. Within half a block of it the one after that counts.
void PlaygroundCar::Steer() {
    const Vec3 way = route[next] - Owner().Position();
    // This frame still steers to the old corner. The route needs at least one corner, as the
    // remainder by zero is undefined.
    if (glm::length(engine::Vec2(way.x, way.z)) < 0.5f) next = (next + 1) % route.size();
    const float heading = Owner().Euler().y, wanted = engine::ToEuler(engine::LookAlong({-way.x, 0, -way.z})).y;
    const float step = turning * world.deltaTime;
    Owner().SetEuler({0, heading + glm::clamp(engine::DeltaAngle(heading, wanted), -step, step), 0});
}

DESCRIBE(PlaygroundCoin) { FIELDS(playground, spin); }

void PlaygroundCoin::Update() { Owner().Turn({0, spin * world.deltaTime, 0}); }

void PlaygroundCoin::OnTriggerEnter(engine::Collider&) {
    Owner().SetActive(false);
    playground->OnCoin(Owner().Position());
}

}  // namespace pimlo
