#pragma once
#include <map>
#include <string>
#include <vector>

class Problems;

/// A text of the game: its key, and what each language says.
struct Text {
    std::string file;
    int line = 0;
    std::string key;
    std::map<std::string, std::string> languages;
};

/// Reads a file of texts. A key stands alone on its line; below it comes one line for each language:
///
///     @UI_0002
///     en  days
///     ko  일
///
/// Lines that begin with "#" are remarks; "\n" in a text is a line break.
std::vector<Text> ReadTexts(const std::string& file, Problems& problems);

/// Tells what would show on a screen: a language left out, a key written twice, a placeholder that only one language has.
void CheckTexts(const std::vector<Text>& texts, const std::vector<std::string>& languages, Problems& problems);
