#pragma once
#include <array>
#include <cstdint>
#include <span>
#include <vector>
#include "engine/draw/MeshData.h"
#include "engine/draw/frame/DrawList.h"

namespace engine::gl {

/// The meshes on the graphics card, and the instances of the picture that is being drawn.
class MeshBuffers {
public:
    void SetInstances(const std::vector<Instance>& instances);
    /// Draws a run; gives the number of triangles.
    int Draw(const DrawRun& run);
    /// The next of some small runs in one call, as many as it can take. Drops them from the list.
    int DrawTogether(std::span<const DrawRun>& runs);
    /// Brings a mesh there before it is first seen. Small ones go there with their neighbours, picture by picture.
    void Load(const Mesh& mesh, bool coarse);
    void Clear();

private:
    struct Side {  // what is seen from there
        std::uint8_t facing;
        unsigned buffer;  // once it is drawn by itself; so are an entry's array and corners
        std::vector<std::uint32_t> triangles;
    };
    struct Entry {
        std::uint32_t serial = 0;  // of the mesh that it was made for
        unsigned array = 0, corners = 0;
        std::vector<Side> sides;
    };
    Entry& Find(const Mesh& mesh, bool coarse);
    static void Upload(const MeshData& data, Entry& entry);
    static void Release(Entry& entry);
    static Side& FindSide(Entry& entry, const DrawRun& run);
    void OpenBundle();

    std::vector<Entry> entries;  // two for each mesh number: fine and coarse
    const std::vector<Instance>* listed = nullptr;
    unsigned instances = 0;
    /// What is drawn together, copied corner by corner.
    struct Bundle {
        unsigned array = 0, corners = 0, triangles = 0, owners = 0;
        std::vector<MeshCorner> cornerList;
        std::vector<std::uint32_t> triangleList;
        std::vector<std::array<Vec4, 5>> ownerList;
    } bundle;
};

}  // namespace engine::gl
