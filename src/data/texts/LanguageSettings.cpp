/*
 * Decides which language applies, saves the player's choice and puts the matching fonts behind the
 * two shared font references. A switch runs through SetCurLanguage(): text table first, then the
 * saved setting, then SetFonts(), which ends by announcing the change as an event. Fonts that fail
 * to load are remembered in the saved settings by role, "head" or "norm", and the original fonts
 * stand in for them.
 */
#include "data/texts/LanguageSettings.h"
#include <algorithm>
#include "core/G.h"
#include "core/config/CDSettings.h"
#include "core/events/EventCreator.h"
#include "core/services/DeviceService.h"
#include "data/resources/ResourceAssetService.h"
#include "data/storage/EncryptedPlayerPrefs.h"
#include "engine/template/Describe.h"
#include "engine/text/Split.h"
#include "engine/ui/Font.h"
#include "engine/ui/TextTable.h"

using engine::Font;
using engine::TextTable;

namespace pimlo {

DESCRIBE_RECORD(FontInfo) { FIELDS(languageName, headerFontName, normalFontName); }

DESCRIBE_RECORD(BundleInfo) { FIELDS(fontName, bundleName); }

DESCRIBE_RECORD(LanguageSettings) { FIELDS(fontInfos, embededFontNames, bundleFontNames); }

namespace {

bool Has(const std::vector<std::string>& list, std::string_view text) { return std::find(list.begin(), list.end(), text) != list.end(); }

// An empty setting gives an empty list, which GetCurLanguage() takes as no restriction.
std::vector<std::string> OfferedLanguages() {
    const std::string& codes = CDSettings::config().availableLanguages;
    if (codes.empty()) return {};
    const auto parts = engine::Split(codes, ",");
    return {parts.begin(), parts.end()};
}

// Must run before the text table is used here. A loader that is already set stays.
void NeedTextTable() {
    if (!TextTable::HasLoader()) TextTable::SetLoader(&G::LoadLocalization);
}

}  // namespace

// Must run before SetFonts() swaps anything, since it records the fonts to fall back on.
void LanguageSettings::Init() {
    fontHeader = ResourceAssetService::Load<Font>("Font/Font_Ref_Header");
    fontNormal = ResourceAssetService::Load<Font>("Font/Font_Ref_Normal");
    originHeaderFont = fontHeader->DynamicFont();
    originNormalFont = fontNormal->DynamicFont();
}

std::string LanguageSettings::GetCurLanguage() {
    NeedTextTable();
    // A saved choice is returned without touching the text table; only the path below sets the
    // table's language.
    if (std::string chosen = EncryptedPlayerPrefs::GetString(LANGUAGE_KEY); !chosen.empty()) return chosen;

    std::string language = CDSettings::config().language;
    if (language.empty()) language = DeviceService::impl->GetLanguageCode();
    const std::vector<std::string> offered = OfferedLanguages();
    // With "ko,en" on offer and "fr" on the device, the result is "ko".
    if (!offered.empty() && !Has(offered, language)) language = offered.front();
    TextTable::SetLanguage(language);
    return language;
}

void LanguageSettings::SetCurLanguage(std::string_view language) {
    NeedTextTable();
    if (!fontHeader) Init();
    // Checked before saving, so an unknown code never reaches the saved setting.
    if (!Has(TextTable::Languages(), language)) language = "en";
    TextTable::SetLanguage(language);
    EncryptedPlayerPrefs::SetString(LANGUAGE_KEY, language);
    // Comes last because SetFonts() picks the fonts by the text table's language and sends the
    // event with the saved one.
    SetFonts();
}

std::vector<std::string> LanguageSettings::GetAllLanguageCodes() const {
    std::vector<std::string> codes;
    for (const FontInfo& info : fontInfos) codes.push_back(info.languageName);
    return codes;
}

std::vector<std::string> LanguageSettings::GetAvailableLanguageCodes() const {
    std::vector<std::string> codes = OfferedLanguages();
    // Drops languages without a font entry: "en,fr,de" with entries for en and de gives en, de.
    std::erase_if(codes, [all = GetAllLanguageCodes()](const std::string& code) { return !Has(all, code); });
    return codes;
}

void LanguageSettings::SetFonts() {
    // A language without an entry keeps the fonts in use, but the event is still sent.
    const auto info = std::ranges::find(fontInfos, TextTable::Language(), &FontInfo::languageName);
    if (info != fontInfos.end()) {
        // Both fonts are fetched before either is swapped, so one that currently serves the other
        // role can be reused.
        Font* const header = GetFont("head", info->headerFontName);
        Font* const normal = GetFont("norm", info->normalFontName);
        // An empty value erases an earlier failure, so that font may be tried again later.
        EncryptedPlayerPrefs::SetString("_failed_font_head", header ? "" : info->headerFontName);
        EncryptedPlayerPrefs::SetString("_failed_font_norm", normal ? "" : info->normalFontName);
        fontHeader->SetDynamicFont(header ? header : originHeaderFont);
        fontNormal->SetDynamicFont(normal ? normal : originNormalFont);
    }
    G::DispatchEvent(EventCreator::ChangeLanguage(GetCurLanguage()));
}

/// A font that could not be loaded is not tried again until another font was loaded in its place.
Font* LanguageSettings::GetFont(const std::string& type, const std::string& fontName) const {
    if (Font* const current = FindFontInCurFonts(fontName)) return current;
    if (EncryptedPlayerPrefs::GetString("_failed_font_" + type) == fontName) return nullptr;
    return LoadFont(fontName);
}

Font* LanguageSettings::FindFontInCurFonts(const std::string& fontName) const {
    for (Font* const font : {fontHeader->DynamicFont(), fontNormal->DynamicFont()}) {
        if (font->Name() == fontName) return font;
    }
    return nullptr;
}

// Embedded fonts take precedence over bundles. A name in neither list gives null, which SetFonts()
// records as a failure.
Font* LanguageSettings::LoadFont(const std::string& fontName) const {
    if (Has(embededFontNames, fontName)) return ResourceAssetService::Load<Font>(fontName, "Font/Embeded");
    const auto bundle = std::ranges::find(bundleFontNames, fontName, &BundleInfo::fontName);
    return bundle == bundleFontNames.end() ? nullptr : ResourceAssetService::Load<Font>(fontName, bundle->bundleName);
}

}  // namespace pimlo
