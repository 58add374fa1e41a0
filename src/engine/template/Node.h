#pragma once
#include <cstdint>
#include <string>
#include <string_view>
#include <vector>
#include "engine/template/Problems.h"

namespace engine {

/// An element of a template: an object, a component, a field or a list item. The elements below it follow it in memory.
class Node {
public:
    enum class Kind : std::uint8_t { Object, Component, Field, Item };

    std::string_view name;   // of the object, component class or field
    std::string_view value;  // of the field; of an item: its value, or its class where a list mixes classes
    std::string_view file;   // the source file, for messages
    std::uint32_t line = 0;
    std::uint32_t size = 1;  // number of nodes, this one and everything below it
    Kind kind = Kind::Object;
    bool optional = false;  // given as a parameter of a piece: no error if there is no such field

    class Iterator {
    public:
        explicit Iterator(const Node* node) : node(node) {}
        const Node& operator*() const { return *node; }
        Iterator& operator++() {
            node += node->size;
            return *this;
        }
        bool operator!=(const Iterator& other) const { return node != other.node; }

    private:
        const Node* node;
    };
    Iterator begin() const { return Iterator(this + 1); }
    Iterator end() const { return Iterator(this + size); }
    const Node* Find(std::string_view field) const;

    mutable const void* known = nullptr;  // caches what the name refers to: a ClassInfo or a FieldInfo
};

}  // namespace engine
