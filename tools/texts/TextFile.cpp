/*
 * Reads the game's texts and checks them for completeness. ReadTexts opens an entry at each key
 * and adds the language lines below it to the latest entry, so the order of lines matters.
 * CheckTexts then compares the entries, which may come from several files, with each other and
 * with the list of languages. Both report problems and carry on, so one run shows them all.
 */
#include "texts/TextFile.h"
#include <algorithm>
#include <set>
#include <sstream>
#include "engine/files/Files.h"
#include "engine/text/Split.h"
#include "shared/Problems.h"

namespace {

const char* const BLANKS = " \t\r";

/// Replaces each "\n" by a line break.
std::string WithLineBreaks(std::string_view words) {
    std::string text(words);
    for (auto at = text.find("\\n"); at != std::string::npos; at = text.find("\\n", at)) text.replace(at, 2, "\n");
    return text;
}

/// Returns the placeholders of a text, such as "{0}" or "{1:00}", in any order: it may differ between languages.
std::multiset<std::string> Placeholders(const std::string& text) {
    std::multiset<std::string> found;
    for (auto from = text.find('{'); from != std::string::npos; from = text.find('{', from + 1)) {
        // The braces are part of the result: "{0} of {1}" gives "{0}" and "{1}". As a multiset it
        // also counts repeats, so a placeholder used twice in one language has to occur twice in
        // the others.
        found.insert(text.substr(from, text.find('}', from) - from + 1));
    }
    return found;
}

}  // namespace

std::vector<Text> ReadTexts(const std::string& file, Problems& problems) {
    const auto content = engine::ReadFile(file);
    if (!content) {
        problems.Add(file, 0, "cannot be read");
        return {};
    }
    std::vector<Text> texts;
    std::istringstream lines(*content);
    int number = 0;
    for (std::string line; std::getline(lines, line);) {
        number++;
        line = std::string(engine::Trimmed(line));
        if (line.empty() || line[0] == '#') continue;
        if (line[0] == '@') {
            if (line.find_first_of(BLANKS) != std::string::npos) problems.Add(file, number, "a key has to be alone on its line");
            // A faulty key is added as well, so that the language lines below it do not end up
            // with the key before.
            texts.push_back({file, number, line, {}});
            continue;
        }
        const auto blank = line.find_first_of(BLANKS);
        // The line is already trimmed, so one without a blank is a language that has no text.
        if (texts.empty() || blank == std::string::npos) {
            problems.Add(file, number, "neither a key nor a language with its text: {}", line);
            continue;
        }
        const std::string language = line.substr(0, blank);
        const std::string_view words = engine::Trimmed(std::string_view(line).substr(blank));
        // On a second text for the same language, emplace changes nothing: the first is kept.
        if (!texts.back().languages.emplace(language, WithLineBreaks(words)).second) {
            problems.Add(file, number, "{} has two texts in \"{}\"", texts.back().key, language);
        }
    }
    return texts;
}

void CheckTexts(const std::vector<Text>& texts, const std::vector<std::string>& languages, Problems& problems) {
    // Points into `texts`, which must not change while this is in use.
    std::map<std::string, const Text*> seen;
    for (const Text& text : texts) {
        const auto [first, isNew] = seen.emplace(text.key, &text);
        // The first place stays in the map, so a third copy is also reported against the first.
        if (!isNew) problems.Add(text.file, text.line, "{} is already in {}:{}", text.key, first->second->file, first->second->line);

        for (const std::string& language : languages) {
            if (!text.languages.contains(language)) problems.Add(text.file, text.line, "{} has no text in \"{}\"", text.key, language);
        }
        for (const auto& [language, words] : text.languages) {
            if (std::find(languages.begin(), languages.end(), language) == languages.end()) {
                problems.Add(text.file, text.line, "{}: \"{}\" is not one of the game's languages", text.key, language);
            }
            // The map is sorted by language code, so the first code is the measure for the rest:
            // with en and ko, ko is compared to en.
            if (Placeholders(words) != Placeholders(text.languages.begin()->second)) {
                problems.Add(text.file, text.line, "{}: \"{}\" and \"{}\" have different placeholders", text.key,
                             text.languages.begin()->first, language);
            }
        }
    }
}
