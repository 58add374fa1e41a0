#pragma once
#include <gtest/gtest.h>
#include <string>
#include <string_view>

namespace engine {
class SceneObject;
}

/// Builds tracks from map texts, with a small template for each kind of object.
struct TestTrack : testing::Test {
    TestTrack();
    ~TestTrack() override;

    /// Builds a whole track. Its root is valid until the next build.
    engine::SceneObject& Build(std::string_view map);
    /// Only starts to build. Build() runs the two frames that complete it.
    void BeginBuild(std::string_view map);
    void Frame();

    engine::SceneObject* root = nullptr;
    bool isBuilt = false;
    std::string roadPath;
};
