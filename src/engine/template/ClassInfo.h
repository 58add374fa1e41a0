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

struct OperationInfo {
    using Plain = void (Object::*)();
    void Call(Object& target, const Value& argument = {}) const { call(target, operation, argument); }

    const char* name;
    Plain operation;  // of any signature; `call` and `signature` know which
    void (*call)(Object&, Plain, const Value&);
    const std::type_info* signature;  // void(A...), as a Callback<A...> must have it
};

struct FieldInfo {
    const char* name;
    bool (*read)(void* to, const Node&, Loading&);
    std::ptrdiff_t offset;
    const std::type_info* asset = nullptr;  // the class of assets that it refers to
    bool onLine = false;                    // see LineField
};

/// What templates, and calls by name, know of a class. Made by DESCRIBE.
struct ClassInfo {
    using Make = Component* (*)();
    using MakeRecord = void* (*)();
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
    const char* file;  // that describes it
    const std::type_info& type;
    const ClassInfo* base = nullptr;
    std::uint8_t hooks;     // that it fills, of enum Hook
    Make make;              // none for records and for classes that are only bases
    MakeRecord makeRecord;  // none for components
    MakeAsset makeAsset;    // for records below Asset
    std::vector<FieldInfo> fields;
    std::vector<OperationInfo> operations;

private:
    friend class ClassRegister;
    Describe describe;
    ClassInfo* next;
};

const ClassInfo* FindClass(std::string_view name);

/// A field that stands on an object's own line in templates, such as pin=top: the object gets the component that has it.
struct LineField {
    const ClassInfo* info;
    const FieldInfo* field;
};
const LineField* FindLineField(std::string_view name);

}  // namespace engine
