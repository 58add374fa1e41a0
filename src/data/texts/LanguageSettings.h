#pragma once
#include <string>
#include <string_view>
#include <vector>
#include "core/singletons/SingletonSO.h"

namespace engine {
class Font;
}

namespace pimlo {

/// Which fonts write a language.
struct FontInfo {
    struct Description;
    std::string languageName;
    std::string headerFontName;
    std::string normalFontName;
};

/// A font that comes from an asset bundle.
struct BundleInfo {
    struct Description;
    std::string fontName;
    std::string bundleName;
};

/// Chooses the language, and the fonts that can write it.
class LanguageSettings : public SingletonSO<LanguageSettings> {
    struct Description;

public:
    static constexpr const char* LANGUAGE_KEY = "Setting.language";  // a saved entry; none before the first choice

    /// Once, at the program's start.
    void Init();

    /// The one that the player chose; else the build's, else the device's, if we offer it; else the first that we offer.
    std::string GetCurLanguage();
    /// English, when the text table does not know it.
    void SetCurLanguage(std::string_view language);

    std::vector<std::string> GetAllLanguageCodes() const;
    std::vector<std::string> GetAvailableLanguageCodes() const;  // those that this build offers, in its order

private:
    void SetFonts();
    engine::Font* GetFont(const std::string& type, const std::string& fontName) const;
    engine::Font* FindFontInCurFonts(const std::string& fontName) const;
    engine::Font* LoadFont(const std::string& fontName) const;

    std::vector<FontInfo> fontInfos;
    std::vector<std::string> embededFontNames;
    std::vector<BundleInfo> bundleFontNames;

    // All labels use these two; changing the font behind them changes every label.
    engine::Font* fontHeader = nullptr;
    engine::Font* fontNormal = nullptr;
    engine::Font* originHeaderFont = nullptr;
    engine::Font* originNormalFont = nullptr;
};

}  // namespace pimlo
