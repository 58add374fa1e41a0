/*
 * Reads a tab-separated table of texts and finds them by key in the current language. A single
 * static table holds everything: Current() loads it at first use and again after Reload() or
 * SetLoader(), which only mark it as not loaded. Find() combines the key's row with the column
 * that FindColumn() chose last. The language is kept by name across a reload, because its column
 * may be another one in the new table.
 */
#include "engine/ui/TextTable.h"
#include <algorithm>
#include <map>
#include "engine/base/Log.h"
#include "engine/scene/World.h"

namespace engine {

namespace {

/// The loaded table.
struct Table {
    TextTable::Loader loader = nullptr;
    bool isLoaded = false;
    std::vector<std::string> languages;
    std::map<std::string, std::vector<std::string>, std::less<>> texts;  // by key, one for each language
    std::string language;
    std::size_t column = 0;  // of the current language
};

// A backslash before "n" or "t" gives a line break or a tab, and before another character that
// character itself. A backslash at the very end of the cell is kept.
std::string WithoutEscapes(std::string_view cell) {
    std::string text;
    for (std::size_t i = 0; i < cell.size(); i++) {
        const bool escaped = cell[i] == '\\' && i + 1 < cell.size();
        if (!escaped)
            text += cell[i];
        else if (const char c = cell[++i]; c == 'n')
            text += '\n';
        else
            text += c == 't' ? '\t' : c;
    }
    return text;
}

std::vector<std::string> Cells(std::string_view line) {
    if (line.ends_with('\r')) line.remove_suffix(1);
    std::vector<std::string> cells;
    while (true) {
        const std::size_t tab = line.find('\t');
        // The line is split before escapes are resolved, so a tab written as an escape stays
        // inside its cell.
        cells.push_back(WithoutEscapes(line.substr(0, tab)));
        if (tab == std::string_view::npos) return cells;
        line.remove_prefix(tab + 1);
    }
}

void FindColumn(Table& table) {
    const auto found = std::find(table.languages.begin(), table.languages.end(), table.language);
    table.column = found == table.languages.end() ? 0 : std::size_t(found - table.languages.begin());
}

void Load(Table& table) {
    // Set even if the loader then returns nothing, so that the error is logged once and not at
    // each look-up until the next Reload().
    table.isLoaded = true;
    table.languages.clear();
    table.texts.clear();
    const auto bytes = table.loader ? table.loader("Localization") : std::nullopt;
    if (!bytes) {
        Log::Error("There is no text table: keys will show in place of texts");
        return;
    }
    for (std::string_view rest = *bytes; !rest.empty();) {
        const std::size_t end = std::min(rest.find('\n'), rest.size());
        std::vector<std::string> cells = Cells(rest.substr(0, end));
        rest.remove_prefix(std::min(end + 1, rest.size()));
        const std::string key = cells.front();
        cells.erase(cells.begin());
        // The first line with more than one cell names the languages. Of two rows with the same
        // key, the later one replaces the earlier.
        if (table.languages.empty())
            table.languages = std::move(cells);
        else if (!key.empty())
            table.texts[key] = std::move(cells);
    }
    FindColumn(table);
}

/// The table, even if it has not been loaded yet. For functions that change it.
Table& TheTable() {
    static Table table;
    return table;
}

Table& Current() {
    Table& table = TheTable();
    if (!table.isLoaded) Load(table);
    return table;
}

const std::string* Find(std::string_view key) {
    const Table& table = Current();
    const auto found = table.texts.find(key);
    if (found == table.texts.end()) return nullptr;
    const std::vector<std::string>& texts = found->second;
    // A row that is too short, or an empty cell, falls back to the first language: with column 2
    // and only the cells "Yes" and "Ja", the result is "Yes".
    const std::size_t column = table.column < texts.size() && !texts[table.column].empty() ? table.column : 0;
    return column < texts.size() ? &texts[column] : nullptr;
}

}  // namespace

void TextTable::SetLoader(Loader loader) {
    TheTable().loader = loader;
    Reload();
}

bool TextTable::HasLoader() { return TheTable().loader; }
void TextTable::Reload() { TheTable().isLoaded = false; }

const std::vector<std::string>& TextTable::Languages() { return Current().languages; }
const std::string& TextTable::Language() { return Current().language; }

void TextTable::SetLanguage(std::string_view language) {
    Table& table = Current();
    if (table.language == language) return;
    table.language = language;
    // Must come before the message, so that receivers that call Get() already find the texts of
    // the new language.
    FindColumn(table);
    world.SendToAll("OnLocalize");
}

std::string TextTable::Get(std::string_view key) {
    const std::string* text = Find(key);
    return text ? *text : std::string(key);
}

}  // namespace engine
