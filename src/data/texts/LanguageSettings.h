#pragma once
#include <functional>
#include <string>
#include <string_view>
#include <vector>

#include "core/singletons/SingletonSO.h"

namespace pimlo {

/// Chooses the language, and the fonts that can write it.
class LanguageSettings : public SingletonSO<LanguageSettings> {
    struct Description;

public:
    /// Once, at the program's start.
    void Init();

    /// The one the player chose, else the first that fits: the build's, then the device's, then the first that we offer.
    std::string GetCurLanguage();
    /// English when the text table does not know it.
    void SetCurLanguage(std::string_view language);
    std::vector<std::string> GetAllLanguageCodes() const;
    std::vector<std::string> GetAvailableLanguageCodes() const;  // those that the build offers
};

}  // namespace pimlo
