#pragma once
#include <gtest/gtest.h>
#include <string>
#include <string_view>

namespace engine {
class SceneObject;
}

/// A world in which tracks are built from texts, with a small template for every kind of thing.
struct TestTrack : testing::Test {
    TestTrack();
    ~TestTrack() override;

    /// Builds all of it; the root stays until the next one.
    engine::SceneObject& Build(std::string_view map);
    /// The first of its two frames; `Build` does both.
    void BeginBuild(std::string_view map);
    void Frame();

    engine::SceneObject* root = nullptr;
    bool isBuilt = false;
    std::string roadPath;
};
