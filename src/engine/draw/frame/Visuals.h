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

/// What a camera sees: six planes that look inwards.
struct Frustum {
    std::array<Vec4, 6> planes;
    explicit Frustum(const Mat4& intoPicture);
    bool Sees(Vec3 centre, float radius) const;
};

/// Balls around eight things, side by side: they are tested at once.
struct alignas(32) EightBalls {
    using Floats = float __attribute__((vector_size(32)));
    using Marks = std::int32_t __attribute__((vector_size(32)));  // -1 where it holds, 0 elsewhere
    Floats x{}, y{}, z{}, radius{};
    std::array<Marks, 2> layers{};  // those in the world and those of the UI; what is on none is never seen
};

/// Every active renderer as flat arrays, so that looking through ten thousand takes no time. Fed by what moved.
class Visuals {
public:
    struct Item {
        std::uint32_t Copies() const;

        MeshRenderer* renderer = nullptr;
        Vec3 centre{0};  // of its mesh; without one the radius is below 0
        float radius = 0;
        const SwarmRenderer* swarm = nullptr;  // the same, if it is one
        std::int16_t world = -1;               // whose palette it wears; -1: the current one's
        UiRoots::Answer isUi;                  // stands below a UI root
        bool isStill = true;                   // has not moved since it came,
        bool isNew = true;                     // which nobody has been told yet
    };
    struct Rows {  // of the world's matrix
        Vec4 x, y, z;
    };

    void Add(MeshRenderer& renderer);
    void Remove(MeshRenderer& renderer);
    void Refresh(MeshRenderer& renderer);  // another mesh
    void RefreshAll();                     // another UI root

    /// Takes over what moved. To be called before anything is looked for.
    void Update();
    /// Adds the numbers of all items in a frustum.
    void Find(const Frustum& frustum, std::uint32_t layers, bool ui, std::vector<std::uint32_t>& found) const;
    void MarkSeen(const std::vector<std::uint32_t>& items);
    /// Tells renderers that came into view of any camera, or left it, since the last time.
    void TellChanges();

    const Item& At(std::uint32_t item) const { return items[item]; }
    static std::uint32_t NumberOf(const MeshRenderer& renderer);  // of an active one
    const Rows& RowsOf(std::uint32_t item) const { return rows[item]; }
    Vec3 CentreOf(std::uint32_t item) const {
        const EightBalls& eight = balls[item / 8];
        return {eight.x[item % 8], eight.y[item % 8], eight.z[item % 8]};
    }
    float RadiusOf(std::uint32_t item) const { return balls[item / 8].radius[item % 8]; }
    std::size_t Count() const { return items.size(); }
    std::uint32_t StillChanges() const { return stillChanges; }  // grows whenever something still comes or goes

private:
    void Read(Item& item);  // of its renderer, what no move changes
    void Place(const Follower& follower);
    void PlaceSwarm(std::uint32_t item);
    void Put(std::uint32_t item, const Vec3& centre, float radius, std::uint32_t layers);
    void Resize(std::size_t count);
    void Measure(std::size_t eight);

    MovedList moved;
    std::vector<Item> items;
    std::vector<Rows> rows;
    std::vector<EightBalls> balls;   // around each item
    std::vector<EightBalls> around;  // each eight neighbours in the list, of which many are passed over at once
    std::size_t nextMeasured = 0;
    std::vector<std::uint8_t> seen, wasSeen;
    std::vector<Ref<MeshRenderer>> changed;
    std::uint32_t stillChanges = 0;
    std::vector<const MeshRenderer*> swarms = WithRoom(256);  // they move by themselves
};
extern Visuals visuals;

}  // namespace engine
