/*
 * Keeps the active renderers in dense parallel arrays and answers which of them a camera can see.
 * Update() carries moves into the bounding spheres; Find() tests spheres around groups of eight
 * models, then the models of the groups in sight. MarkSeen() collects the results of the cameras,
 * and TellChanges() compares them with the previous round, notifies renderers and starts a new
 * round. So a frame needs the order Update(), Find(), MarkSeen(), TellChanges().
 */
#include "engine/draw/frame/Visuals.h"
#include <algorithm>
#include <cstring>
#include <glm/matrix.hpp>
#include <utility>
#include "engine/draw/Mesh.h"
#include "engine/draw/MeshRenderer.h"
#include "engine/draw/solids/Palettes.h"
#include "engine/scene/SceneObject.h"

namespace engine {

constexpr std::size_t measured = 8;  // groups of eight models whose common sphere is updated in each frame
constexpr float open = 1e9f;  // radius of a group in which a model has moved: all its models are tested until the group is measured again

Visuals visuals;

// A point is in the picture if -w <= x <= w, and likewise for y and z. Each half is a plane made
// of two matrix rows: w + x >= 0 gives m[3] + m[0], w - x >= 0 gives m[3] - m[0]. The
// transposition makes rows accessible as glm columns. Dividing by the length of the normal makes
// the planes yield distances, which can be compared with a radius.
Frustum::Frustum(const Mat4& intoPicture) {
    Mat4 m = glm::transpose(intoPicture);
    for (std::size_t i = 0; i < 6; ++i) {
        Vec4 plane = i % 2 ? m[3] - m[int(i / 2)] : m[3] + m[int(i / 2)];
        planes[i] = plane / glm::length(Vec3(plane));
    }
}

// Rejects a sphere only if it lies wholly behind one plane, so near the corners it may accept one
// that is just outside.
bool Frustum::Sees(Vec3 centre, float radius) const {
    return std::all_of(planes.begin(), planes.end(), [&](const Vec4& plane) { return glm::dot(plane, Vec4(centre, 1)) > -radius; });
}

/// Empties the unused places in the last group, so that they are never found.
static void ResizeBalls(std::vector<EightBalls>& balls, std::size_t count) {
    balls.resize((count + 7) / 8);
    for (std::size_t i = count; i < balls.size() * 8; ++i)
        for (EightBalls::Marks& present : balls[i / 8].present) present[i % 8] = 0;
}

void Visuals::Resize(std::size_t count) {
    items.resize(count), rows.resize(count), seen.resize(count), wasSeen.resize(count);
    ResizeBalls(balls, count);
    // A group that is gone must lose its marks here too, or Find() would use its index beyond the
    // end of `balls`.
    ResizeBalls(around, balls.size());
}

// The new place carries no marks, since Resize() keeps unused places empty, so the model cannot be
// found before Put() fills it.
void Visuals::Add(MeshRenderer& renderer) {
    std::size_t item = items.size();
    Resize(item + 1);
    items[item] = {};
    items[item].renderer = &renderer;
    items[item].swarm = renderer.AsSwarm();
    if (items[item].swarm) swarms.push_back(&renderer), items[item].isStill = false;
    seen[item] = wasSeen[item] = 0;
    renderer.follower.Follow(renderer.Owner(), moved, std::uint32_t(item));
}

// Fills the gap with the last model, so the index of a model may change when another is removed.
void Visuals::Remove(MeshRenderer& renderer) {
    std::uint32_t item = renderer.follower.index, last = std::uint32_t(items.size() - 1);
    renderer.follower.Stop();
    if (items[item].isStill) ++stillChanges;
    if (items[item].swarm) std::erase(swarms, &renderer);
    // Unless it is added again first, TellChanges() finds no object in its follower and reports it
    // as no longer visible.
    if (wasSeen[item]) changed.push_back(&renderer);
    if (item != last) {
        items[item] = items[last], rows[item] = rows[last], seen[item] = seen[last], wasSeen[item] = wasSeen[last];
        items[item].renderer->follower.index = item;
        // Must follow the copy of the item, whose isUi Put() reads, and precede Resize(), which
        // may drop the last sphere.
        Put(item, CentreOf(last), RadiusOf(last), balls[last / 8].present[items[item].isUi][last % 8]);
    }
    Resize(last);
}

void Visuals::Refresh(MeshRenderer& renderer) {
    if (!renderer.follower.Object()) return;
    Read(items[renderer.follower.index]);
    Place(renderer.follower);
}

void Visuals::RefreshAll() {
    for (const Item& item : items) Refresh(*item.renderer);
}

void Visuals::Read(Item& item) {
    const MeshRenderer& renderer = *item.renderer;
    const Mesh* mesh = renderer.GetMesh().get();
    item.centre = mesh ? mesh->LocalBounds().Centre() : zero3;
    item.radius = mesh ? mesh->Radius() : -1;
    item.world = renderer.World().empty() ? std::int16_t(-1) : std::int16_t(Palettes::FindWorld(renderer.World()));
}

void Visuals::Place(const Follower& follower) {
    Item& item = items[follower.index];
    const SceneObject& object = *follower.Object();
    item.isUi.For(object);
    const Mat4& m = object.WorldMatrix();
    rows[follower.index] = {{m[0].x, m[1].x, m[2].x, m[3].x}, {m[0].y, m[1].y, m[2].y, m[3].y}, {m[0].z, m[1].z, m[2].z, m[3].z}};
    if (item.radius < 0) return Put(follower.index, zero3, 0, false);
    // The longest axis scales the sphere. Comparing squares needs a single root: scales of 1, 2
    // and 3 give 1, 4 and 9, and so a factor of 3.
    const float scale = std::max({glm::dot(Vec3(m[0]), Vec3(m[0])), glm::dot(Vec3(m[1]), Vec3(m[1])), glm::dot(Vec3(m[2]), Vec3(m[2]))});
    Put(follower.index, TransformPoint(m, item.centre), item.radius * std::sqrt(scale), true);
}

// Puts a box around the copies and a sphere around the box. Two copies at x = 0 and x = 10 with a
// reach of 1 give a box from -1 to 11 in x and -1 to 1 in y and z: its centre is at x = 5, the
// radius sqrt(36 + 1 + 1), about 6.2.
void Visuals::PlaceSwarm(std::uint32_t item) {
    const SwarmRenderer& swarm = *items[item].swarm;
    if (swarm.copies.empty() || !swarm.GetMesh()) return Put(item, zero3, 0, false);
    Vec3 low(1e9f), high(-1e9f);
    for (const SwarmRenderer::Copy& copy : swarm.copies) {
        float reach = copy.size * swarm.GetMesh()->Radius();
        low = glm::min(low, copy.at - reach), high = glm::max(high, copy.at + reach);
    }
    const Vec3 centre = (low + high) * 0.5f;
    Put(item, centre, glm::length(high - centre), true);
}

// Marks are -1 or 0 and serve as bit masks. The mark of the other kind is cleared, as the model
// may have moved into or out of the UI. The mark of the group is only added here; Measure() takes
// it away.
void Visuals::Put(std::uint32_t item, const Vec3& centre, float radius, bool isThere) {
    const std::size_t number = item / 8, i = item % 8;
    EightBalls &eight = balls[number], &all = around[number / 8];
    const bool isUi = items[item].isUi;
    eight.x[i] = centre.x, eight.y[i] = centre.y, eight.z[i] = centre.z, eight.radius[i] = radius;
    eight.present[isUi][i] = -isThere, eight.present[!isUi][i] = 0;
    all.radius[number % 8] = open;
    all.present[isUi][number % 8] |= -isThere;
}

// Rebuilds the marks and the sphere of a group from the models present. An empty group gets a
// meaningless sphere but no marks, so it is not found.
void Visuals::Measure(std::size_t number) {
    const EightBalls& eight = balls[number];
    EightBalls& all = around[number / 8];
    const std::size_t own = number % 8;
    Vec3 low(1e9f), high(-1e9f);
    for (auto& present : all.present) present[own] = 0;
    for (std::size_t i = 0; i < 8; ++i) {
        const std::int32_t inWorld = eight.present[0][i], ui = eight.present[1][i];
        if (!inWorld && !ui) continue;
        all.present[0][own] |= inWorld, all.present[1][own] |= ui;
        const Vec3 centre(eight.x[i], eight.y[i], eight.z[i]);
        low = glm::min(low, centre - eight.radius[i]), high = glm::max(high, centre + eight.radius[i]);
    }
    const Vec3 centre = (low + high) * 0.5f;
    all.x[own] = centre.x, all.y[own] = centre.y, all.z[own] = centre.z;
    all.radius[own] = glm::length(high - centre) * 1.001f + 0.01f;  // with a margin for rounding
}

std::uint32_t Visuals::NumberOf(const MeshRenderer& renderer) { return renderer.follower.index; }
std::uint32_t Visuals::Item::Copies() const { return swarm ? std::uint32_t(swarm->copies.size()) : 1; }

void Visuals::Update() {
    moved.Take([this](const Follower& follower) {
        Item& item = items[follower.index];
        if (item.isStill) ++stillChanges;
        if (item.isNew) Read(item);
        // The first report of a model leaves isStill as it is, the second clears it. So a still
        // model counts when it appears and once more when it first moves, but not afterwards.
        item.isStill &= std::exchange(item.isNew, false);
        Place(follower);
    });
    // After the moves, since Place() has put a sphere around a single mesh there, which this
    // replaces.
    for (const MeshRenderer* swarm : swarms) PlaceSwarm(swarm->follower.index);
    // Last, since Put() opens the groups that it touches. Ten thousand models make 1250 groups, so
    // a full round takes 157 calls. Without groups the loop does not run, so there is no division
    // by zero.
    for (std::size_t i = 0; i < std::min(measured, balls.size()); ++i) Measure(nextMeasured++ % balls.size());
}

/// A frustum prepared for tests of eight spheres at once: each number is stored eight times.
class Sight {
public:
    // Inlined, like Find(), so that each clone of Visuals::Find() compiles it for its own
    // instruction set.
    [[gnu::always_inline]] Sight(const Frustum& frustum, bool ui) : ui(ui) {
        constexpr EightBalls::Floats none{};
        for (std::size_t i = 0; i < planes.size(); ++i) {
            const Vec4& plane = frustum.planes[i];
            planes[i] = {none + plane.x, none + plane.y, none + plane.z, none + plane.w};
        }
    }
    /// Writes the indices of visible spheres to `next` and returns the new end. The first of the eight has the index `number`. It writes
    /// every index, but moves on only after visible ones, since branches would often be mispredicted. So there must be room for one more.
    [[gnu::always_inline]] std::uint32_t* Find(const EightBalls& eight, std::size_t number, std::uint32_t* next) const {
        EightBalls::Marks seen = eight.present[ui];
        if (!Any(seen)) return next;
#pragma GCC unroll 6  // 25% faster
        for (const Plane& plane : planes) seen &= eight.x * plane.x + eight.y * plane.y + eight.z * plane.z + plane.w > -eight.radius;
        for (std::size_t i = 0; i < 8; ++i) {
            *next = std::uint32_t(number + i);
            // A visible mark is -1, so this moves on by one; otherwise the next index overwrites
            // this one. If `number` is 16 and just the second and third are visible, 17 and 18
            // remain.
            next -= seen[i];
        }
        return next;
    }

private:
    struct alignas(32) Plane {
        EightBalls::Floats x, y, z, w;
    };
    [[gnu::always_inline]] static bool Any(const EightBalls::Marks& marks) {
        std::uint64_t quarters[4];
        std::memcpy(quarters, &marks, sizeof quarters);
        return quarters[0] | quarters[1] | quarters[2] | quarters[3];
    }
    std::array<Plane, 6> planes;
    bool ui;
};

/// Twice as fast on processors with AVX2.
[[gnu::target_clones("avx2", "default")]] void Visuals::Find(const Frustum& frustum, bool ui, std::vector<std::uint32_t>& found) const {
    const Sight sight(frustum, ui);
    static std::vector<std::uint32_t> near;  // indices of groups in sight; keeps its memory
    near.resize(around.size() * 8 + 1);
    found.reserve(found.size() + balls.size() * 8 + 1);  // the maximum, so that no later frame allocates
    std::uint32_t* end = near.data();
    for (std::size_t i = 0; i < around.size(); ++i) end = sight.Find(around[i], i * 8, end);

    const std::size_t before = found.size();
    // Room for the case that all models of these groups are visible, plus one for the last write;
    // the final resize() cuts off the rest.
    found.resize(before + std::size_t(end - near.data()) * 8 + 1);
    std::uint32_t* next = &found[before];
    for (const std::uint32_t* number = near.data(); number != end; ++number) next = sight.Find(balls[*number], *number * 8, next);
    found.resize(std::size_t(next - found.data()));
}

// Adds up the cameras: a model counts as seen if any list since the last TellChanges() held it.
void Visuals::MarkSeen(const std::vector<std::uint32_t>& found) {
    for (std::uint32_t item : found) seen[item] = 1;
}

void Visuals::TellChanges() {
    constexpr std::size_t many = 64;  // compares many at once, since most stay as they are
    for (std::size_t first = 0; first < items.size(); first += many) {
        const std::size_t end = std::min(first + many, items.size());
        if (std::memcmp(&seen[first], &wasSeen[first], end - first) == 0) continue;
        for (std::size_t i = first; i < end; ++i)
            if (seen[i] != wasSeen[i]) changed.push_back(items[i].renderer);
    }
    for (std::size_t i = 0; i < changed.size(); ++i) {  // a listener may hide or destroy other models, which adds to this list
        // A copy, since the list may reallocate while a listener runs.
        Ref<MeshRenderer> renderer = changed[i];
        if (!renderer) continue;
        bool now = renderer->follower.Object() && seen[renderer->follower.index];
        // Skips models listed twice and those whose state is back where it was.
        if (now == renderer->visible) continue;
        renderer->visible = now;
        renderer->visibilityChanged(now);
    }
    changed.clear();
    std::swap(wasSeen, seen);
    std::fill(seen.begin(), seen.end(), std::uint8_t(0));
}

}  // namespace engine
