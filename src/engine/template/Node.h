#pragma once
#include <cstdint>
#include <string>
#include <string_view>
#include <vector>
#include "engine/template/Problems.h"

namespace engine {

/// A piece of a template: an object, a component, a field or an item of a list. Its items follow it in memory.
class Node {
public:
    enum class Kind : std::uint8_t { Object, Component, Field, Item };

    std::string_view name;   // of the object, component class or field
    std::string_view value;  // of the field; of an item: its value, or its class where a list mixes classes
    std::string_view file;   // where it was written
    std::uint32_t line = 0;
    std::uint32_t size = 1;  // with everything below
    Kind kind = Kind::Object;
    bool optional = false;  // a parameter that may also be a field: no error if it is none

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

    mutable const void* known = nullptr;  // what the name means, once looked up
};

}  // namespace engine
