#pragma once
#include <functional>
#include <map>
#include <stdexcept>
#include <string>
#include <vector>

namespace band {

std::vector<std::string> Split(const std::string& text, char separator);
std::vector<std::string> SplitAtBlanks(const std::string& text);

/// Throws unless the whole text is a number. Ignores an "x" at the end, which stands for "times the pitch".
double ToNumber(const std::string& text);

/// A line of a recipe: plain words, settings (key=value), and bars after the first "|".
struct RecipeLine {
    std::vector<std::string> words;
    std::map<std::string, std::string> settings;
    std::string bars;

    explicit RecipeLine(std::string text);
    bool IsEmpty() const { return words.empty() && bars.empty(); }
    /// Throws when the line is too short.
    const std::string& Word(size_t i) const;

    using Setters = std::map<std::string, std::function<void(const std::string&)>>;
    /// Calls the setter of each setting. Throws if a setting has none.
    void Apply(const Setters& setters) const;
};

/// Setters for a number, and for several numbers separated by ":".
inline auto To(double& target) {
    return [&target](const std::string& text) { target = ToNumber(text); };
}
std::function<void(const std::string&)> ToEach(std::vector<double*> targets);

}  // namespace band
