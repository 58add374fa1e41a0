#pragma once
#include <cstddef>
#include <utility>
#include <vector>

namespace engine {

/// A list that may change while it is iterated. Removed items leave a hole until the last iteration ends. Items added meanwhile are visited
/// by EachWithNew(), but not by Each(). P is a type with an empty state: unique_ptr, Callback, Ref.
template <class P>
class WalkList {
public:
    void Add(P item) {
        constexpr std::size_t least = 24 / sizeof(P);  // smaller allocations take as much memory
        if (!items.capacity()) items.reserve(least ? least : 1);
        items.push_back(std::move(item));
    }
    void Reserve(std::size_t count) { items.reserve(count); }

    /// Removes and returns the first item for which `is` holds; returns an empty P if there is none.
    template <class F>
    P Take(F is) {
        for (P& item : items) {
            if (!item || !is(item)) continue;
            P taken = std::exchange(item, P{});
            ++holes;
            Tidy();
            return taken;
        }
        return P{};
    }
    /// Removes items that have become empty by themselves, as a Ref does when its object is destroyed.
    void DropDead() {
        holes = 0;
        for (const P& item : items) holes += !item;
        Tidy();
    }
    template <class F>
    bool Any(F is) const {
        for (const P& item : items) {
            if (item && is(item)) return true;
        }
        return false;
    }
    /// Calls `each` for every item. Twice as fast as Each(), but `each` must not change the list.
    template <class F>
    void ForAll(F each) const {
        for (const P& item : items) {
            if (item) each(*item);
        }
    }
    std::size_t Count() const { return items.size() - holes; }

    class Walk {
    public:
        Walk(WalkList& list, bool withNew) : list(list), count(list.items.size()), withNew(withNew) { ++list.walks; }
        ~Walk() {
            --list.walks;
            list.Tidy();
        }
        Walk(const Walk&) = delete;

        struct End {};
        class Iterator {
        public:
            explicit Iterator(Walk& walk) : walk(walk) { Skip(); }
            auto& operator*() const {
                P& item = walk.list.items[i];
                if constexpr (requires { *item; }) {
                    return *item;
                } else {
                    return item;
                }
            }
            Iterator& operator++() {
                ++i;
                Skip();
                return *this;
            }
            bool operator!=(End) const { return i < walk.Limit(); }

        private:
            void Skip() {
                while (i < walk.Limit() && !walk.list.items[i]) ++i;
            }
            Walk& walk;
            std::size_t i = 0;
        };
        Iterator begin() { return Iterator(*this); }
        End end() { return {}; }

    private:
        std::size_t Limit() const { return withNew ? list.items.size() : count; }
        WalkList& list;
        std::size_t count;
        bool withNew;
    };
    Walk Each() { return Walk(*this, false); }
    Walk EachWithNew() { return Walk(*this, true); }

private:
    /// Removes the holes, unless the list is being iterated. Long lists wait until half of them is holes, since removing many items one by
    /// one would otherwise take quadratic time.
    void Tidy() {
        if (walks || !holes || (items.size() > 64 && holes * 2 < items.size())) return;
        std::size_t to = 0;
        for (P& item : items) {
            if (!item) continue;
            if (&items[to] != &item) items[to] = std::move(item);
            ++to;
        }
        items.erase(items.begin() + to, items.end());
        holes = 0;
    }

    std::vector<P> items;
    unsigned walks = 0, holes = 0;
};

}  // namespace engine
