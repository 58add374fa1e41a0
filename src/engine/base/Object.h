#pragma once
#include <cassert>
#include <concepts>
#include <cstddef>
#include <cstdint>
#include <type_traits>

namespace engine {

using Id = std::uint32_t;  // 0 is no object; ids are never reused

/// Tells which objects are alive, with one bit for every id ever given out. Ref relies on it.
class Living {
public:
    static bool Has(Id id) { return bits[id / 64] >> (id % 64) & 1; }
    static Id Add();
    static void Remove(Id id) { bits[id / 64] &= ~(std::uint64_t{1} << id % 64); }

private:
    static std::uint64_t* bits;
};

/// Base of everything that can be destroyed while other code still holds a `Ref` to it.
class Object {
public:
    Object() : id(Living::Add()) {}
    Object(const Object&) = delete;
    Object& operator=(const Object&) = delete;
    virtual ~Object() { Living::Remove(id); }

    const Id id;
};

/// A weak reference: reads as null from the moment the object is destroyed. T may be incomplete where a Ref is only stored.
template <class T>
class Ref {
public:
    Ref() = default;
    Ref(std::nullptr_t) {}
    Ref(T* object) : object(object), id(IdOf(object)) {}
    template <class U>
    requires std::convertible_to<U*, T*> Ref(const Ref<U>& other) : object(other.Get()), id(object ? other.id : 0) {}

    T* Get() const { return Living::Has(id) ? object : nullptr; }
    explicit operator bool() const { return Living::Has(id); }
    T* operator->() const {
        assert(Living::Has(id));
        return object;
    }
    T& operator*() const {
        assert(Living::Has(id));
        return *object;
    }
    Id Key() const { return id; }  // the object's id, for use as a map key; remains after the object is destroyed

    friend bool operator==(const Ref& a, const Ref& b) { return a.Get() == b.Get(); }
    friend bool operator==(const Ref& a, const T* b) { return a.Get() == b; }

private:
    template <class U>
    friend class Ref;

    static Id IdOf(T* object) {
        if (!object) return 0;
        if constexpr (std::is_base_of_v<Object, T>) {
            return object->id;
        } else {
            return dynamic_cast<const Object&>(*object).id;  // T is an interface that does not derive from Object itself
        }
    }

    T* object = nullptr;
    Id id = 0;
};

}  // namespace engine
