#pragma once
#include <gtest/gtest.h>
#include <functional>
#include <string>
#include "engine/scene/World.h"

/// Log of what happened, as words in order. Take() returns it and starts anew.
class Story {
public:
    void Tell(const std::string& word) { words += (words.empty() ? "" : " ") + word; }
    std::string Take() { return std::exchange(words, {}); }

private:
    std::string words;
};
extern Story story;

/// Logs its callbacks in `story` and calls the functions that a test assigns.
class Actor : public engine::Component {
    struct Description;

public:
    std::function<void()> onAwake, onEnable, onStart, onUpdate, onLateUpdate, onDisable, onDestroy;
    float stored = 0;

    using Component::Rest;
    using Component::Wake;
    void Set(float value) { stored = value; }
    void Ping() { Say("ping"); }
    engine::Routine Count();  // logs 0, 1, 2 ..., one in each frame
    engine::Routine TellAfter(int frames, std::string word);
    engine::Routine TellLater(float seconds, std::string word);

protected:
    void Awake() override { Say("awake", onAwake); }
    void OnEnable() override { Say("on", onEnable); }
    void Start() override { Say("start", onStart); }
    void Update() override { Do(onUpdate); }
    void LateUpdate() override { Do(onLateUpdate); }
    void OnDisable() override { Say("off", onDisable); }
    void OnDestroy() override { Say("end", onDestroy); }

private:
    void Say(const char* what, const std::function<void()>& then = {});
    static void Do(const std::function<void()>& planted) {
        if (planted) planted();
    }
};

/// Starts with an empty world and runs it at 60 frames per second.
class SceneTest : public testing::Test {
protected:
    void TearDown() override;
    static Actor& Make(const char* name, engine::SceneObject* parent = nullptr) { return engine::world.Create(name, parent).Add<Actor>(); }
    static void Go(int frames = 1);
};
