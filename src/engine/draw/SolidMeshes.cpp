#include "engine/draw/SolidMeshes.h"
#include <cstring>
#include <unordered_map>
#include "engine/base/Log.h"
#include "engine/draw/Palettes.h"
#include "engine/draw/solids/Recipe.h"
#include "engine/template/Node.h"

namespace engine {

static std::uint64_t Mix(std::uint64_t hash, const void* bytes, std::size_t size) {
    for (std::size_t i = 0; i < size; ++i) hash = (hash ^ static_cast<const unsigned char*>(bytes)[i]) * 1099511628211u;
    return hash;
}

/// Two recipes with the same key give the same mesh.
static std::uint64_t KeyOf(const SolidMeshes::Recipe& recipe) {
    constexpr std::uint64_t version = 1;  // one more whenever the solids themselves come out differently
    std::uint64_t key = 14695981039346656037u + version + Palettes::Version();
    float numbers[] = {recipe.reach, recipe.shade, recipe.detail, float(recipe.onGround), float(recipe.openSides)};
    key = Mix(key, numbers, sizeof numbers);
    for (const Node* node = recipe.shapes; node < recipe.shapes + recipe.shapes->size; ++node) {
        key = Mix(key, node->name.data(), node->name.size());
        key = Mix(key, node->value.data(), node->value.size());
        key = Mix(key, &node->size, sizeof node->size);
    }
    return key;
}

static MeshData Bake(const SolidMeshes::Recipe& recipe, float detail) {
    Problems known;  // the template told them when it was loaded
    solids::Part part = solids::ReadPart(*recipe.shapes, detail, recipe.openSides, known);
    part.reach = recipe.reach, part.strength = recipe.shade, part.onGround = recipe.onGround;
    return solids::Bake(part);
}

struct BakedAhead {
    MeshData fine, coarse;
};
static std::unordered_map<std::uint64_t, BakedAhead> ahead;
static std::unordered_map<std::uint64_t, std::weak_ptr<const Mesh>> byKey;
static std::unordered_map<const Node*, std::shared_ptr<const Mesh>> byNode;  // templates stay where they are for the whole run

std::shared_ptr<const Mesh> SolidMeshes::Get(const Recipe& recipe) {
    std::shared_ptr<const Mesh>& known = byNode[recipe.shapes];
    if (known) return known;
    std::uint64_t key = KeyOf(recipe);
    if (auto shared = byKey[key].lock()) return known = shared;
    auto baked = ahead.find(key);
    if (baked == ahead.end()) baked = ahead.insert({key, {Bake(recipe, recipe.detail), Bake(recipe, coarse)}}).first;
    known = std::make_shared<const Mesh>(baked->second.fine, baked->second.coarse);
    byKey[key] = known;
    return known;
}

// The file: for each mesh its key, then corners and triangles of both its forms, each with their number before them.

template <class T>
static void Put(std::string& to, const std::vector<T>& list) {
    auto count = std::uint32_t(list.size());
    to.append(reinterpret_cast<const char*>(&count), sizeof count);
    to.append(reinterpret_cast<const char*>(list.data()), count * sizeof(T));
}

template <class T>
static bool Take(std::string_view& from, std::vector<T>& list) {
    std::uint32_t count = 0;
    if (from.size() < sizeof count) return false;
    std::memcpy(&count, from.data(), sizeof count);
    from.remove_prefix(sizeof count);
    if (from.size() / sizeof(T) < count) return false;
    list.resize(count);
    std::memcpy(static_cast<void*>(list.data()), from.data(), count * sizeof(T));
    from.remove_prefix(count * sizeof(T));
    return true;
}

std::string SolidMeshes::Pack() {
    std::string file;
    for (const auto& [key, mesh] : ahead) {
        file.append(reinterpret_cast<const char*>(&key), sizeof key);
        Put(file, mesh.fine.corners), Put(file, mesh.fine.triangles);
        Put(file, mesh.coarse.corners), Put(file, mesh.coarse.triangles);
    }
    return file;
}

void SolidMeshes::Unpack(std::string_view file) {
    while (!file.empty()) {
        std::uint64_t key = 0;
        BakedAhead mesh;
        bool whole = file.size() >= sizeof key;
        if (whole) std::memcpy(&key, file.data(), sizeof key), file.remove_prefix(sizeof key);
        whole = whole && Take(file, mesh.fine.corners) && Take(file, mesh.fine.triangles) && Take(file, mesh.coarse.corners) &&
                Take(file, mesh.coarse.triangles);
        if (!whole) return Log::Error("the file of baked meshes is broken: the rest is baked anew");
        ahead[key] = std::move(mesh);
    }
}

}  // namespace engine
