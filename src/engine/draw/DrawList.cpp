/*
 * Turns the items in sight into runs of instances, so that models with the same mesh, look and
 * fineness share a call. Solid items take two passes: Count() finds the size of each run, then
 * LayOut() gives it a stretch of `instances` and fills that. Items that fade or have an order wait
 * in `late`, and AddLate() appends them behind the solid ones. Between builds `runOf` must be all
 * zero, because Count() takes any other value for a run of the present build.
 */
#include "engine/draw/DrawList.h"
#include <algorithm>
#include "engine/draw/Mesh.h"
#include "engine/draw/MeshRenderer.h"
#include "engine/draw/Palettes.h"
#include "engine/draw/RenderSettings.h"
#include "engine/draw/Visuals.h"

namespace engine {

// Must exceed the largest Shader::Look, or two kinds would get the same number.
constexpr std::uint32_t lookCount = 4;
constexpr float LARGE = 0.07f;  // share of the distance from which on a model's outline is looked at, such as a cloud's

// Packs mesh, look and fineness into one index: mesh 5 with look 2, coarse, gives (5 * 4 + 2) * 2
// + 1 = 45.
static std::uint32_t KindOf(const DrawRun& run) { return (run.mesh->number * lookCount + run.look) * 2 + run.isCoarse; }

void DrawList::Build(const std::vector<std::uint32_t>& items, Vec3 eye, Vec3 along, const Fineness& wanted) {
    plain.clear(), late.clear(), solid.clear(), fading.clear();
    // A negative result, for a world that is not found, becomes palette 0.
    world = std::max(0, Palettes::FindWorld(RenderSettings::world));
    for (std::uint32_t item : items) Count(item, eye, along, wanted);
    LayOut();
    AddLate(wanted.least > 0);
}

void DrawList::Count(std::uint32_t item, Vec3 eye, Vec3 along, const Fineness& wanted) {
    const MeshRenderer& renderer = *visuals.At(item).renderer;
    const Material& material = renderer.SharedMaterial();
    if (!material.shader) return;
    // Measured along the view direction, not straight to the eye, so it is negative for a centre
    // behind the eye.
    float distance = glm::dot(visuals.CentreOf(item) - eye, along);
    if (material.order || material.shader->fades) {
        late.push_back({material.order, distance, item});
        return;
    }
    const Mesh* mesh = renderer.GetMesh().get();
    // Swapped before the kind is computed, so that all meshes with the same caster fall into one
    // run.
    if (wanted.isForShadows && mesh->caster) mesh = mesh->caster.get();
    const bool isTrifle = !renderer.castsShadow && !visuals.At(item).swarm;
    if (isTrifle && mesh->Radius() < wanted.trifles * distance) return;
    // Below a distance of 1 the limit stops shrinking, so it cannot reach zero or turn negative
    // close to the eye.
    const bool isTiny = mesh->Radius() < wanted.least * std::max(distance, 1.0f);
    // At a distance of 100 a radius of 8 exceeds 0.07 * 100 = 7, so such a model stays fine.
    const bool isFar = distance > wanted.farthest && mesh->Radius() < LARGE * distance;
    const bool isCoarse = wanted.isForShadows || (!renderer.staysFine && (isTiny || isFar));
    const DrawRun own{mesh, material.shader->look, isCoarse};
    const std::uint32_t kind = KindOf(own);
    if (kind >= runOf.size()) runOf.resize(kind + 64);
    if (!runOf[kind]) {
        solid.push_back(own);
        // The place plus one, because 0 means that the kind has no run yet.
        runOf[kind] = std::uint32_t(solid.size());
    }
    DrawRun& run = solid[runOf[kind] - 1];
    run.count += visuals.At(item).Copies();
    run.nearest = std::min(run.nearest, distance);
    plain.push_back({item, kind});
}

void DrawList::LayOut() {
    for (const DrawRun& run : solid) runOf[KindOf(run)] = 0;
    std::sort(solid.begin(), solid.end(), [](const DrawRun& a, const DrawRun& b) { return a.nearest < b.nearest; });
    std::uint32_t count = 0;
    for (std::uint32_t i = 0; i < solid.size(); ++i) {
        // Sorting has moved the runs, so the places noted by Count() no longer hold.
        runOf[KindOf(solid[i])] = i + 1;
        solid[i].first = count;
        count += solid[i].count;
        // From here on, `count` is the number of instances already written and grows back to its
        // full value below. Runs of 3 and 2 instances start at 0 and 3.
        solid[i].count = 0;
    }
    instances.resize(count);
    for (const auto [item, kind] : plain) {
        DrawRun& run = solid[runOf[kind] - 1];
        Write(item, visuals.At(item).renderer->SharedMaterial(), &instances[run.first + run.count]);
        run.count += visuals.At(item).Copies();
    }
    // Leaves the table zeroed for the next build without clearing all of it.
    for (const DrawRun& run : solid) runOf[KindOf(run)] = 0;
}

// Only neighbours in the sorted order are joined, since their sequence must survive: meshes A, A,
// B, A make three runs.
void DrawList::AddLate(bool isCoarse) {
    std::sort(late.begin(), late.end(),
              [](const Late& a, const Late& b) { return a.order != b.order ? a.order < b.order : a.distance > b.distance; });
    for (const Late& l : late) {
        const MeshRenderer& renderer = *visuals.At(l.item).renderer;
        const Material& material = renderer.SharedMaterial();
        const Mesh* mesh = renderer.GetMesh().get();
        if (fading.empty() || fading.back().mesh != mesh || fading.back().look != material.shader->look)
            fading.push_back({mesh, material.shader->look, isCoarse, std::uint32_t(instances.size())});
        std::uint32_t copies = visuals.At(l.item).Copies();
        instances.resize(instances.size() + copies);
        // Taken after the resize, which may move the instances.
        Write(l.item, material, &instances[instances.size() - copies]);
        fading.back().count += copies;
    }
}

// Writes one instance, or one for each copy of a swarm; `to` must have room for them all.
void DrawList::Write(std::uint32_t item, const Material& material, Instance* to) const {
    const Visuals::Item& it = visuals.At(item);
    // A negative world stands for the current one, found in Build().
    float paints = float(it.world < 0 ? world : it.world);
    if (!it.swarm) {
        const Visuals::Rows& rows = visuals.RowsOf(item);
        *to = {rows.x, rows.y, rows.z, material.colour, paints};
        return;
    }
    for (const SwarmRenderer::Copy& copy : it.swarm->copies) {
        // Transposed because Instance holds rows while glm stores columns; the last row is always
        // 0, 0, 0, 1 and is left out.
        Mat4 m = glm::transpose(MakeMatrix(copy.at, copy.turn, Vec3(copy.size)));
        *to++ = {m[0], m[1], m[2], material.colour * copy.colour, paints};
    }
}

}  // namespace engine
