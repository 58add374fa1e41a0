#include "engine/draw/solids/SolidMeshes.h"
#include <algorithm>
#include <cstring>
#include <future>
#include <map>
#include <optional>
#include <ranges>
#include <unordered_map>
#include "engine/base/Log.h"
#include "engine/draw/solids/Palettes.h"
#include "engine/draw/solids/Recipe.h"
#include "engine/files/Files.h"
#include "engine/template/Node.h"

namespace engine {

static std::uint64_t Mix(std::uint64_t hash, const void* bytes, std::size_t size) {
    for (std::size_t i = 0; i < size; ++i) hash = (hash ^ static_cast<const unsigned char*>(bytes)[i]) * 1099511628211u;
    return hash;
}

/// Recipes with the same key give the same mesh.
static std::uint64_t KeyOf(const SolidMeshes::Recipe& recipe) {
    std::uint64_t key = 14695981039346656037u + Palettes::Version();
    float numbers[] = {recipe.reach, recipe.shade, recipe.detail, float(recipe.onGround), float(recipe.openSides)};
    key = Mix(key, numbers, sizeof numbers);
    for (const Node* node = recipe.shapes; node < recipe.shapes + recipe.shapes->size; ++node) {
        key = Mix(key, node->name.data(), node->name.size());
        key = Mix(key, node->value.data(), node->value.size());
        key = Mix(key, &node->size, sizeof node->size);
    }
    return key;
}

/// Both versions of a mesh.
struct Forms {
    MeshData fine, coarse;
};

static MeshData Bake(const SolidMeshes::Recipe& recipe, float detail) {
    Problems known;  // reported already when the template was loaded
    solids::Part part = solids::ReadPart(*recipe.shapes, detail, recipe.openSides, known);
    part.reach = std::max(recipe.reach, 0.01f);  // baking moves away from the surface in steps of a part of the reach
    part.strength = recipe.shade, part.onGround = recipe.onGround;
    return solids::Bake(part);
}

static Forms Bake(const SolidMeshes::Recipe& recipe) {
    constexpr float coarse = 0.5f;
    return {Bake(recipe, recipe.detail), Bake(recipe, coarse * std::min(1.0f, recipe.detail))};
}

// ---- the file: all keys with the places of their meshes; then the corners and triangles of both versions. Lists begin with their length.

template <class T>
static void Put(std::string& to, const std::vector<T>& list) {
    auto count = std::uint32_t(list.size());
    to.append(reinterpret_cast<const char*>(&count), sizeof count);
    to.append(reinterpret_cast<const char*>(list.data()), count * sizeof(T));
}

/// Takes the next list from the front. Returns nullopt if the file ends too early.
template <class T>
static std::optional<std::vector<T>> Take(std::string_view& from) {
    std::uint32_t count = 0;
    if (from.size() < sizeof count) return {};
    std::memcpy(&count, from.data(), sizeof count);
    from.remove_prefix(sizeof count);
    if (from.size() / sizeof(T) < count) return {};
    std::vector<T> list(count);
    std::copy_n(from.data(), count * sizeof(T), reinterpret_cast<char*>(list.data()));
    from.remove_prefix(count * sizeof(T));
    return list;
}

static std::optional<MeshData> TakeMesh(std::string_view& from) {
    auto corners = Take<MeshCorner>(from);
    auto triangles = corners ? Take<std::uint32_t>(from) : std::nullopt;
    if (!triangles) return {};
    bool isWhole = std::all_of(triangles->begin(), triangles->end(), [&](std::uint32_t i) { return i < corners->size(); });
    return isWhole ? std::optional(MeshData{std::move(*corners), std::move(*triangles)}) : std::nullopt;
}

/// An entry in the file's list: the key of a mesh and the byte at which it begins.
struct Place {
    std::uint64_t key, start;
};
static std::unordered_map<std::uint64_t, std::string_view> stored;  // by key: the bytes of both versions of a mesh

void SolidMeshes::Open(std::string_view file) {
    stored.clear();
    std::string_view rest = file;
    const auto places = Take<Place>(rest);
    if (!places && !file.empty()) return Log::Error("the file of baked meshes is broken: all are baked anew");
    if (!places) return;
    std::size_t end = file.size();  // the list is sorted by place
    for (const Place& place : std::views::reverse(*places)) {
        if (place.start > end) continue;
        stored[place.key] = file.substr(place.start, end - place.start);
        end = place.start;
    }
}

static std::optional<Forms> Stored(std::uint64_t key) {
    const auto found = stored.find(key);
    if (found == stored.end()) return {};
    const std::string bytes = Files::Copy(found->second);
    std::string_view from = bytes;
    auto fine = TakeMesh(from), coarse = fine ? TakeMesh(from) : std::nullopt;
    if (coarse) return Forms{std::move(*fine), std::move(*coarse)};
    Log::Error("the file of baked meshes is broken: what it lacks is baked anew");
    return {};
}

std::string SolidMeshes::Pack(const std::vector<Recipe>& recipes) {
    std::map<std::uint64_t, std::future<Forms>> baked;
    for (const Recipe& recipe : recipes) {
        std::future<Forms>& forms = baked[KeyOf(recipe)];
        // Each mesh gets a thread. When the system refuses more of them, get() bakes the rest.
        if (!forms.valid()) forms = std::async([recipe] { return Bake(recipe); });
    }
    std::vector<Place> places;
    std::string meshes;
    for (auto& [key, result] : baked) {
        places.push_back({key, sizeof(std::uint32_t) + baked.size() * sizeof(Place) + meshes.size()});
        const Forms forms = result.get();
        for (const MeshData* mesh : {&forms.fine, &forms.coarse}) Put(meshes, mesh->corners), Put(meshes, mesh->triangles);
    }
    std::string file;
    Put(file, places);
    return file + meshes;
}

// ---- in the game

/// Casts the shadow of a block or, with half the height, of a road slab. Slightly smaller, so that it does not shade the neighbours.
static std::shared_ptr<const Mesh> PlainBox(bool isSlab) {
    static std::shared_ptr<const Mesh> boxes[2];
    if (boxes[isSlab]) return boxes[isSlab];
    const float height = isSlab ? 0.46f : 1;
    solids::Part part;
    part.pieces.push_back({solids::Box({0.98f, height, 0.98f}, 0, 0, zero3), MakeMatrix({0, -height / 2 - 0.01f, 0}, noRotation, one3)});
    return boxes[isSlab] = std::make_shared<const Mesh>(solids::Bake(part));
}

std::shared_ptr<const Mesh> SolidMeshes::Get(const Recipe& recipe) {
    // Nodes keep their addresses, since templates are never destroyed.
    static std::unordered_map<const Node*, std::shared_ptr<const Mesh>> byNode;
    static std::unordered_map<std::uint64_t, std::shared_ptr<const Mesh>> byKey;
    static const bool isOpen = (Open(Files::MapShipped("meshes")), true);
    std::shared_ptr<const Mesh>& known = byNode[recipe.shapes];
    if (known || !isOpen) return known;
    std::shared_ptr<const Mesh>& shared = byKey[KeyOf(recipe)];
    if (!shared) {
        auto baked = Stored(KeyOf(recipe));
        Forms forms = baked ? std::move(*baked) : Bake(recipe);
        auto mesh = std::make_shared<Mesh>(std::move(forms.fine), std::move(forms.coarse));
        if (recipe.openSides >= 0) mesh->caster = PlainBox(mesh->LocalBounds().low.y > -0.5f);
        shared = mesh;
    }
    return known = shared;
}

}  // namespace engine
