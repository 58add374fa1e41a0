#pragma once
#include "engine/scene/SceneObject.h"
#include "engine/template/ClassInfo.h"
#include "engine/template/Resources.h"

namespace pimlo {

/// Settings asset with one global instance, loaded from the content: `LanguageSettings` from "Settings/LanguageSettings".
/// If the file is missing, all fields keep their default values.
template <class T>
class SingletonSO : public engine::Asset {
public:
    static T& instance() {
        if (!held) held = FindOrMake();
        return *held;
    }
    static bool IsExistInstance() { return held; }

private:
    static T* FindOrMake() {
        std::string path = std::string("Settings/") + engine::ClassOf<T>()->name;
        if (T* found = engine::Resources::Load<T>(path)) return found;
        return &engine::Resources::Add<T>(path, std::make_unique<T>());
    }

    static inline T* held = nullptr;  // assets stay for the whole run
};

}  // namespace pimlo
