#pragma once
#include <cstddef>
#include <list>
#include <unordered_map>
#include <utility>

namespace pimlo {

/// Keeps up to `capacity` values. When it is full, the one whose last Get() is longest ago is removed.
template <class K, class V>
class LRUCache {
public:
    explicit LRUCache(std::size_t capacity) : capacity(capacity) { dict.reserve(capacity); }

    /// False for an empty text too, so that failed lookups are repeated.
    bool Has(const K& key) const {
        auto found = dict.find(key);
        if (found == dict.end()) return false;
        if constexpr (requires(const V& value) { value.empty(); }) return !found->second.value.empty();
        return true;
    }
    const V* Get(const K& key) {
        auto found = dict.find(key);
        if (found == dict.end()) return nullptr;
        queue.splice(queue.end(), queue, found->second.place);
        return &found->second.value;
    }
    /// Replacing the value of a key does not count as using it: only Get() does.
    const V& Add(const K& key, V value) {
        auto found = dict.find(key);
        if (found != dict.end()) return found->second.value = std::move(value);
        if (dict.size() == capacity) Remove(K(queue.front()));
        return dict.emplace(key, Entry{std::move(value), queue.insert(queue.end(), key)}).first->second.value;
    }
    void Remove(const K& key) {
        auto found = dict.find(key);
        if (found == dict.end()) return;
        queue.erase(found->second.place);
        dict.erase(found);
    }

private:
    struct Entry {
        V value;
        typename std::list<K>::iterator place;
    };
    std::unordered_map<K, Entry> dict;
    std::list<K> queue;  // least recently used first
    std::size_t capacity;
};

}  // namespace pimlo
