/*
 * Implements the saved settings that do more than store a value, and the edits of saved lists.
 * Volume and Quality store a new value before they dispatch its event, so whoever reads the
 * setting on that event finds the new one. Lists are read as a copy, changed and assigned back,
 * because only the assignment writes to the store.
 */
#include "data/storage/UserStorage.h"
#include <algorithm>
#include "core/G.h"
#include "core/config/CDSettings.h"
#include "core/events/EventCreator.h"
#include "data/texts/LanguageSettings.h"

namespace pimlo {

namespace {

template <class T>
bool Has(const std::vector<T>& list, const T& item) {
    return std::find(list.begin(), list.end(), item) != list.end();
}

// Adds the item without looking for duplicates; callers that need unique entries check for the
// item first.
template <class T>
void Append(Saved<std::vector<T>>& saved, const T& item) {
    std::vector<T> list = saved;
    list.push_back(item);
    saved = list;
}

void Remove(Saved<std::vector<int>>& saved, int item) {
    std::vector<int> list = saved;
    const auto found = std::find(list.begin(), list.end(), item);
    // Nothing was removed, so the write is skipped.
    if (found == list.end()) return;
    list.erase(found);
    saved = list;
}

}  // namespace

// Reached by assignment and by ResetAll() alike, since both go through the virtual Set().
void UserStorage::Volume::Set(const float& value) {
    Saved::Set(value);
    G::DispatchEvent(this == &Setting::sfxVolume ? EventCreator::ChangeSfxVolume(value) : EventCreator::ChangeBgmVolume(value));
}

void UserStorage::Quality::Set(const float& value) {
    // While nothing is saved, Get() gives the default, so setting the default then neither writes
    // nor sends.
    if (value == Get()) return;
    Saved::Set(value);
    G::DispatchEvent(EventCreator::ChangeGameQuality(value));
}

float UserStorage::GetDefaultGameQuality() {
    if (defaultGameQuality < 0) defaultGameQuality = QUALITY_HIGH;
    return defaultGameQuality;
}

// Outside Korea only push counts, giving 3 or 0. In Korea push without pushNight gives 2, and
// pushNight without push gives 1.
int UserStorage::Setting::GetPushStatus() {
    if (!G::IsKorea()) return push ? 3 : 0;
    return (push ? 2 : 0) + (pushNight ? 1 : 0);
}

void UserStorage::Setting::SetPushStatus(int status) {
    push = IsPush(status);
    pushNight = IsPushNight(status);
}

std::string UserStorage::Setting::GetCurLanguage() { return LanguageSettings::instance().GetCurLanguage(); }
void UserStorage::Setting::SetCurLanguage(std::string_view language) { LanguageSettings::instance().SetCurLanguage(language); }

bool UserStorage::IsStructChanged() { return !EncryptedPlayerPrefs::HasKey("Setting.push"); }

void UserStorage::Clear() {
    SavedBase::ResetAll();
    // clientVersion has no reset value, so ResetAll() leaves it alone.
    Setting::clientVersion = CDSettings::instance().version;
}

void UserStorage::Clear(const std::string& name, const std::string& faceUrl) {
    // Must come first, because it resets name and faceUrl as well.
    Clear();
    User::name = name;
    User::faceUrl = faceUrl;
}

bool UserStorage::HasKey_Tutorial(const std::string& id) { return Has(Game::tutorial.Get(), id); }
void UserStorage::SetKey_Tutorial(const std::string& id) { Append(Game::tutorial, id); }

bool UserStorage::HasKey_NewCars(int id) { return Has(Game::newCars.Get(), id); }
void UserStorage::SetKey_NewCars(int id) {
    if (!HasKey_NewCars(id)) Append(Game::newCars, id);
}
void UserStorage::DelKey_NewCars(int id) { Remove(Game::newCars, id); }

bool UserStorage::HasKey_NewPets(int id) { return Has(Game::newPets.Get(), id); }
void UserStorage::SetKey_NewPets(int id) {
    if (!HasKey_NewPets(id)) Append(Game::newPets, id);
}
void UserStorage::DelKey_NewPets(int id) { Remove(Game::newPets, id); }

}  // namespace pimlo
