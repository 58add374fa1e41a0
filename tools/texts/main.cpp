// Writes the game's text table: a line for each key, a column for each language, separated by tabs.
#include <algorithm>
#include "engine/files/Files.h"
#include "engine/text/Split.h"
#include "shared/Problems.h"
#include "texts/TextFile.h"

namespace {

/// Escapes the characters that would end a cell or a line.
std::string Escaped(const std::string& text) {
    // The backslash is escaped too; otherwise a backslash followed by an n in a text would look
    // the same as an escaped line break.
    std::string cell;
    for (char c : text) {
        if (c == '\n')
            cell += "\\n";
        else if (c == '\t')
            cell += "\\t";
        else if (c == '\\')
            cell += "\\\\";
        else
            cell += c;
    }
    return cell;
}

}  // namespace

int main(int count, char** arguments) {
    if (count < 4) {
        fmt::print(stderr,
                   "build-texts OUTPUT LANGUAGES TEXTS...    writes the text table; LANGUAGES are separated by commas, such as en,ko\n");
        return 2;
    }
    Problems problems;
    std::vector<Text> texts;
    // Gathers the texts of all files first, so that CheckTexts also finds a key that occurs in two
    // of them.
    for (int i = 3; i < count; i++) std::ranges::move(ReadTexts(arguments[i], problems), std::back_inserter(texts));
    const auto parts = engine::Split(arguments[2], ",");
    const std::vector<std::string> languages(parts.begin(), parts.end());
    CheckTexts(texts, languages, problems);
    // Stopping here leaves the old table as it was. It also ensures that each text has all
    // languages, which at() below relies on.
    if (problems.ExitCode()) return problems.ExitCode();

    // Sorted by key, so the table does not depend on the order of the files.
    std::ranges::sort(texts, {}, &Text::key);
    std::string table = "KEY";
    for (const std::string& language : languages) table += "\t" + language;
    for (const Text& text : texts) {
        // The break comes before each line, so the last one is added when the table is written.
        table += "\n" + text.key;
        for (const std::string& language : languages) table += "\t" + Escaped(text.languages.at(language));
    }
    if (!engine::WriteFile(arguments[1], table + "\n")) problems.Add(arguments[1], 0, "cannot be written");
    return problems.ExitCode();
}
