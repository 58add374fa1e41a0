/*
 * Keeps meshes in OpenGL buffers and draws runs of their instances. SetInstances() must come
 * first, as both ways of drawing read its list. Draw() handles one run by instancing, with corners
 * uploaded once per mesh and triangles once per facing. DrawTogether() instead copies the corners
 * of several runs into one bundle and draws them in a single call. Find() and FindSide() keep what
 * both ways share: an entry per mesh and detail, with a list of triangles per facing.
 */
#include "engine/draw/gl/MeshBuffers.h"
#include <GLES3/gl3.h>
#include <algorithm>
#include <cstddef>
#include "engine/draw/Mesh.h"
#include "engine/draw/gl/Shaders.h"

namespace engine::gl {

static const void* Offset(std::size_t bytes) { return reinterpret_cast<const void*>(bytes); }

/// Tells the bound vertex array how the corners in the bound buffer are laid out.
static void DescribeCorners() {
    glVertexAttribPointer(0, 3, GL_FLOAT, GL_FALSE, sizeof(MeshCorner), Offset(offsetof(MeshCorner, at)));
    glVertexAttribPointer(1, 4, GL_BYTE, GL_TRUE, sizeof(MeshCorner), Offset(offsetof(MeshCorner, normal)));
    glVertexAttribPointer(2, 4, GL_UNSIGNED_BYTE, GL_TRUE, sizeof(MeshCorner), Offset(offsetof(MeshCorner, colour)));
    // Stays an integer in the shader, while the normal and the colour are scaled to fractions.
    glVertexAttribIPointer(3, 2, GL_UNSIGNED_BYTE, sizeof(MeshCorner), Offset(offsetof(MeshCorner, paint)));
    for (GLuint i = 0; i < 4; ++i) glEnableVertexAttribArray(i);
}

// Replaces the whole contents and leaves the buffer bound. The binding of GL_ELEMENT_ARRAY_BUFFER
// belongs to the bound vertex array, so the right array must be bound before triangles are filled
// in.
template <class T>
static void Fill(GLenum target, unsigned buffer, const std::vector<T>& list, GLenum use) {
    glBindBuffer(target, buffer);
    glBufferData(target, GLsizeiptr(list.size() * sizeof(T)), list.data(), use);
}

void MeshBuffers::Upload(const MeshData& data, Entry& entry) {
    glGenVertexArrays(1, &entry.array);
    glBindVertexArray(entry.array);
    glGenBuffers(1, &entry.corners);
    Fill(GL_ARRAY_BUFFER, entry.corners, data.corners, GL_STATIC_DRAW);
    DescribeCorners();
    // These five advance once per instance. Their pointers are left to Draw(), since they differ
    // between runs.
    for (GLuint i = 4; i < 9; ++i) glEnableVertexAttribArray(i), glVertexAttribDivisor(i, 1);
}

void MeshBuffers::Release(Entry& entry) {
    // Without an array there are no buffers to delete: Draw() fills those of the sides only after
    // Upload().
    if (entry.array) {
        glDeleteVertexArrays(1, &entry.array);
        glDeleteBuffers(1, &entry.corners);
        for (const Side& side : entry.sides) glDeleteBuffers(1, &side.buffer);
    }
    entry = {};
}

void MeshBuffers::Clear() {
    for (Entry& entry : entries) Release(entry);
    entries.clear();
    if (instances) glDeleteBuffers(1, &instances);
    instances = 0;
    if (!bundle.array) return;
    glDeleteVertexArrays(1, &bundle.array);
    for (const unsigned* buffer : {&bundle.corners, &bundle.triangles, &bundle.owners}) glDeleteBuffers(1, buffer);
    bundle = {};
}

// Keeps a pointer to the list, which DrawTogether() reads again, so the list must stay alive and
// unchanged until the drawing is done.
void MeshBuffers::SetInstances(const std::vector<Instance>& list) {
    listed = &list;
    if (!instances) glGenBuffers(1, &instances);
    Fill(GL_ARRAY_BUFFER, instances, list, GL_STREAM_DRAW);
}

// Each mesh has two neighbouring places: number 5 uses 10, and 11 for its coarse form. A different
// serial means that the place held another mesh, whose buffers are released. Growing the list
// invalidates references to entries returned earlier.
MeshBuffers::Entry& MeshBuffers::Find(const Mesh& mesh, bool coarse) {
    std::size_t place = mesh.number * 2 + coarse;
    if (place >= entries.size()) entries.resize(place + 64);
    Entry& entry = entries[place];
    if (entry.serial != mesh.serial) Release(entry), entry.serial = mesh.serial;
    return entry;
}

// Uploads the corners ahead of the first Draw(), except for small meshes. The triangles wait until
// a run tells the facing.
void MeshBuffers::Load(const Mesh& mesh, bool coarse) {
    const DrawRun alone{.mesh = &mesh, .look = Shader::Lit, .isCoarse = coarse, .count = 1};
    if (Entry& entry = Find(mesh, coarse); !entry.array && !alone.IsSmall()) Upload(alone.Data(), entry);
}

// Chooses the triangles for a facing once and keeps them. Adding a side may move the others, so
// the reference holds only until the next call for this entry.
MeshBuffers::Side& MeshBuffers::FindSide(Entry& entry, const DrawRun& run) {
    const auto known = std::ranges::find(entry.sides, run.facing, &Side::facing);
    if (known != entry.sides.end()) return *known;
    return entry.sides.emplace_back(run.facing, 0, Facing::TrianglesSeen(run.Data(), run.facing));
}

int MeshBuffers::Draw(const DrawRun& run) {
    Entry& entry = Find(*run.mesh, run.isCoarse);
    Side& side = FindSide(entry, run);
    if (!entry.array) Upload(run.Data(), entry);
    glBindVertexArray(entry.array);
    if (!side.buffer) {
        glGenBuffers(1, &side.buffer);
        Fill(GL_ELEMENT_ARRAY_BUFFER, side.buffer, side.triangles, GL_STATIC_DRAW);
    }
    // The sides of a mesh share one vertex array, which may still hold the triangles of another
    // side.
    glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, side.buffer);
    glBindBuffer(GL_ARRAY_BUFFER, instances);
    // OpenGL ES 3.0 cannot start at a given instance, so the pointers themselves are moved to the
    // first instance of the run.
    std::size_t first = run.first * sizeof(Instance);
    for (GLuint i = 0; i < 3; ++i) glVertexAttribPointer(4 + i, 4, GL_FLOAT, GL_FALSE, sizeof(Instance), Offset(first + i * sizeof(Vec4)));
    glVertexAttribPointer(7, 4, GL_FLOAT, GL_FALSE, sizeof(Instance), Offset(first + offsetof(Instance, colour)));
    glVertexAttribPointer(8, 1, GL_FLOAT, GL_FALSE, sizeof(Instance), Offset(first + offsetof(Instance, world)));
    glDrawElementsInstanced(GL_TRIANGLES, int(side.triangles.size()), GL_UNSIGNED_INT, nullptr, GLsizei(run.count));
    // The number of triangles drawn: 36 indices and 5 copies give 12 * 5 = 60.
    return int(side.triangles.size()) / 3 * int(run.count);
}

// The vertex array remembers the layout and the buffers by name, so later calls just refill them.
// Here attribute 4 is the owner, which each corner carries itself, as nothing is instanced.
void MeshBuffers::OpenBundle() {
    glGenVertexArrays(1, &bundle.array);
    for (unsigned* buffer : {&bundle.corners, &bundle.triangles, &bundle.owners}) glGenBuffers(1, buffer);
    glBindVertexArray(bundle.array);
    glBindBuffer(GL_ARRAY_BUFFER, bundle.corners);
    DescribeCorners();
    glVertexAttribIPointer(4, 1, GL_UNSIGNED_SHORT, sizeof(MeshCorner), Offset(offsetof(MeshCorner, owner)));
    glEnableVertexAttribArray(4);
    glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, bundle.triangles);
}

// Takes runs from the front of `runs` until the next one would exceed MOST_TOGETHER owners, so the
// caller can repeat the call until none are left. `runs` must not be empty, and its first run is
// taken without a check, so that run must fit by itself.
int MeshBuffers::DrawTogether(std::span<const DrawRun>& runs) {
    // References, so that the names which OpenBundle() creates below are visible here.
    auto& [array, cornerBuffer, triangleBuffer, ownerBuffer, corners, triangles, owners] = bundle;
    corners.clear(), triangles.clear(), owners.clear();
    do {
        const DrawRun& run = runs.front();
        const std::vector<MeshCorner>& own = run.Data().corners;
        const Side& side = FindSide(Find(*run.mesh, run.isCoarse), run);
        for (std::uint32_t i = run.first; i < run.first + run.count; ++i) {
            const auto start = std::uint32_t(corners.size());
            corners.insert(corners.end(), own.begin(), own.end());
            for (std::uint32_t k = start; k < corners.size(); ++k) corners[k].owner = std::uint16_t(owners.size());
            // Indices of the mesh start at 0 and are shifted to its copy: if 24 corners came
            // before, corner 2 becomes 26.
            for (std::uint32_t corner : side.triangles) triangles.push_back(start + corner);
            const Instance& instance = (*listed)[i];
            owners.push_back({instance.x, instance.y, instance.z,
                              Vec4(instance.colour.r, instance.colour.g, instance.colour.b, instance.colour.a), Vec4(instance.world)});
        }
        runs = runs.subspan(1);
    } while (!runs.empty() && owners.size() + runs.front().count <= MOST_TOGETHER);
    // The runs are already taken from `runs` here, so a caller's loop still advances.
    if (triangles.empty()) return 0;
    if (!array) OpenBundle();
    glBindVertexArray(array);
    Fill(GL_ARRAY_BUFFER, cornerBuffer, corners, GL_STREAM_DRAW);
    Fill(GL_ELEMENT_ARRAY_BUFFER, triangleBuffer, triangles, GL_STREAM_DRAW);
    glBindBufferBase(GL_UNIFORM_BUFFER, ownersBinding, ownerBuffer);
    owners.resize(MOST_TOGETHER);  // the shader's uniform block has a fixed size
    Fill(GL_UNIFORM_BUFFER, ownerBuffer, owners, GL_STREAM_DRAW);
    glDrawElements(GL_TRIANGLES, int(triangles.size()), GL_UNSIGNED_INT, nullptr);
    return int(triangles.size()) / 3;
}

}  // namespace engine::gl
