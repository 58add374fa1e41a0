#pragma once
#include <cstdint>
#include <vector>
#include "engine/draw/DrawList.h"
#include "engine/draw/MeshData.h"

namespace engine::gl {

/// The meshes on the graphics card, and the instances of the picture that is being drawn.
class MeshBuffers {
public:
    void SetInstances(const std::vector<Instance>& instances);
    /// Draws a run; gives the number of triangles.
    int Draw(const DrawRun& run, bool coarse);
    /// Brings a mesh there before it is first seen.
    void Load(const Mesh& mesh, bool coarse) { Find(mesh, coarse); }
    void Clear();

private:
    struct Entry {
        std::uint32_t serial = 0;  // of the mesh that it was made for
        unsigned array = 0, corners = 0, triangles = 0;
        int count = 0;
    };
    Entry& Find(const Mesh& mesh, bool coarse);
    void Upload(const Mesh& mesh, const MeshData& data, Entry& entry);
    static void Release(Entry& entry);

    std::vector<Entry> entries;  // two for each mesh number: fine and coarse
    unsigned instances = 0;
};

}  // namespace engine::gl
