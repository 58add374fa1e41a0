#pragma once
#include <map>
#include <string>
#include <vector>

class Problems;

/// A text of the game in all languages.
struct Text {
    std::string file;
    int line = 0;
    std::string key;                               // with its "@"
    std::map<std::string, std::string> languages;  // text by language code
};

/// Reads a file of texts: a key alone on its line, and below it a line for each language.
///
///     @UI_0002
///     en  days
///     ko  일
///
/// Lines that begin with "#" are comments; "\n" in a text is a line break.
std::vector<Text> ReadTexts(const std::string& file, Problems& problems);

/// Reports missing translations, keys that occur twice, and placeholders that differ between languages.
void CheckTexts(const std::vector<Text>& texts, const std::vector<std::string>& languages, Problems& problems);
