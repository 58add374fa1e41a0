#pragma once
#include <string>
#include "engine/base/Object.h"

namespace engine {

/// The one argument of an operation called by name.
struct Value {
    Value() = default;
    Value(double number) : number(number) {}
    Value(float number) : number(number) {}
    Value(int number) : number(number) {}
    Value(bool yes) : number(yes) {}
    Value(const char* text) : text(text) {}
    Value(std::string text) : text(std::move(text)) {}
    Value(Object* object) : object(object) {}

    double number = 0;
    std::string text;
    Ref<Object> object;
};

}  // namespace engine
