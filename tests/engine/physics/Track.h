/*
 * Builds test scenes out of colliders in the shared `world`: single objects and boxes, and whole
 * roads. A Track is filled in by its fields, then Build() places the blocks, while Steepness() and
 * Height() compute from the same `rises` where the surface should be. They ignore `roughness` and
 * `start`, so a test must allow for both.
 */
#pragma once
#include <cmath>
#include <random>
#include <vector>
#include "engine/physics/CharacterController.h"
#include "engine/scene/World.h"

namespace engine {

inline BoxCollider& AddBox(SceneObject& object, Vec3 centre, Vec3 size, bool isTrigger = false) {
    auto& box = object.Add<BoxCollider>();
    box.SetCentre(centre);
    box.SetSize(size);
    box.SetTrigger(isTrigger);
    return box;
}

inline SceneObject& Place(const char* name, Vec3 at, SceneObject* parent = nullptr) {
    SceneObject& object = world.Create(name, parent);
    object.SetPosition(at);
    return object;
}

constexpr Vec3 headings[4] = {{0, 0, -1}, {-1, 0, 0}, {0, 0, 1}, {1, 0, 0}};  // at yaws of 0, 90, 180 and 270

/// A road of unit blocks along a heading. `rises` has the height difference of each block, in quarters of a block.
struct Track {
    std::vector<int> rises;
    // Index into `headings`, from 0 to 3.
    int heading = 0;
    Vec3 start{0};
    // Further lanes lie to the left of the heading, since the next entry of `headings` is a
    // quarter turn to the left.
    int lanes = 1;
    float roughness = 0;  // largest random error of the blocks' heights

    void Build() const {
        std::mt19937 source(7);
        std::uniform_real_distribution<float> error(-roughness, roughness);
        float height = 0;
        for (std::size_t i = 0; i < rises.size(); ++i) {
            const float rise = 0.25f * float(rises[i]);
            for (int lane = 0; lane < lanes; ++lane) {
                Vec3 at = start + headings[heading] * float(i) + headings[(heading + 1) % 4] * float(lane);
                // A block is placed by the lower end of its surface. The error is not added to
                // `height`, so errors do not pile up along the road.
                at.y += std::min(height, height + rise) + (roughness > 0 ? error(source) : 0);
                AddBlock(at, rise);
            }
            height += rise;
        }
    }
    // `way` is measured from the middle of the first block, so block 1 covers 0.5 to 1.5. It must
    // be at least -0.5; past the last block the road counts as flat.
    float Steepness(float way) const {
        const int block = int(std::floor(way + 0.5f));
        return block < int(rises.size()) ? 0.25f * float(rises[block]) : 0;
    }
    // Height above the start of the road. `way` must be below rises.size() + 0.5. For rises {0, 2}
    // and a way of 1.25 the block is 1, the blocks before it add 0, and 0.5 * 0.75 gives 0.375.
    float Height(float way) const {
        float height = 0;
        const int block = int(std::floor(way + 0.5f));
        for (int i = 0; i < block; ++i) height += 0.25f * float(rises[i]);
        return height + Steepness(way) * (way + 0.5f - float(block));
    }

private:
    void AddBlock(Vec3 at, float rise) const {
        SceneObject& block = Place("block", at);
        if (rise == 0) {
            AddBox(block, {0, -0.5f, 0}, one3);
            return;
        }
        // The low edge of a ramp is at its +z end, so an unturned ramp climbs towards -z, which is
        // heading 0. A falling block gets a further half turn.
        block.SetEuler({0, 90.0f * float(rise > 0 ? heading : heading + 2), 0});
        auto& ramp = block.Add<RampCollider>();
        // Keeps the bottom 1 below the low edge. A rise of 0.5 gives a centre of -0.25 and a size
        // of 1.5, so from -1 to 0.5, and the drop brings the low edge to 0.
        ramp.SetCentre({0, std::abs(rise) / 2 - 0.5f, 0});
        ramp.SetSize({1, 1 + std::abs(rise), 1});
        ramp.SetDrop(std::abs(rise));
    }
};

}  // namespace engine
