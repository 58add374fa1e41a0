#pragma once
#include <memory>
#include <vector>

namespace pimlo {

/// Base class of objects that are kept in a ClassPool.
class ClassPoolItemBase {
public:
    virtual ~ClassPoolItemBase() = default;
    bool CanUse() const { return !use; }
    void Use() { use = true; }
    void UnUse() { use = false; }
    virtual void Clear() = 0;

private:
    bool use = false;
};

/// Pool of plain objects. Get() returns an unused one and creates a new one if all are in use.
template <class T>
class ClassPool {
public:
    explicit ClassPool(int size) {
        pool.reserve(std::size_t(size) * 2);
        for (int i = 0; i < size; i++) pool.push_back(std::make_unique<T>());
    }

    T& Get() {
        for (auto& item : pool) {
            if (item->CanUse()) return Taken(*item);
        }
        return Taken(*pool.emplace_back(std::make_unique<T>()));
    }
    void Restore(T& item) {
        item.UnUse();
        item.Clear();
    }

private:
    static T& Taken(T& item) {
        item.Use();
        return item;
    }

    std::vector<std::unique_ptr<T>> pool;
};

}  // namespace pimlo
