#pragma once
#include <string>
#include <string_view>
#include <vector>
#include "core/singletons/SingletonSO.h"

namespace engine {
class Font;
}

namespace pimlo {

/// The fonts for a language.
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

/// Manages the language of the game and its fonts.
class LanguageSettings : public SingletonSO<LanguageSettings> {
    struct Description;

public:
    static constexpr const char* LANGUAGE_KEY = "Setting.language";  // key of the saved value; not set before the first choice

    /// Call once at program start.
    void Init();

    /// The language that the player chose. Without a choice: the language of the build, or else of the device. If the build does not offer
    /// that language, the first one it offers.
    std::string GetCurLanguage();
    /// Switches to the language and saves the choice. Uses English if the text table does not have the language.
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
    engine::Font* originHeaderFont = nullptr;  // used if the font of a language cannot be loaded
    engine::Font* originNormalFont = nullptr;
};

}  // namespace pimlo
