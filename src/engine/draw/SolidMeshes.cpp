/*
 * Turns recipes for solids into meshes with a fine and a coarse form, and avoids baking the same
 * shape twice. Pack bakes a list of recipes into one string of keys and meshes; Unpack reads such
 * a string into `ahead`. Get looks first by node, then by key, then in `ahead`, and bakes only if
 * all three fail. KeyOf ties these together: whatever changes a mesh has to change its key, or an
 * outdated mesh is used.
 */
#include "engine/draw/SolidMeshes.h"
#include <algorithm>
#include <cstring>
#include <future>
#include <map>
#include <optional>
#include <unordered_map>
#include "engine/base/Log.h"
#include "engine/draw/Palettes.h"
#include "engine/draw/solids/Recipe.h"
#include "engine/files/Files.h"
#include "engine/template/Node.h"

namespace engine {

// The FNV-1a hash. Passing the last result back in continues it, so the order of the parts
// matters.
static std::uint64_t Mix(std::uint64_t hash, const void* bytes, std::size_t size) {
    for (std::size_t i = 0; i < size; ++i) hash = (hash ^ static_cast<const unsigned char*>(bytes)[i]) * 1099511628211u;
    return hash;
}

/// Two recipes with the same key give the same mesh.
static std::uint64_t KeyOf(const SolidMeshes::Recipe& recipe) {
    constexpr std::uint64_t version = 7;  // one more whenever the solids themselves come out differently
    std::uint64_t key = 14695981039346656037u + version + Palettes::Version();
    // All as floats, so that the array has no padding bytes, whose content would be arbitrary. A
    // new field of Recipe that affects the mesh must be added here.
    float numbers[] = {recipe.reach, recipe.shade, recipe.detail, float(recipe.onGround), float(recipe.openSides)};
    key = Mix(key, numbers, sizeof numbers);
    // A tree of nodes lies in one piece with its root first, and the root's size covers all of it,
    // so no recursion is needed.
    for (const Node* node = recipe.shapes; node < recipe.shapes + recipe.shapes->size; ++node) {
        key = Mix(key, node->name.data(), node->name.size());
        key = Mix(key, node->value.data(), node->value.size());
        // The size tells how the nodes are nested: without it, a child and a sibling with the same
        // text would give the same key.
        key = Mix(key, &node->size, sizeof node->size);
    }
    return key;
}

struct Forms {
    MeshData fine, coarse;
};

// Pack runs this on several threads at once, so nothing that it calls may change shared state
// unguarded.
static MeshData Bake(const SolidMeshes::Recipe& recipe, float detail) {
    Problems known;  // the template told them when it was loaded
    solids::Part part = solids::ReadPart(*recipe.shapes, detail, recipe.openSides, known);
    part.reach = recipe.reach, part.strength = recipe.shade, part.onGround = recipe.onGround;
    return solids::Bake(part);
}

static Forms Bake(const SolidMeshes::Recipe& recipe) {
    constexpr float coarse = 0.5f;
    // The coarse form does not gain from a detail above 1: detail 2 gives 2 and 0.5, detail 0.6
    // gives 0.6 and 0.3.
    return {Bake(recipe, recipe.detail), Bake(recipe, coarse * std::min(1.0f, recipe.detail))};
}

// ---- the file: for each mesh its key, then corners and triangles of both its forms, each with their number before them

template <class T>
static void Put(std::string& to, const std::vector<T>& list) {
    // The elements are written as they lie in memory. So T must be trivially copyable, and the
    // reader needs the same layout and byte order.
    auto count = std::uint32_t(list.size());
    to.append(reinterpret_cast<const char*>(&count), sizeof count);
    to.append(reinterpret_cast<const char*>(list.data()), count * sizeof(T));
}

/// The next list, or none if the file ends before it does.
template <class T>
static std::optional<std::vector<T>> Take(std::string_view& from) {
    std::uint32_t count = 0;
    if (from.size() < sizeof count) return {};
    std::memcpy(&count, from.data(), sizeof count);
    from.remove_prefix(sizeof count);
    // Divides instead of multiplying, so that a huge count cannot overflow. With 10 bytes left and
    // elements of 4, a count of 2 passes and 3 does not.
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
    // An index beyond the corners would make later users read outside the list, so such a mesh is
    // refused.
    bool isWhole = std::all_of(triangles->begin(), triangles->end(), [&](std::uint32_t i) { return i < corners->size(); });
    return isWhole ? std::optional(MeshData{std::move(*corners), std::move(*triangles)}) : std::nullopt;
}

// Unpacked meshes that have not been asked for yet, by key. Get takes them out; Pack only reads
// them.
static std::unordered_map<std::uint64_t, Forms> ahead;

void SolidMeshes::Unpack(std::string file) {
    for (std::string_view rest = file; !rest.empty();) {
        std::uint64_t key = 0;
        bool hasKey = rest.size() >= sizeof key;
        if (hasKey) std::memcpy(&key, rest.data(), sizeof key), rest.remove_prefix(sizeof key);
        auto fine = hasKey ? TakeMesh(rest) : std::nullopt, coarse = fine ? TakeMesh(rest) : std::nullopt;
        // Where the next mesh begins is known only from the lengths before it, so reading stops at
        // the first broken one. Those already read are kept.
        if (!coarse) return Log::Error("the file of baked meshes is broken: what it lacks is baked anew");
        ahead[key] = {std::move(*fine), std::move(*coarse)};
    }
}

std::string SolidMeshes::Pack(const std::vector<Recipe>& recipes) {
    // Ordered by key, so equal recipes are baked once and the file does not depend on the order in
    // which they came.
    std::map<std::uint64_t, Recipe> wanted;
    for (const Recipe& recipe : recipes) wanted.insert({KeyOf(recipe), recipe});
    std::vector<std::future<Forms>> baked;
    for (const auto& [key, recipe] : wanted) {
        // A mesh known from `ahead` is merely copied when its turn comes, so it gets no thread;
        // the others each start baking at once. The iterators are kept until then, so `ahead` must
        // not change before the last get().
        auto known = ahead.find(key);
        baked.push_back(known != ahead.end() ? std::async(std::launch::deferred, [known] { return known->second; })
                                             : std::async(std::launch::async, [recipe = recipe] { return Bake(recipe); }));
    }
    std::string file;
    // The futures were added in the order of `wanted`, so both are walked in step.
    auto next = baked.begin();
    for (const auto& [key, recipe] : wanted) {
        Forms forms = (next++)->get();
        file.append(reinterpret_cast<const char*>(&key), sizeof key);
        for (const MeshData& mesh : {forms.fine, forms.coarse}) Put(file, mesh.corners), Put(file, mesh.triangles);
    }
    return file;
}

// ---- in the game

std::shared_ptr<const Mesh> SolidMeshes::Get(const Recipe& recipe) {
    static std::unordered_map<const Node*, std::shared_ptr<const Mesh>> byNode;  // templates stay where they are for the whole run
    static std::unordered_map<std::uint64_t, std::shared_ptr<const Mesh>> byKey;
    // The first call unpacks the shipped file, before anything is looked up.
    static const bool isOpen = (Unpack(Files::ReadShipped("meshes").value_or("")), true);
    // Only the node is compared here: a later call with the same node gets the first mesh,
    // whatever its other numbers. This spares walking the tree for a key each time.
    std::shared_ptr<const Mesh>& known = byNode[recipe.shapes];
    if (known || !isOpen) return known;
    // Different nodes with equal shapes and numbers meet here and share one mesh.
    std::shared_ptr<const Mesh>& shared = byKey[KeyOf(recipe)];
    if (!shared) {
        // Taken out of `ahead`, so that its lists can be moved and are not held twice.
        auto baked = ahead.extract(KeyOf(recipe));
        Forms forms = baked ? std::move(baked.mapped()) : Bake(recipe);
        shared = std::make_shared<const Mesh>(std::move(forms.fine), std::move(forms.coarse));
    }
    return known = shared;
}

}  // namespace engine
