#pragma once
#include <array>
#include <cstdint>
#include <span>
#include <vector>
#include "engine/draw/MeshData.h"
#include "engine/draw/frame/DrawList.h"

namespace engine::gl {

/// The buffers of all meshes on the graphics card, and the instances of the current picture.
class MeshBuffers {
public:
    /// Uploads the instances of a picture. The list must stay as it is until its runs have been drawn.
    void SetInstances(const std::vector<Instance>& instances);
    /// Draws a run. Returns the number of triangles.
    int Draw(const DrawRun& run);
    /// Draws the first small runs in one call, as many as fit, and removes them from the list. Returns the number of triangles.
    int DrawTogether(std::span<const DrawRun>& runs);
    /// Uploads a mesh before it is first seen. Small meshes need no upload, because DrawTogether() copies them for each picture.
    void Load(const Mesh& mesh, bool coarse);
    void Clear();

private:
    struct Side {  // the triangles that are visible from one sector, see Facing
        std::uint8_t facing;
        unsigned buffer;  // 0 until the mesh is drawn by itself; the same is true of the entry's array and corners
        std::vector<std::uint32_t> triangles;
    };
    struct Entry {
        std::uint32_t serial = 0;  // Mesh::serial of the mesh that it belongs to
        unsigned array = 0, corners = 0;
        std::vector<Side> sides;
    };
    Entry& Find(const Mesh& mesh, bool coarse);
    static void Upload(const MeshData& data, Entry& entry);
    static void Release(Entry& entry);
    static Side& FindSide(Entry& entry, const DrawRun& run);
    void OpenBundle();

    std::vector<Entry> entries;                     // two for each mesh number: fine and coarse
    const std::vector<Instance>* listed = nullptr;  // the same instances, for DrawTogether()
    unsigned instances = 0;
    /// The buffers for small models that are drawn together. Their corners are copied for each call.
    struct Bundle {
        unsigned array = 0, corners = 0, triangles = 0, owners = 0;
        std::vector<MeshCorner> cornerList;
        std::vector<std::uint32_t> triangleList;
        std::vector<std::array<Vec4, 5>> ownerList;
    } bundle;
};

}  // namespace engine::gl
