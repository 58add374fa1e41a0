#pragma once
#include <array>
#include <cstdint>
#include <vector>
#include "engine/base/Object.h"
#include "engine/base/WithRoom.h"
#include "engine/draw/frame/UiPass.h"
#include "engine/math/Math.h"
#include "engine/scene/Moved.h"

namespace engine {

class MeshRenderer;
class SwarmRenderer;

/// The space that a camera sees, as six planes that face inwards.
struct Frustum {
    std::array<Vec4, 6> planes;
    explicit Frustum(const Mat4& intoPicture);
    bool Sees(Vec3 centre, float radius) const;
};

/// The bounding spheres of eight models, stored such that SIMD instructions test them at once.
struct alignas(32) EightBalls {
    using Floats = float __attribute__((vector_size(32)));
    using Marks = std::int32_t __attribute__((vector_size(32)));  // -1 = true, 0 = false
    Floats x{}, y{}, z{}, radius{};
    std::array<Marks, 2> present{};  // which are models in the world, and which of the UI; empty places are neither
};

/// All active renderers in flat arrays, so that ten thousand can be searched quickly. Updated from the list of moved objects.
class Visuals {
public:
    struct Item {
        std::uint32_t Copies() const;

        MeshRenderer* renderer = nullptr;
        Vec3 centre{0};  // centre of its mesh; without a mesh, the radius is negative
        float radius = 0;
        const SwarmRenderer* swarm = nullptr;  // the renderer as a SwarmRenderer, or null
        std::int16_t world = -1;               // index of the world whose palette it uses; -1 = the current one
        UiRoots::Answer isUi;                  // whether it is below a UI root
        bool isStill = true;                   // has not moved since it was added
        bool isNew = true;                     // Update() has not seen it yet
    };
    struct Rows {  // of the world matrix
        Vec4 x, y, z;
    };

    void Add(MeshRenderer& renderer);
    void Remove(MeshRenderer& renderer);
    void Refresh(MeshRenderer& renderer);  // after a change of its mesh or palette
    void RefreshAll();                     // after a change of the UI roots

    /// Applies all moves. Must be called before Find().
    void Update();
    /// Adds the indices of all models in a frustum to `found`, either those of the UI or all others.
    void Find(const Frustum& frustum, bool ui, std::vector<std::uint32_t>& found) const;
    void MarkSeen(const std::vector<std::uint32_t>& items);
    /// Notifies renderers that any camera has begun or ceased to see since the last call.
    void TellChanges();

    const Item& At(std::uint32_t item) const { return items[item]; }
    static std::uint32_t NumberOf(const MeshRenderer& renderer);  // only for active renderers
    const Rows& RowsOf(std::uint32_t item) const { return rows[item]; }
    Vec3 CentreOf(std::uint32_t item) const {
        const EightBalls& eight = balls[item / 8];
        return {eight.x[item % 8], eight.y[item % 8], eight.z[item % 8]};
    }
    float RadiusOf(std::uint32_t item) const { return balls[item / 8].radius[item % 8]; }
    std::size_t Count() const { return items.size(); }
    std::uint32_t StillChanges() const { return stillChanges; }  // incremented whenever a model that does not move appears or disappears

private:
    void Read(Item& item);  // copies what moves do not change from its renderer
    void Place(const Follower& follower);
    void PlaceSwarm(std::uint32_t item);
    void Put(std::uint32_t item, const Vec3& centre, float radius, bool isThere);
    void Resize(std::size_t count);
    void Measure(std::size_t eight);

    MovedList moved;
    std::vector<Item> items;
    std::vector<Rows> rows;
    std::vector<EightBalls> balls;   // around each model
    std::vector<EightBalls> around;  // around each eight neighbours in the list, so that many can be skipped at once
    std::size_t nextMeasured = 0;
    std::vector<std::uint8_t> seen, wasSeen;
    std::vector<Ref<MeshRenderer>> changed;
    std::uint32_t stillChanges = 0;
    std::vector<const MeshRenderer*> swarms = WithRoom(256);  // their copies move without being reported
};
extern Visuals visuals;

}  // namespace engine
