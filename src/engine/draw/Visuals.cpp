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

constexpr std::size_t group = 8;     // so many are tested side by side
constexpr std::size_t measured = 8;  // groups a frame

Visuals visuals;

Frustum::Frustum(const Mat4& intoPicture) {
    Mat4 m = glm::transpose(intoPicture);
    for (std::size_t i = 0; i < 6; ++i) {
        Vec4 plane = i % 2 ? m[3] - m[int(i / 2)] : m[3] + m[int(i / 2)];
        planes[i] = plane / glm::length(Vec3(plane));
    }
}

bool Frustum::Sees(Vec3 centre, float radius) const {
    return std::all_of(planes.begin(), planes.end(), [&](const Vec4& plane) { return glm::dot(plane, Vec4(centre, 1)) > -radius; });
}

void Visuals::Resize(std::size_t count) {
    items.resize(count), rows.resize(count), seen.resize(count), wasSeen.resize(count);
    std::size_t whole = (count + group - 1) / group * group;
    for (auto* list : {&x, &y, &z}) list->resize(whole);
    radius.resize(whole);
    for (std::size_t i = count; i < whole; ++i) radius[i] = -1e9f;  // never in sight
    groups.resize(whole / group);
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

void Visuals::Remove(MeshRenderer& renderer) {
    std::uint32_t item = renderer.follower.index, last = std::uint32_t(items.size() - 1);
    renderer.follower.Stop();
    if (items[item].isStill) ++stillChanges;
    if (items[item].swarm) std::erase(swarms, &renderer);
    if (wasSeen[item]) changed.push_back(&renderer);
    if (item != last) {
        items[item] = items[last], rows[item] = rows[last], seen[item] = seen[last], wasSeen[item] = wasSeen[last];
        x[item] = x[last], y[item] = y[last], z[item] = z[last], radius[item] = radius[last];
        items[item].renderer->follower.index = item;
        groups[item / group].radius = Group::open;
        groups[item / group].hasUi |= items[item].isUi;
    }
    Resize(last);
}

void Visuals::Refresh(MeshRenderer& renderer) {
    if (renderer.follower.Object()) Place(renderer.follower.index);
}

void Visuals::RefreshAll() {
    for (std::uint32_t i = 0; i < items.size(); ++i) Place(i);
}

void Visuals::Place(std::uint32_t item) {
    Item& it = items[item];
    const SceneObject& object = it.renderer->Owner();
    const Mat4& m = object.WorldMatrix();
    it.layer = 1u << object.Layer();
    it.isUi = UiRoots::Has(object);
    groups[item / group].radius = Group::open;
    groups[item / group].hasUi |= it.isUi;
    it.world = it.renderer->world.empty() ? std::int16_t(-1) : std::int16_t(Palettes::FindWorld(it.renderer->world));
    rows[item] = {{m[0].x, m[1].x, m[2].x, m[3].x}, {m[0].y, m[1].y, m[2].y, m[3].y}, {m[0].z, m[1].z, m[2].z, m[3].z}};
    const Mesh* mesh = it.renderer->GetMesh().get();
    if (!mesh) {
        radius[item] = -1e9f;
        return;
    }
    Vec3 centre = TransformPoint(m, mesh->LocalBounds().Centre());
    float scale = std::max({glm::dot(Vec3(m[0]), Vec3(m[0])), glm::dot(Vec3(m[1]), Vec3(m[1])), glm::dot(Vec3(m[2]), Vec3(m[2]))});
    x[item] = centre.x, y[item] = centre.y, z[item] = centre.z;
    radius[item] = mesh->Radius() * std::sqrt(scale);
}

void Visuals::PlaceSwarm(std::uint32_t item) {
    const SwarmRenderer& swarm = *items[item].swarm;
    radius[item] = -1e9f;
    groups[item / group].radius = Group::open;
    if (swarm.copies.empty() || !swarm.GetMesh()) return;
    Vec3 low(1e9f), high(-1e9f);
    for (const SwarmRenderer::Copy& copy : swarm.copies) {
        float reach = copy.size * swarm.GetMesh()->Radius();
        low = glm::min(low, copy.at - reach), high = glm::max(high, copy.at + reach);
    }
    Vec3 centre = (low + high) * 0.5f;
    x[item] = centre.x, y[item] = centre.y, z[item] = centre.z;
    radius[item] = glm::length(high - centre);
}

void Visuals::Measure(std::size_t number) {
    Group& all = groups[number];
    const std::size_t first = number * group, end = std::min(first + group, items.size());
    Vec3 low(1e9f), high(-1e9f);
    all.hasUi = false;
    for (std::size_t i = first; i < end; ++i) {
        all.hasUi |= items[i].isUi;
        if (radius[i] < 0) continue;
        low = glm::min(low, CentreOf(std::uint32_t(i)) - radius[i]), high = glm::max(high, CentreOf(std::uint32_t(i)) + radius[i]);
    }
    all.centre = (low + high) * 0.5f;
    all.radius = low.x > high.x ? -Group::open : glm::length(high - all.centre) * 1.001f + 0.01f;  // with room for what is rounded
}

std::uint32_t Visuals::NumberOf(const MeshRenderer& renderer) { return renderer.follower.index; }
std::uint32_t Visuals::Item::Copies() const { return swarm ? std::uint32_t(swarm->copies.size()) : 1; }

void Visuals::Update() {
    moved.Take([this](Follower& follower) {
        Item& item = items[follower.index];
        if (item.isStill) ++stillChanges;
        item.isStill = item.isStill && std::exchange(item.isNew, false);
        Place(follower.index);
    });
    for (const MeshRenderer* swarm : swarms) PlaceSwarm(swarm->follower.index);
    for (std::size_t i = 0; i < std::min(measured, groups.size()); ++i) Measure(nextMeasured++ % groups.size());
}

void Visuals::Find(const Frustum& frustum, std::uint32_t layers, bool ui, std::vector<std::uint32_t>& found) const {
    for (std::size_t first = 0; first < items.size(); first += group) {
        const Group& all = groups[first / group];
        if (ui ? !all.hasUi : !frustum.Sees(all.centre, all.radius)) continue;
        int isSeen[group];
        for (std::size_t k = 0; k < group; ++k) isSeen[k] = 1;
        int count = group;
        for (std::size_t p = 0; p < frustum.planes.size() && count; ++p) {  // most groups end at the first planes
            const Vec4 plane = frustum.planes[p];
            count = 0;
            for (std::size_t k = 0; k < group; ++k) {
                std::size_t i = first + k;
                isSeen[k] &= plane.x * x[i] + plane.y * y[i] + plane.z * z[i] + plane.w + radius[i] > 0;
                count += isSeen[k];
            }
        }
        for (std::size_t k = 0; k < group && count; ++k) {
            if (!isSeen[k]) continue;
            const Item& item = items[first + k];
            if ((item.layer & layers) && item.isUi == ui) found.push_back(std::uint32_t(first + k));
        }
    }
}

void Visuals::MarkSeen(const std::vector<std::uint32_t>& found) {
    for (std::uint32_t item : found) seen[item] = 1;
}

void Visuals::TellChanges() {
    constexpr std::size_t many = 64;  // most of them stay as they are
    for (std::size_t first = 0; first < items.size(); first += many) {
        const std::size_t end = std::min(first + many, items.size());
        if (std::memcmp(&seen[first], &wasSeen[first], end - first) == 0) continue;
        for (std::size_t i = first; i < end; ++i)
            if (seen[i] != wasSeen[i]) changed.push_back(items[i].renderer);
    }
    for (std::size_t i = 0; i < changed.size(); ++i) {  // a listener may hide or destroy others, and so add to this list
        Ref<MeshRenderer> renderer = changed[i];
        if (!renderer) continue;
        bool now = renderer->follower.Object() && seen[renderer->follower.index];
        if (now == renderer->visible) continue;
        renderer->visible = now;
        renderer->visibilityChanged(now);
    }
    changed.clear();
    wasSeen = seen;
    std::fill(seen.begin(), seen.end(), std::uint8_t(0));
}

}  // namespace engine
