#include "engine/draw/gl/MeshBuffers.h"
#include <epoxy/gl.h>
#include <cstddef>
#include "engine/draw/Mesh.h"

namespace engine::gl {

static const void* Offset(std::size_t bytes) { return reinterpret_cast<const void*>(bytes); }

void MeshBuffers::Upload(const Mesh& mesh, const MeshData& data, Entry& entry) {
    Release(entry);
    entry.serial = mesh.serial;
    entry.count = int(data.triangles.size());
    glGenVertexArrays(1, &entry.array);
    glBindVertexArray(entry.array);
    glGenBuffers(1, &entry.corners);
    glBindBuffer(GL_ARRAY_BUFFER, entry.corners);
    glBufferData(GL_ARRAY_BUFFER, GLsizeiptr(data.corners.size() * sizeof(MeshCorner)), data.corners.data(), GL_STATIC_DRAW);
    glVertexAttribPointer(0, 3, GL_FLOAT, GL_FALSE, sizeof(MeshCorner), Offset(offsetof(MeshCorner, at)));
    glVertexAttribPointer(1, 4, GL_BYTE, GL_TRUE, sizeof(MeshCorner), Offset(offsetof(MeshCorner, normal)));
    glVertexAttribPointer(2, 4, GL_UNSIGNED_BYTE, GL_TRUE, sizeof(MeshCorner), Offset(offsetof(MeshCorner, colour)));
    glVertexAttribIPointer(3, 2, GL_UNSIGNED_BYTE, sizeof(MeshCorner), Offset(offsetof(MeshCorner, paint)));
    for (GLuint i = 0; i < 9; ++i) glEnableVertexAttribArray(i);
    for (GLuint i = 4; i < 9; ++i) glVertexAttribDivisor(i, 1);
    glGenBuffers(1, &entry.triangles);
    glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, entry.triangles);
    glBufferData(GL_ELEMENT_ARRAY_BUFFER, GLsizeiptr(data.triangles.size() * sizeof(std::uint32_t)), data.triangles.data(), GL_STATIC_DRAW);
}

void MeshBuffers::Release(Entry& entry) {
    if (!entry.array) return;
    glDeleteVertexArrays(1, &entry.array);
    glDeleteBuffers(1, &entry.corners);
    glDeleteBuffers(1, &entry.triangles);
    entry = {};
}

void MeshBuffers::Clear() {
    for (Entry& entry : entries) Release(entry);
    entries.clear();
    if (instances) glDeleteBuffers(1, &instances);
    instances = 0;
}

void MeshBuffers::SetInstances(const std::vector<Instance>& list) {
    if (!instances) glGenBuffers(1, &instances);
    glBindBuffer(GL_ARRAY_BUFFER, instances);
    glBufferData(GL_ARRAY_BUFFER, GLsizeiptr(list.size() * sizeof(Instance)), list.data(), GL_STREAM_DRAW);
}

MeshBuffers::Entry& MeshBuffers::Find(const Mesh& mesh, bool coarse) {
    std::size_t place = mesh.number * 2 + coarse;
    if (place >= entries.size()) entries.resize(place + 64);
    Entry& entry = entries[place];
    if (entry.serial != mesh.serial) Upload(mesh, coarse ? mesh.Coarse() : mesh.Fine(), entry);
    return entry;
}

int MeshBuffers::Draw(const DrawRun& run, bool coarse) {
    const Entry& entry = Find(*run.mesh, coarse);
    glBindVertexArray(entry.array);
    glBindBuffer(GL_ARRAY_BUFFER, instances);
    std::size_t first = run.first * sizeof(Instance);
    for (GLuint i = 0; i < 3; ++i) glVertexAttribPointer(4 + i, 4, GL_FLOAT, GL_FALSE, sizeof(Instance), Offset(first + i * sizeof(Vec4)));
    glVertexAttribPointer(7, 4, GL_FLOAT, GL_FALSE, sizeof(Instance), Offset(first + offsetof(Instance, colour)));
    glVertexAttribPointer(8, 1, GL_FLOAT, GL_FALSE, sizeof(Instance), Offset(first + offsetof(Instance, world)));
    glDrawElementsInstanced(GL_TRIANGLES, entry.count, GL_UNSIGNED_INT, nullptr, GLsizei(run.count));
    return entry.count / 3 * int(run.count);
}

}  // namespace engine::gl
