#pragma once
#include <optional>
#include <string>
#include <string_view>
#include <type_traits>
#include <vector>
#include "data/storage/EncryptedPlayerPrefs.h"

namespace pimlo {

/// Base class of all saved values, which keeps a list of them in the order of their declaration.
class SavedBase {
public:
    SavedBase(const SavedBase&) = delete;
    virtual ~SavedBase() = default;
    /// Gives all values their start value for a new player.
    static void ResetAll() {
        for (SavedBase* saved : All()) saved->Reset();
    }

protected:
    SavedBase() { All().push_back(this); }
    virtual void Reset() = 0;

private:
    static std::vector<SavedBase*>& All() {
        static std::vector<SavedBase*> all;
        return all;
    }
};

/// A value that is kept between program runs. Use it like a variable; every assignment is saved:
///
///     if (UserStorage::Setting::push) UserStorage::Setting::sfxVolume = 0.5f;
template <class T>
class Saved : public SavedBase {
public:
    /// `fallback` is the value while nothing is saved. `reset` is the start value for a new player; without it, ResetAll() keeps the value.
    Saved(const char* key, T fallback, std::optional<T> reset = {}) : key(key), fallback(std::move(fallback)), reset(std::move(reset)) {}

    operator T() const { return Get(); }
    Saved& operator=(const T& value) {
        Set(value);
        return *this;
    }
    T Get() const;
    virtual void Set(const T& value);

protected:
    virtual T Fallback() const { return fallback; }
    void Reset() override {
        if (reset) Set(*reset);
    }

private:
    const char* const key;
    const T fallback;
    const std::optional<T> reset;
};

template <class T>
T Saved<T>::Get() const {
    using Store = EncryptedPlayerPrefs;
    if (!Store::HasKey(key)) return Fallback();
    if constexpr (std::is_same_v<T, bool>)
        return Store::GetBool(key);
    else if constexpr (std::is_same_v<T, int>)
        return Store::GetInt(key);
    else if constexpr (std::is_same_v<T, float>)
        return Store::GetFloat(key);
    else if constexpr (std::is_same_v<T, std::string>)
        return Store::GetString(key);
    else if constexpr (std::is_same_v<T, std::vector<int>>)
        return Store::GetIntArray(key);
    else
        return Store::GetStringArray(key);
}

template <class T>
void Saved<T>::Set(const T& value) {
    using Store = EncryptedPlayerPrefs;
    if constexpr (std::is_same_v<T, bool>)
        Store::SetBool(key, value);
    else if constexpr (std::is_same_v<T, int>)
        Store::SetInt(key, value);
    else if constexpr (std::is_same_v<T, float>)
        Store::SetFloat(key, value);
    else if constexpr (std::is_same_v<T, std::string>)
        Store::SetString(key, value);
    else if constexpr (std::is_same_v<T, std::vector<int>>)
        Store::SetIntArray(key, value);
    else
        Store::SetStringArray(key, value);
}

}  // namespace pimlo
