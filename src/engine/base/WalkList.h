#pragma once
#include <cstddef>
#include <utility>
#include <vector>

namespace engine {

/// A list that may change while it is walked. What goes leaves a hole until the last walk ends; what comes is not met
/// by walks under way, unless they ask for it. P is anything with an empty state: unique_ptr, Callback, Ref.
template <class P>
class WalkList {
public:
    void Add(P item) {
        constexpr std::size_t least = 24 / sizeof(P);  // the heap gives no smaller pieces
        if (!items.capacity()) items.reserve(least ? least : 1);
        items.push_back(std::move(item));
    }
    void Reserve(std::size_t count) { items.reserve(count); }

    /// Takes the first item out for which `is` holds.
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
    /// Items may turn empty by themselves, as a Ref does.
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
    /// For calls that cannot change the list: half the price of a walk.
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
    /// Long lists are tidied only when half of them is holes: taking many out one by one must not be quadratic.
    void Tidy() {
        if (walks || !holes || (items.size() > 64 && holes * 2 < items.size())) return;
        std::size_t to = 0;
        for (P& item : items) {
            if (!item) continue;
            if (&items[to] != &item) items[to] = std::move(item);
            ++to;
        }
        items.resize(to);
        holes = 0;
    }

    std::vector<P> items;
    unsigned walks = 0, holes = 0;
};

}  // namespace engine
