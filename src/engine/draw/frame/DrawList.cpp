/*
 * Turns the items that a camera sees into runs of instances, each run sharing mesh, look, form and
 * facing. Count sends solid items to `plain` and to a draft of their run, and the others to
 * `late`. Only when all are counted does LayOut know how long each run is, so that it can give it
 * a place in `instances` and fill it. AddLate then appends the late ones in their own order, so it
 * has to come last.
 */
#include "engine/draw/frame/DrawList.h"
#include <algorithm>
#include <numeric>
#include "engine/draw/Mesh.h"
#include "engine/draw/MeshRenderer.h"
#include "engine/draw/RenderSettings.h"
#include "engine/draw/frame/Visuals.h"
#include "engine/draw/solids/Palettes.h"

namespace engine {

// Each look must be below this, or KindOf would give two kinds the same number.
constexpr std::uint32_t lookCount = 4;
// Share of the distance: the outline of a model with at least this radius is noticeable, such as that of a cloud.
constexpr float LARGE = 0.07f;

constexpr std::uint32_t WORTH_A_CALL = 500;  // triangles: runs with fewer share a draw call
// Links between drafts hold the index plus one, so that 0 can mean the end and fresh entries of
// firstOf are empty.
constexpr std::uint32_t none = 0;

// A number for mesh, look and form together: mesh 3, look 1, coarse gives (3 * 4 + 1) * 2 + 1 =
// 27. Facing is not part of it and has to be compared as well.
static std::uint32_t KindOf(const DrawRun& run) { return (run.mesh->number * lookCount + run.look) * 2 + run.isCoarse; }

const MeshData& DrawRun::Data() const { return isCoarse ? mesh->Coarse() : mesh->Fine(); }

static std::uint32_t Triangles(const DrawRun& run) { return run.count * std::uint32_t(run.Data().triangles.size() / 3); }

// Depends on the count, so it is meaningful only once all items are counted.
bool DrawRun::IsSmall() const { return look == Shader::Lit && count <= MOST_TOGETHER && Triangles(*this) < WORTH_A_CALL; }

void DrawList::Build(const std::vector<std::uint32_t>& items, Vec3 eye, Vec3 along, const DetailLimits& wanted, Vec3 parallel) {
    plain.clear(), late.clear(), solid.clear(), fading.clear(), drafts.clear();
    world = std::max(0, Palettes::FindWorld(RenderSettings::world));
    for (std::uint32_t item : items) Count(item, {eye, parallel}, along, wanted);
    LayOut();
    AddLate({eye, parallel}, wanted.least > 0);
}

// Tells from which side the model is seen, so that items in one run share it. A `parallel` other
// than zero is one direction for all items; otherwise it goes from the item to the eye.
std::uint8_t DrawList::Eye::Facing(std::uint32_t item, const Mesh& mesh) const {
    const bool isParallel = parallel != zero3;
    if (const SwarmRenderer* swarm = visuals.At(item).swarm) {
        const Vec3 way = isParallel ? parallel : at - visuals.CentreOf(item);
        // Seen from close by, the copies of a swarm show different sides, so no single direction
        // holds for them.
        const bool isNear = !isParallel && visuals.RadiusOf(item) > Facing::largest * glm::length(way);
        return isNear || !swarm->IsUpright() ? Facing::all : Facing::Of(way);
    }
    const Visuals::Rows& rows = visuals.RowsOf(item);
    // The axes of the object, read back from the rows.
    const Vec3 x(rows.x.x, rows.y.x, rows.z.x), y(rows.x.y, rows.y.y, rows.z.y), z(rows.x.z, rows.y.z, rows.z.z);
    const float volume = glm::dot(x, glm::cross(y, z));
    if (volume <= 0) return Facing::all;  // flat or mirrored
    const Vec3 way = isParallel ? parallel : at - visuals.CentreOf(item);
    // Brings the direction into the model's own space with the inverse matrix, written as cross
    // products over the volume. At scale 2 the volume is 8 and y cross z is 4 long, so 6 along x
    // becomes 6 * 4 / 8 = 3.
    const Vec3 own = Vec3(glm::dot(way, glm::cross(y, z)), glm::dot(way, glm::cross(z, x)), glm::dot(way, glm::cross(x, y))) / volume;
    if (!isParallel && mesh.Radius() > Facing::largest * glm::length(own)) return Facing::all;
    return Facing::Of(own);
}

void DrawList::Count(std::uint32_t item, const Eye& eye, Vec3 along, const DetailLimits& wanted) {
    const MeshRenderer& renderer = *visuals.At(item).renderer;
    const Material& material = renderer.SharedMaterial();
    if (!material.shader) return;
    // Measured along the view and not straight to the eye, so it can be negative for what lies
    // behind.
    float distance = glm::dot(visuals.CentreOf(item) - eye.at, along);
    const SwarmRenderer* swarm = visuals.At(item).swarm;
    const bool isSolid = !material.shader->fades || (material.colour.a >= 1 && !swarm);  // copies have an alpha of their own
    if (material.order || !isSolid) {
        late.push_back({material.order, distance, item});
        return;
    }
    const Mesh* mesh = renderer.GetMesh().get();
    if (wanted.isForShadows && mesh->caster) mesh = mesh->caster.get();
    if (renderer.isTrifle && mesh->Radius() < wanted.trifles * distance) return;
    float largest = 1;  // of the copies, since dust grows
    if (swarm) {
        for (const SwarmRenderer::Copy& copy : swarm->copies) largest = std::max(largest, copy.size);
    }
    // The distance counts as at least 1, so that the limit does not vanish close by. With `least`
    // 0.01, a radius of 0.5 is tiny at distance 60, where the limit is 0.6, but not at 40.
    const bool isTiny = mesh->Radius() * largest < wanted.least * std::max(distance, 1.0f);
    const bool isFar = distance > wanted.farthest && mesh->Radius() < LARGE * distance;
    // Shadows take the coarse form even of models that otherwise stay fine.
    const bool isCoarse = wanted.isForShadows || (!renderer.staysFine && (isTiny || isFar));
    const std::uint32_t draft = DraftOf({mesh, material.shader->look, isCoarse, eye.Facing(item, *mesh)});
    DrawRun& run = drafts[draft].run;
    run.count += visuals.At(item).Copies();
    run.nearest = std::min(run.nearest, distance);
    plain.push_back({item, draft});
}

// Finds the draft for such a run or starts one. Drafts of one kind form a chain from firstOf, in
// which they differ by facing; a new one goes to the front.
std::uint32_t DrawList::DraftOf(const DrawRun& own) {
    const std::uint32_t kind = KindOf(own);
    if (kind >= firstOf.size()) firstOf.resize(kind + 64);
    for (std::uint32_t next = firstOf[kind]; next != none; next = drafts[next - 1].next)
        if (drafts[next - 1].run.facing == own.facing) return next - 1;
    drafts.push_back({own, firstOf[kind]});
    return (firstOf[kind] = std::uint32_t(drafts.size())) - 1;
}

void DrawList::LayOut() {
    // Empties just the entries that were used, so the table need not be wiped as a whole for the
    // next list.
    for (const Draft& draft : drafts) firstOf[KindOf(draft.run)] = none;
    order.resize(drafts.size());
    std::iota(order.begin(), order.end(), 0);
    // Small runs come first and so lie side by side in `instances`, where they can share a draw
    // call. The others go from near to far, so that the depth test can reject more of what is
    // hidden.
    const auto large = std::partition(order.begin(), order.end(), [&](std::uint32_t i) { return drafts[i].run.IsSmall(); });
    std::sort(large, order.end(), [&](std::uint32_t a, std::uint32_t b) { return drafts[a].run.nearest < drafts[b].run.nearest; });
    std::uint32_t count = 0;
    for (std::uint32_t i : order) {
        drafts[i].place = std::uint32_t(solid.size());
        solid.push_back(drafts[i].run);
        // Each run starts where the one before ends: counts of 3 and 2 give starts 0 and 3, and 5
        // instances. The count is then set to 0 and serves as the place to write next, reaching
        // its old value when all are written.
        solid.back().first = count;
        count += solid.back().count;
        solid.back().count = 0;
    }
    instances.resize(count);
    for (const auto [item, draft] : plain) {
        DrawRun& run = solid[drafts[draft].place];
        Write(item, visuals.At(item).renderer->SharedMaterial(), &instances[run.first + run.count]);
        run.count += visuals.At(item).Copies();
    }
}

/// Fading models are drawn twice, the first time only their depth. So they are coarse wherever any model may be, even from close by.
void DrawList::AddLate(const Eye& eye, bool isCoarse) {
    // By order first, then from far to near, as blending needs.
    std::sort(late.begin(), late.end(),
              [](const Late& a, const Late& b) { return a.order != b.order ? a.order < b.order : a.distance > b.distance; });
    for (const Late& l : late) {
        const MeshRenderer& renderer = *visuals.At(l.item).renderer;
        const Material& material = renderer.SharedMaterial();
        const Mesh* mesh = renderer.GetMesh().get();
        const bool isPoor = isCoarse && !renderer.staysFine;
        const DrawRun own{mesh, material.shader->look, isPoor, eye.Facing(l.item, *mesh), std::uint32_t(instances.size())};
        // Joins an item only to the run just before it, because the sorted order must hold: A, B,
        // A makes three runs.
        if (fading.empty() || KindOf(fading.back()) != KindOf(own) || fading.back().facing != own.facing) fading.push_back(own);
        std::uint32_t copies = visuals.At(l.item).Copies();
        instances.resize(instances.size() + copies);
        // Taken after the resize, which may move the list.
        Write(l.item, material, &instances[instances.size() - copies]);
        fading.back().count += copies;
    }
}

void DrawList::Write(std::uint32_t item, const Material& material, Instance* to) const {
    const Visuals::Item& it = visuals.At(item);
    float paints = float(it.world < 0 ? world : it.world);
    if (!it.swarm) {
        const Visuals::Rows& rows = visuals.RowsOf(item);
        *to = {rows.x, rows.y, rows.z, material.colour, paints};
        return;
    }
    for (const SwarmRenderer::Copy& copy : it.swarm->copies) {
        // Transposed so that the first three vectors are the rows, as in Visuals::Rows.
        Mat4 m = glm::transpose(MakeMatrix(copy.at, copy.turn, Vec3(copy.size)));
        *to++ = {m[0], m[1], m[2], material.colour * copy.colour, paints};
    }
}

}  // namespace engine
