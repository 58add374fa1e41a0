#pragma once

namespace pimlo {

/// `class TableCar : public Singleton<TableCar>`: one plain object for the whole run, made when it is first asked for.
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
