#pragma once
#include <functional>
#include <string>
#include <string_view>
#include <unordered_map>
#include "engine/base/Object.h"

namespace engine {
class SceneObject;
}

namespace pimlo {

/// Objects created by a build, by the uid of their record.
class UidMap {
public:
    engine::SceneObject* Find(std::string_view uid) const {
        auto found = objects.find(uid);
        return found == objects.end() ? nullptr : found->second.Get();
    }
    /// Replaces an earlier object with the same uid.
    void Add(std::string_view uid, engine::Ref<engine::SceneObject> object) { objects.insert_or_assign(std::string(uid), object); }

private:
    struct Hash : std::hash<std::string_view> {
        using is_transparent = void;
    };
    std::unordered_map<std::string, engine::Ref<engine::SceneObject>, Hash, std::equal_to<>> objects;
};

}  // namespace pimlo
