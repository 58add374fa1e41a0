/*
 * Turns text specs into texts and picks the text table to use. Get() splits a spec into lines,
 * GetTextMulti() splits a line into a format and its arguments, and GetTextSingle() looks up each
 * piece that starts with "@". ReadTable() is separate from this path: it checks the table's header
 * and line count before handing it out.
 */
#include "data/texts/Localization2.h"
#include <algorithm>
#include <vector>
#include "data/files/StreamingAssetService.h"
#include "data/storage/UserStorage.h"
#include "engine/base/Log.h"
#include "engine/files/Files.h"
#include "engine/text/Format.h"
#include "engine/text/Split.h"
#include "engine/ui/TextTable.h"

namespace pimlo {

std::string Localization2::Get(std::string_view spec) {
    if (spec.find('|') == spec.npos) return GetTextSingle(spec);  // the usual case
    std::string lines;
    for (std::string_view line : engine::Split(spec, "|||")) {
        // The pieces are views into the spec, so only the first one starts at its address and gets
        // no line break before it.
        if (line.data() != spec.data()) lines += '\n';
        lines += GetTextMulti(line);
    }
    return lines;
}

std::string Localization2::GetTextMulti(std::string_view format) {
    const std::vector<std::string_view> fields = engine::Split(format, "|");
    const std::string text = GetTextSingle(fields[0]);
    // The first field is the format, so nine fields mean eight arguments. With ten, the text comes
    // back without its arguments filled in.
    if (fields.size() == 1 || fields.size() > 9) return text;

    std::vector<std::string> words;
    for (std::size_t i = 1; i < fields.size(); i++) words.push_back(GetTextSingle(fields[i]));
    return engine::FormatAll(text, std::vector<engine::FormatArgument>(words.begin(), words.end()));
}

std::string Localization2::GetTextSingle(std::string_view part) {
    return part.starts_with('@') ? engine::TextTable::Get(part) : std::string(part);
}

/// Detects truncated downloads. Newer tables have more lines than the shipped one; missing lines would show as keys.
static bool IsWhole(const std::string& table) {
    // If the shipped table cannot be read, it counts as zero lines and any table passes.
    const std::string shipped = engine::Files::ReadShipped("l10n").value_or("");
    return std::ranges::count(table, '\n') >= std::ranges::count(shipped, '\n');
}

std::optional<std::string> Localization2::ReadTable() {
    auto table = ReadRequiredAsset("l10n");
    // A missing table is passed on as it is. With 1000 line breaks in the shipped table, one with
    // 900 counts as damaged and one with 1000 passes.
    if (!table || (table->starts_with("KEY\t") && IsWhole(*table))) return table;
    engine::Log::Error("The text table is damaged, the one shipped with the game takes its place");
    UserStorage::Setting::l10nVersion = 0;  // so that the next start fetches the current one again
    return StreamingAssetService::impl->ReadBytes("l10n", true);
}

}  // namespace pimlo
