#pragma once

namespace pimlo {

/// Base of classes with one global instance, which is created at its first use: `class TableCar : public Singleton<TableCar>`
template <class T>
class Singleton {
public:
    static T& instance() {
        static T one;
        return one;
    }

protected:
    Singleton() = default;
};

}  // namespace pimlo
