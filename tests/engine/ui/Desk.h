#pragma once
#include <gtest/gtest.h>
#include <string>
#include "engine/platform/Input.h"
#include "engine/platform/Screen.h"
#include "engine/scene/World.h"
#include "engine/ui/UiPanel.h"
#include "engine/ui/UiRoot.h"
#include "engine/ui/Widget.h"
#include "engine/ui/touch/TouchReceiver.h"

namespace engine {

/// Fixture with a user interface on a screen of 1280 × 720 pixels, where one unit is one pixel, and simulated touches.
class Desk : public testing::Test {
protected:
    Desk() {
        Screen::width = 1280, Screen::height = 720;
        root = &world.Create("UI Root");
        root->Add<UiRoot>();
        panel = &AddPanel("Panel", 1);
    }
    ~Desk() override {
        world.Clear();
        Input::Add({0, Touch::Cancelled});  // a finger may still be down
        Input::BeginFrame();
    }

    SceneObject& AddPanel(std::string name, int depth) {
        SceneObject& object = world.Create(std::move(name), root);
        object.Add<UiPanel>().SetDepth(depth);
        return object;
    }
    template <class W = Widget>
    W& Add(std::string name, Vec2 size, SceneObject* parent = nullptr) {
        W& widget = world.Create(std::move(name), parent ? parent : panel).template Add<W>();
        widget.SetSize(size);
        return widget;
    }

    /// Adds a touch event, with a position relative to the screen's centre, and runs one frame.
    void Finger(Touch::Phase phase, float x, float y, int number = 0) {
        Input::Add({number, phase, x + 640, y + 360});
        world.Frame(1 / 60.f);
    }
    void Tap(float x, float y) {
        Finger(Touch::Pressed, x, y);
        Finger(Touch::Released, x, y);
    }
    static void Frames(int count, float seconds = 1 / 60.f) {
        for (int i = 0; i < count; ++i) world.Frame(seconds);
    }

    SceneObject *root, *panel;
};

/// Logs the touches and calls that its object receives.
class Ear : public Component, public TouchReceiver {
    struct Description;

public:
    void OnPress(bool down) override { heard += down ? "press " : "release "; }
    void OnClick() override { heard += "click "; }
    void OnDrag(Vec2 pixels) override { heard += "drag" + std::to_string(int(pixels.x)) + " "; }
    void Note() { heard += "note "; }
    void OnLocalize() { heard += "language "; }
    std::string heard;
};

}  // namespace engine
