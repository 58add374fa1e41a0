/*
 * Breaks a line of recipe text into words, settings and bars, and converts setting values to
 * numbers. The constructor only sorts the text. Keys are checked later, in Apply, where the
 * caller's setters write straight into the caller's variables, so these must outlive the setters.
 */
#include "sound/RecipeLine.h"
#include <charconv>
#include <sstream>

namespace band {
namespace {

/// A "#" begins a comment only at the start of a word, because notes such as f#5 contain one.
std::string WithoutComment(std::string text) {
    for (size_t i = 0; i < text.size(); ++i)
        if (text[i] == '#' && (i == 0 || std::isspace(text[i - 1]))) text.resize(i);
    return text;
}

}  // namespace

std::vector<std::string> Split(const std::string& text, char separator) {
    std::vector<std::string> pieces;
    std::stringstream stream(text);
    // Two separators in a row give an empty piece, but one at the very end does not: "a||b|" gives
    // "a", "" and "b".
    for (std::string piece; std::getline(stream, piece, separator);) pieces.push_back(piece);
    return pieces;
}

std::vector<std::string> SplitAtBlanks(const std::string& text) {
    std::vector<std::string> words;
    std::stringstream stream(text);
    for (std::string word; stream >> word;) words.push_back(word);
    return words;
}

double ToNumber(const std::string& text) {
    const char* end = text.data() + text.size();
    if (text.ends_with('x')) --end;
    double value = 0;
    auto [rest, error] = std::from_chars(text.data(), end, value);
    if (error != std::errc() || rest != end) throw std::runtime_error("not a number: " + text);
    return value;
}

RecipeLine::RecipeLine(std::string text) {
    text = WithoutComment(std::move(text));
    // The bars are cut off before the words are sorted, so a "=" behind the first "|" never makes
    // a setting.
    if (size_t bar = text.find('|'); bar != std::string::npos) {
        bars = text.substr(bar + 1);
        text.resize(bar);
    }
    for (const std::string& word : SplitAtBlanks(text)) {
        size_t equals = word.find('=');
        if (equals == std::string::npos)
            words.push_back(word);
        else
            settings[word.substr(0, equals)] = word.substr(equals + 1);
    }
}

const std::string& RecipeLine::Word(size_t i) const { return i < words.size() ? words[i] : throw std::runtime_error("a word is missing"); }

void RecipeLine::Apply(const Setters& setters) const {
    // The map is sorted, so setters run in alphabetical order of their keys, not in the order of
    // the line.
    for (const auto& [key, value] : settings) {
        auto setter = setters.find(key);
        if (setter == setters.end()) throw std::runtime_error("unknown setting: " + key);
        setter->second(value);
    }
}

std::function<void(const std::string&)> ToEach(std::vector<double*> targets) {
    return [targets](const std::string& text) {
        auto values = Split(text, ':');
        if (values.size() > targets.size()) throw std::runtime_error("too many numbers: " + text);
        // Targets without a number keep their value: "3" for two targets sets just the first.
        for (size_t i = 0; i < values.size(); ++i) *targets[i] = ToNumber(values[i]);
    };
}

}  // namespace band
