#pragma once
#include <cstdint>
#include <memory>
#include <string>
#include <string_view>
#include <typeinfo>
#include <vector>
#include "engine/base/WalkList.h"
#include "engine/math/Math.h"
#include "engine/scene/Component.h"
#include "engine/scene/Value.h"

namespace engine {

class Follower;

/// Null for classes without a DESCRIBE, such as interfaces.
const ClassInfo* FindClass(const std::type_info& type);
bool IsKindOf(const ClassInfo& kind, const ClassInfo& base);
template <class T>
const ClassInfo* ClassOf() {
    static const ClassInfo* const info = FindClass(typeid(T));
    return info;
}

/// What happens to an object's placement when its parent changes.
enum class Placing { KeepWorld, KeepLocal, Reset };

/// An object in the world, with a name, a placement, children and components.
class SceneObject final : public Object {
public:
    explicit SceneObject(std::string name);
    ~SceneObject() override;

    std::string name, tag;

    int Layer() const { return layer; }
    void SetLayer(int layer);
    void SetLayerOfAll(int layer);  // also on everything below, inactive objects included

    // ---- activity
    bool IsActive() const { return activeInTree; }
    bool IsSelfActive() const { return active; }
    bool IsDestroyed() const { return doomed; }  // Destroy() was called; the object stays usable until the frame is drawn
    void SetActive(bool on);

    // ---- the tree
    SceneObject* Parent() const { return parent; }
    SceneObject& Root();
    void SetParent(SceneObject* parent, Placing placing = Placing::KeepWorld);
    bool IsBelow(const SceneObject& other) const;  // true for `other` itself, too
    static inline std::uint32_t adoptions = 1;     // incremented whenever an object changes its parent, so that caches can notice
    auto Children() { return children.Each(); }    // the loop may destroy or move the children
    void ReserveChildren(std::size_t count) { children.Reserve(count); }  // avoids allocations where many children come and go
    std::size_t ChildCount() const { return children.Count(); }
    SceneObject* ChildAt(std::size_t index);
    SceneObject* Child(std::string_view path);  // "A/B/C"; like the next two, finds inactive children, too
    SceneObject* ChildWithPart(std::string_view partOfName);
    SceneObject* ChildWithTag(std::string_view tag);

    // ---- components, by class, base class or interface
    bool Hears(Hook contact) const { return hooks & contact; }  // whether a component of this object overrides that hook
    auto Components() { return components.Each(); }
    template <class T>
    T& Add() {
        return static_cast<T&>(Add(*ClassOf<T>()));
    }
    Component& Add(const ClassInfo& info);
    template <class T>
    T* Get();
    template <class T>
    std::vector<T*> GetAll();
    template <class T>
    T& GetOrAdd() {
        T* found = Get<T>();
        return found ? *found : Add<T>();
    }
    template <class T>
    T* GetAbove();  // searches this object, then its parents
    template <class T>
    T* GetBelow(bool withInactive = false);  // searches this object, then everything below it
    template <class T>
    std::vector<T*> GetAllBelow(bool withInactive = false);
    template <class T>
    void AddAllBelow(std::vector<T*>& to, bool withInactive = false);

    /// Calls an operation by name on every component that describes it. Returns whether there was one.
    bool Send(std::string_view operation);
    bool Send(std::string_view operation, const Value& argument);

    // ---- placement; changes take effect at once, also for children and ray casts
    Vec3 LocalPosition() const { return localPosition; }
    Quat LocalRotation() const { return localRotation; }
    Vec3 LocalScale() const { return localScale; }
    Vec3 LocalEuler() const;
    void SetLocalPosition(const Vec3& position);
    void SetLocalRotation(const Quat& rotation);
    void SetLocalScale(const Vec3& scale);
    void SetLocalEuler(const Vec3& angles);

    Vec3 Position() const { return Vec3(WorldMatrix()[3]); }
    Quat Rotation() const {
        if (stale) Refresh();
        return worldRotation;
    }
    Vec3 Euler() const;
    Vec3 WorldScale() const;
    void SetPosition(const Vec3& position);
    void SetRotation(const Quat& rotation);
    void SetEuler(const Vec3& angles);
    void Place(const Vec3& position, const Quat& rotation);

    void Move(Vec3 delta) { SetPosition(Position() + delta); }  // in world space
    void Turn(Vec3 angles);                                     // about its own axes, in degrees
    void TurnInWorld(Vec3 angles);
    void LookAt(Vec3 point, Vec3 up = up3);  // turns +z towards the point

    Vec3 Forward() const { return Rotation() * forward3; }
    Vec3 Up() const { return Rotation() * up3; }
    Vec3 Right() const { return Rotation() * right3; }
    Vec3 ToWorld(Vec3 point) const { return TransformPoint(WorldMatrix(), point); }
    Vec3 ToLocal(const Vec3& point) const;
    const Mat4& WorldMatrix() const {
        if (stale) Refresh();
        return worldMatrix;
    }

private:
    friend class Component;
    friend class Follower;
    friend class Template;
    friend class TemplateCopy;
    friend class World;

    void Refresh() const;
    void Moved();     // marks the placement here and below as out of date
    void NoteMove();  // reports a move to the followers

    // Ordered such that the members that every move touches are close together.
    mutable bool stale = false;  // the world placement is out of date, as are all below this object
    std::uint8_t hooks = 0;      // bits of all components that it ever had
    bool active = true, activeInTree = false;
    bool doomed = false;  // Destroy() was called
    bool closed = false;  // inactive for good; the last hooks are being called
    int layer = 0;
    Follower* followers = nullptr;
    WalkList<std::unique_ptr<SceneObject>> children;
    SceneObject* parent = nullptr;
    Vec3 localPosition{0}, localScale{1};
    Quat localRotation = noRotation;
    mutable Quat worldRotation = noRotation;
    mutable Mat4 worldMatrix{1};
    WalkList<std::unique_ptr<Component>> components;
};

template <class T>
T* ComponentAs(Component& component) {
    if constexpr (std::is_base_of_v<Component, T>) {
        if (const ClassInfo* wanted = ClassOf<T>()) { return IsKindOf(component.Class(), *wanted) ? static_cast<T*>(&component) : nullptr; }
    }
    return dynamic_cast<T*>(&component);
}

template <class T>
T* SceneObject::Get() {
    for (Component& component : Components()) {
        if (T* found = ComponentAs<T>(component)) return found;
    }
    return nullptr;
}

template <class T>
std::vector<T*> SceneObject::GetAll() {
    std::vector<T*> all;
    for (Component& component : Components()) {
        if (T* found = ComponentAs<T>(component)) all.push_back(found);
    }
    return all;
}

template <class T>
T* SceneObject::GetAbove() {
    for (SceneObject* object = this; object; object = object->parent) {
        if (T* found = object->Get<T>()) return found;
    }
    return nullptr;
}

template <class T>
T* SceneObject::GetBelow(bool withInactive) {
    if (!activeInTree && !withInactive) return nullptr;
    if (T* found = Get<T>()) return found;
    for (SceneObject& child : Children()) {
        if (T* found = child.GetBelow<T>(withInactive)) return found;
    }
    return nullptr;
}

template <class T>
void SceneObject::AddAllBelow(std::vector<T*>& to, bool withInactive) {
    if (!activeInTree && !withInactive) return;
    for (Component& component : Components()) {
        if (T* found = ComponentAs<T>(component)) to.push_back(found);
    }
    for (SceneObject& child : Children()) child.AddAllBelow(to, withInactive);
}

template <class T>
std::vector<T*> SceneObject::GetAllBelow(bool withInactive) {
    std::vector<T*> all;
    AddAllBelow(all, withInactive);
    return all;
}

}  // namespace engine
