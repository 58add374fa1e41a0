#pragma once
#include <cstddef>
#include <cstdint>
#include <string>
#include <string_view>
#include <typeinfo>
#include <vector>
#include "engine/scene/Value.h"

namespace engine {

class Asset;
class Component;
class Node;
struct Loading;

/// A member function that can be called by name.
struct OperationInfo {
    using Plain = void (Object::*)();
    void Call(Object& target, const Value& argument = {}) const { call(target, operation, argument); }

    const char* name;
    Plain operation;  // cast from its real type: call it through `call`, or through a Callback that matches `signature`
    void (*call)(Object&, Plain, const Value&);
    const std::type_info* signature;  // void(A...); must match that of a Callback<A...> that is bound to it
};

/// A member that templates can set.
struct FieldInfo {
    const char* name;
    bool (*read)(void* to, const Node&, Loading&);
    std::ptrdiff_t offset;                  // in bytes, from the beginning of the component or record
    const std::type_info* asset = nullptr;  // for references to assets: the class of the asset
    bool onLine = false;                    // can be set on an object's own line, see LineField
};

/// Describes a class for templates and for calls by name. Created by DESCRIBE and DESCRIBE_RECORD.
struct ClassInfo {
    using Make = Component* (*)();
    using MakeRecord = void* (*)();
    /// Two pointers to a new asset: to its own class, for reading the fields, and to its base Asset.
    struct MadeAsset {
        void* record;
        Asset* asset;
    };
    using MakeAsset = MadeAsset (*)();
    using Describe = void (*)(ClassInfo&);
    ClassInfo(const char* name, const std::type_info& type, std::uint8_t hooks, Describe describe, Make make, MakeRecord makeRecord,
              MakeAsset makeAsset = nullptr, const char* file = __builtin_FILE());

    const OperationInfo* FindOperation(std::string_view name) const;
    const FieldInfo* FindField(std::string_view name) const;

    const char* name;
    const char* file;  // the source file that contains the DESCRIBE
    const std::type_info& type;
    const ClassInfo* base = nullptr;  // the nearest described base class
    std::uint8_t hooks;               // the hooks that the class overrides, of enum Hook
    Make make;                        // null for records; returns null for abstract classes
    MakeRecord makeRecord;            // null for components
    MakeAsset makeAsset;              // null for records that do not derive from Asset
    std::vector<FieldInfo> fields;
    std::vector<OperationInfo> operations;

private:
    friend class ClassRegister;
    Describe describe;
    ClassInfo* next;
};

const ClassInfo* FindClass(std::string_view name);

/// A field of a component that templates set on the object's own line, such as pin=top. If the object has no such component, it gets one.
struct LineField {
    const ClassInfo* info;
    const FieldInfo* field;
};
const LineField* FindLineField(std::string_view name);

}  // namespace engine
