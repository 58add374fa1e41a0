#pragma once
#include <gtest/gtest.h>
#include <algorithm>
#include <ostream>
#include "core/G.h"
#include "data/storage/UserStorage.h"
#include "engine/draw/RenderSettings.h"
#include "engine/draw/Renderer.h"
#include "engine/platform/Window.h"

/// Most triangles and draw calls that one frame may need at a quality setting.
struct PictureLimit {
    float quality;
    int triangles;
    int draws = 150;
};
inline void PrintTo(const PictureLimit& limit, std::ostream* out) { *out << "quality " << limit.quality; }
constexpr PictureLimit LOWEST{pimlo::UserStorage::QUALITY_VERY_LOW, 30'000};  // for machines without a graphics card
constexpr PictureLimit HIGHEST{pimlo::UserStorage::QUALITY_HIGH, 130'000};

/// Opens an offscreen window and keeps the highest counts of all frames passed to Note().
class PictureCounter {
public:
    PictureCounter(int width, int height) {
        engine::Window::Open("test", width, height, true);
        engine::Renderer::Open();
    }
    ~PictureCounter() {
        SetQuality(HIGHEST.quality);
        engine::Renderer::isDrawing = true;
        engine::Renderer::Close();
        engine::Window::Close();
    }
    static void SetQuality(float to) {
        pimlo::UserStorage::Setting::gameQuality = pimlo::G::gameQuality = engine::RenderSettings::quality = to;
    }
    void Note() {
        draws = std::max(draws, engine::Renderer::LastFrame().draws);
        triangles = std::max(triangles, engine::Renderer::LastFrame().triangles);
    }
    void ExpectWithin(const PictureLimit& limit) const {
        std::printf("quality %g: %d draws, %d triangles\n", double(limit.quality), draws, triangles);
        EXPECT_GT(triangles, 0);
        EXPECT_LE(draws, limit.draws);
        EXPECT_LE(triangles, limit.triangles);
    }

    int draws = 0, triangles = 0;
};
