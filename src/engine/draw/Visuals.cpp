/*
 * Keeps an item for each MeshRenderer and finds those that a camera sees. An item's place and
 * reach are a ball, stored in fours so that four are tested at once, and each group of eight items
 * has a ball around it that is tested first. In a frame Update places what has moved, Find and
 * MarkSeen run for each camera, and TellChanges then compares with the frame before. Item numbers
 * index several lists in parallel and change when another item is removed, so they must not be
 * kept across a removal.
 */
#include "engine/draw/Visuals.h"
#include <algorithm>
#include <cstring>
#include <glm/matrix.hpp>
#include <utility>
#include "engine/draw/Mesh.h"
#include "engine/draw/MeshRenderer.h"
#include "engine/draw/Palettes.h"
#include "engine/draw/UiPass.h"
#include "engine/scene/SceneObject.h"

namespace engine {

// Must be a multiple of four, because a group consists of whole FourBalls.
constexpr std::size_t group = 8;     // items: two times four
constexpr std::size_t measured = 8;  // groups a frame
constexpr float open = 1e9f;         // one of the group has moved: each is looked at until they are measured again

Visuals visuals;

// Each plane is the last row of the matrix plus or minus one of the others, which stands for -w <=
// x <= w and likewise for y and z. Transposing turns these rows into columns that glm can index.
// Dividing by the length of the normal makes the product with a point a distance, which can be
// compared with a radius.
Frustum::Frustum(const Mat4& intoPicture) {
    Mat4 m = glm::transpose(intoPicture);
    for (std::size_t i = 0; i < 6; ++i) {
        Vec4 plane = i % 2 ? m[3] - m[int(i / 2)] : m[3] + m[int(i / 2)];
        planes[i] = plane / glm::length(Vec3(plane));
    }
}

// Leaves out a ball only if it is wholly behind one plane. Near the corners a ball just outside
// may pass, but none that reaches in is lost.
bool Frustum::Sees(Vec3 centre, float radius) const {
    return std::all_of(planes.begin(), planes.end(), [&](const Vec4& plane) { return glm::dot(plane, Vec4(centre, 1)) > -radius; });
}

/// What is left over of the last four is on no layer.
static void ResizeBalls(std::vector<FourBalls>& balls, std::size_t count) {
    balls.resize((count + 3) / 4);
    for (std::size_t i = count; i < balls.size() * 4; ++i)
        for (FourBalls::Marks& layers : balls[i / 4].layers) layers[i % 4] = 0;
}

void Visuals::Resize(std::size_t count) {
    items.resize(count), rows.resize(count), seen.resize(count), wasSeen.resize(count);
    const std::size_t groups = (count + group - 1) / group;
    ResizeBalls(balls, count);
    // Filled up to whole groups, so that Measure and Find need no special case for the last one: 9
    // items need 3 fours but get 4, for 2 groups.
    balls.resize(groups * group / 4);
    ResizeBalls(around, groups);
}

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

// Fills the gap with the last item, so the lists stay dense and removal takes the same time at any
// length.
void Visuals::Remove(MeshRenderer& renderer) {
    std::uint32_t item = renderer.follower.index, last = std::uint32_t(items.size() - 1);
    renderer.follower.Stop();
    if (items[item].isStill) ++stillChanges;
    if (items[item].swarm) std::erase(swarms, &renderer);
    // It was visible, so TellChanges still has to tell that it no longer is.
    if (wasSeen[item]) changed.push_back(&renderer);
    if (item != last) {
        items[item] = items[last], rows[item] = rows[last], seen[item] = seen[last], wasSeen[item] = wasSeen[last];
        // The follower must know the new number, or later moves would be written to the wrong
        // item.
        items[item].renderer->follower.index = item;
        const FourBalls& four = balls[last / 4];
        // Comes after the copy above, because Put reads isUi from the item, and before Resize,
        // which wipes the marks of the last one.
        Put(item, CentreOf(last), RadiusOf(last), std::uint32_t(four.layers[items[item].isUi][last % 4]));
    }
    Resize(last);
}

void Visuals::Refresh(MeshRenderer& renderer) {
    if (renderer.follower.Object()) Place(renderer.follower);
}

void Visuals::RefreshAll() {
    for (const Item& item : items) Refresh(*item.renderer);
}

void Visuals::Place(const Follower& follower) {
    Item& item = items[follower.index];
    const SceneObject& object = *follower.Object();
    item.isUi = UiRoots::Has(object);  // it may have another parent
    // A negative number means no world of its own; DrawList then takes the one in the settings.
    item.world = item.renderer->world.empty() ? std::int16_t(-1) : std::int16_t(Palettes::FindWorld(item.renderer->world));
    const Mat4& m = object.WorldMatrix();
    // glm stores columns, while the rows are wanted here. The fourth is left out, as it is 0, 0,
    // 0, 1 for a matrix that only moves, turns and scales.
    rows[follower.index] = {{m[0].x, m[1].x, m[2].x, m[3].x}, {m[0].y, m[1].y, m[2].y, m[3].y}, {m[0].z, m[1].z, m[2].z, m[3].z}};
    const Mesh* mesh = item.renderer->GetMesh().get();
    // On no layer, so no camera finds it.
    if (!mesh) return Put(follower.index, zero3, 0, 0);
    // The largest squared length of the three axes, so that one root is enough. Scales of 1, 2 and
    // 3 give 9, and the radius grows by 3, which covers the model however it is stretched.
    const float scale = std::max({glm::dot(Vec3(m[0]), Vec3(m[0])), glm::dot(Vec3(m[1]), Vec3(m[1])), glm::dot(Vec3(m[2]), Vec3(m[2]))});
    Put(follower.index, TransformPoint(m, mesh->LocalBounds().Centre()), mesh->Radius() * std::sqrt(scale), 1u << object.Layer());
}

// Puts a box around the balls of all copies and then a ball through the corners of that box. The
// copies' places are taken as places in the world, without the object's matrix.
void Visuals::PlaceSwarm(std::uint32_t item) {
    const SwarmRenderer& swarm = *items[item].swarm;
    if (swarm.copies.empty() || !swarm.GetMesh()) return Put(item, zero3, 0, 0);
    Vec3 low(1e9f), high(-1e9f);
    for (const SwarmRenderer::Copy& copy : swarm.copies) {
        float reach = copy.size * swarm.GetMesh()->Radius();
        low = glm::min(low, copy.at - reach), high = glm::max(high, copy.at + reach);
    }
    const Vec3 centre = (low + high) * 0.5f;
    Put(item, centre, glm::length(high - centre), 1u << swarm.Owner().Layer());
}

// An item has marks either for the world (0) or for the UI (1), and the other set is cleared. Its
// group is widened at once: the radius becomes so large that it passes, and layers are only added.
// So until Measure runs, a group may be looked into needlessly but does not hide an item.
void Visuals::Put(std::uint32_t item, Vec3 centre, float radius, std::uint32_t layers) {
    FourBalls& four = balls[item / 4];
    const std::size_t i = item % 4, number = item / group;
    const bool isUi = items[item].isUi;
    four.x[i] = centre.x, four.y[i] = centre.y, four.z[i] = centre.z, four.radius[i] = radius;
    four.layers[isUi][i] = std::int32_t(layers), four.layers[!isUi][i] = 0;
    around[number / 4].radius[number % 4] = open;
    around[number / 4].layers[isUi][number % 4] |= std::int32_t(layers);
}

void Visuals::Measure(std::size_t number) {
    FourBalls& all = around[number / 4];
    const std::size_t own = number % 4;
    Vec3 low(1e9f), high(-1e9f);
    for (auto& layers : all.layers) layers[own] = 0;
    for (std::size_t i = number * group; i < (number + 1) * group; ++i) {
        const FourBalls& four = balls[i / 4];
        const std::int32_t inWorld = four.layers[0][i % 4], ui = four.layers[1][i % 4];
        // Empty places would pull the box towards wherever their old ball lies. A group of nothing
        // but such places gets a senseless ball, but it has no layers and so is never looked into.
        if (!inWorld && !ui) continue;
        all.layers[0][own] |= inWorld, all.layers[1][own] |= ui;
        const Vec3 centre = CentreOf(std::uint32_t(i));
        low = glm::min(low, centre - four.radius[i % 4]), high = glm::max(high, centre + four.radius[i % 4]);
    }
    const Vec3 centre = (low + high) * 0.5f;
    all.x[own] = centre.x, all.y[own] = centre.y, all.z[own] = centre.z;
    all.radius[own] = glm::length(high - centre) * 1.001f + 0.01f;  // with room for what is rounded
}

std::uint32_t Visuals::NumberOf(const MeshRenderer& renderer) { return renderer.follower.index; }
std::uint32_t Visuals::Item::Copies() const { return swarm ? std::uint32_t(swarm->copies.size()) : 1; }

void Visuals::Update() {
    moved.Take([this](const Follower& follower) {
        Item& item = items[follower.index];
        if (item.isStill) ++stillChanges;
        // An item stays still through the report that finds isNew set, and the next report ends
        // that for good. Changes are counted only for items that were still until then.
        item.isStill &= std::exchange(item.isNew, false);
        Place(follower);
    });
    // In every update and after the moves: copies can change while their object rests, and this
    // replaces the ball that Place may have given the swarm.
    for (const MeshRenderer* swarm : swarms) PlaceSwarm(swarm->follower.index);
    const std::size_t groups = balls.size() * 4 / group;
    // Goes round all groups a few at a time: with 80 groups, each is measured again every tenth
    // update. With no groups the loop does not start, so nothing is divided by zero.
    for (std::size_t i = 0; i < std::min(measured, groups); ++i) Measure(nextMeasured++ % groups);
}

static bool Any(const FourBalls::Marks& marks) {
    std::uint64_t halves[2];
    std::memcpy(halves, &marks, sizeof halves);
    return halves[0] | halves[1];
}

/// A frustum as four balls meet it: each of its numbers four times.
class Sight {
public:
    Sight(const Frustum& frustum, std::uint32_t layers, bool ui) : layers(std::int32_t(layers)), ui(ui) {
        constexpr FourBalls::Floats none{};
        for (std::size_t i = 0; i < planes.size(); ++i) {
            const Vec4& plane = frustum.planes[i];
            planes[i] = {none + plane.x, none + plane.y, none + plane.z, none + plane.w};
        }
    }
    /// Writes down the numbers of those that it sees; the first of the four has `number`. There must be room for one more than
    /// it sees: without a branch for each, of which many would be guessed wrong, all are written and some written over.
    std::uint32_t* Find(const FourBalls& four, std::size_t number, std::uint32_t* next) const {
        // Comparing vectors gives -1 for true and 0 for false in each of the four places, which
        // both the & below and the counting rely on.
        FourBalls::Marks seen = (four.layers[ui] & layers) != 0;
        if (!Any(seen)) return next;
#pragma GCC unroll 6  // a quarter faster
        // The test of Frustum::Sees for four balls at once; a ball has to pass all six planes.
        for (const Plane& plane : planes) seen &= four.x * plane.x + four.y * plane.y + four.z * plane.z + plane.w > -four.radius;
        for (std::size_t i = 0; i < 4; ++i) {
            *next = std::uint32_t(number + i);
            // Subtracting -1 moves on by one, subtracting 0 leaves the place to be overwritten. If
            // the first and third of 8 to 11 are seen, the list gets 8 and 10, and the spare place
            // after them holds 11.
            next -= seen[i];
        }
        return next;
    }

private:
    struct Plane {
        FourBalls::Floats x, y, z, w;
    };
    std::array<Plane, 6> planes;
    std::int32_t layers;
    bool ui;
};

// Adds to `found` without clearing it. Groups are tested first, then the eight balls of each group
// that passed.
void Visuals::Find(const Frustum& frustum, std::uint32_t layers, bool ui, std::vector<std::uint32_t>& found) const {
    const Sight sight(frustum, layers, ui);
    static std::vector<std::uint32_t> groups;  // keeps its memory
    groups.resize(around.size() * 4 + 1);
    found.reserve(found.size() + balls.size() * 4 + 1);  // at once: no later frame asks for more
    std::uint32_t* end = groups.data();
    for (std::size_t i = 0; i < around.size(); ++i) end = sight.Find(around[i], i * 4, end);

    const std::size_t before = found.size();
    // Room for all items of these groups and the one spare that Sight::Find writes; it is cut to
    // the true length at the end.
    found.resize(before + std::size_t(end - groups.data()) * group + 1);
    std::uint32_t* next = &found[before];
    for (const std::uint32_t* number = groups.data(); number != end; ++number) {
        for (std::size_t i = *number * group; i < (*number + 1) * group; i += 4) next = sight.Find(balls[i / 4], i, next);
    }
    found.resize(std::size_t(next - found.data()));
}

void Visuals::MarkSeen(const std::vector<std::uint32_t>& found) {
    for (std::uint32_t item : found) seen[item] = 1;
}

void Visuals::TellChanges() {
    constexpr std::size_t many = 64;  // most of them stay as they are
    for (std::size_t first = 0; first < items.size(); first += many) {
        const std::size_t end = std::min(first + many, items.size());
        // Compares 64 items at once and skips them if none has changed.
        if (std::memcmp(&seen[first], &wasSeen[first], end - first) == 0) continue;
        for (std::size_t i = first; i < end; ++i)
            if (seen[i] != wasSeen[i]) changed.push_back(items[i].renderer);
    }
    for (std::size_t i = 0; i < changed.size(); ++i) {  // a listener may hide or destroy others, and so add to this list
        // A copy, because the list may grow and move while the listeners run.
        Ref<MeshRenderer> renderer = changed[i];
        if (!renderer) continue;
        // A removed renderer follows no object any more and counts as unseen.
        bool now = renderer->follower.Object() && seen[renderer->follower.index];
        // Drops repeated entries and those whose state is already known.
        if (now == renderer->visible) continue;
        renderer->visible = now;
        renderer->visibilityChanged(now);
    }
    changed.clear();
    // This frame's marks become the old ones, and the next frame starts with none. Must come after
    // the loop, which still reads `seen`.
    std::swap(wasSeen, seen);
    std::fill(seen.begin(), seen.end(), std::uint8_t(0));
}

}  // namespace engine
