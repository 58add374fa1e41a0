#pragma once
#include <vector>
#include "engine/math/Math.h"
#include "engine/scene/Component.h"
#include "engine/ui/touch/TouchReceiver.h"

namespace engine {
class AudioSource;
class Animation;
class CharacterController;
class Label;
}  // namespace engine

namespace pimlo {

/// A small game to try the engine with, and the shortest example of its parts working together: a car drives round an island by itself, a
/// touch makes it jump, and the last coin opens a panel.
class Playground : public engine::Component {
    struct Description;

public:
    void OnCoin(engine::Vec3 place);
    void PlayAgain();

protected:
    void Start() override;

private:
    void ShowCount();

    engine::Ref<engine::SceneObject> coins, panel;
    engine::Ref<engine::SceneObject> gleam;  // an effect that restarts when it is activated
    engine::Ref<engine::Label> count;
    std::vector<engine::Ref<engine::AudioSource>> notes;  // one for each coin
    int taken = 0;
};

class PlaygroundCar : public engine::Component, public engine::TouchReceiver {
    struct Description;

public:
    void OnPress(bool down) override;

protected:
    void Start() override;
    void Update() override;

private:
    void Steer();

    std::vector<engine::Vec3> route;             // corners of the route, driven in a loop
    float speed = 3, jump = 5.5f, gravity = 15;  // blocks and seconds
    float turning = 400;                         // degrees a second

    engine::Ref<engine::AudioSource> hop;
    engine::Ref<engine::CharacterController> controller;
    engine::Ref<engine::Animation> body;
    std::size_t next = 0;
    float rise = 0;
};

class PlaygroundCoin : public engine::Component {
    struct Description;

public:
    void OnTriggerEnter(engine::Collider& other) override;

protected:
    void Update() override;

private:
    engine::Ref<Playground> playground;
    float spin = 120;
};

}  // namespace pimlo
