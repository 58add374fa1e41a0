/*
 * Fills the tables of a Legend from the text of its file, for one world. The constructor passes
 * the text to a short-lived Reader, which goes through it row by row and writes straight into the
 * tables. Later rows replace earlier ones with the same key, so a world's sections must stand
 * below the general ones they change. A mistake is reported and reading goes on.
 */
#include "levels/Legend.h"
#include <utility>
#include "engine/files/Files.h"
#include "engine/text/Numbers.h"
#include "engine/text/Split.h"
#include "levels/Words.h"
#include "shared/Problems.h"

namespace levels {

namespace {

class Reader {
public:
    Reader(Legend& legend, const std::string& file, const std::string& world, Problems& problems)
        : legend(legend), file(file), world(world), problems(problems) {}

    void Read(std::string_view text) {
        std::string section, of;
        bool isFirstScene = true;
        bool isOurs = true, isKnown = world.empty();
        for (std::string_view row : engine::Split(text, "\n")) {
            line++;
            words = Words(row);
            if (words.empty()) continue;
            if (words[0][0] == '[') {  // "[Growth]" is for all worlds, "[Growth desert]" changes it for one
                // Both forms give "[Growth]": the first word is "[Growth]" or, with a world behind
                // it, "[Growth", and the bracket is cut off and put back.
                section = words[0].substr(0, words[0].find(']')) + "]";
                of = words.size() > 1 ? words[1].substr(0, words[1].find(']')) : "";
                isOurs = of.empty() || of == world;
                isKnown |= of == world;
            } else if (!isOurs) {
                continue;
            } else if (section == "[Things]" && words.size() == 2) {
                legend.things[words[0]] = {words[1]};
            } else if (section == "[Maps]" && words.size() == 2 && words[0].size() == 1) {
                legend.onMaps[words[0][0]] = words[1];
            } else if (section == "[Scenery]" && words.size() == 5) {
                // Replaces the whole entry, also one from [Things]; "-" stands for no smaller
                // thing.
                legend.things[words[0]] = {words[1], Number(2), int(Number(3)), words[4] == "-" ? "" : words[4]};
            } else if (section == "[Growth]" && words.size() % 2 && words[0].size() == 1) {
                // Starts the letter's list afresh, so a world's row replaces the general shares
                // instead of adding to them. Shares are percentages: 5 becomes 0.05.
                std::vector<Legend::Share>& shares = legend.growth[words[0][0]] = {};
                for (std::size_t i = 1; i < words.size(); i += 2) shares.push_back({Known(i), Number(i + 1) / 100});
            } else if (section == "[Company]" && words.size() % 3 == 1) {
                // A name alone passes the test too (1 % 3 == 1) and leaves the thing without
                // company.
                legend.company[Known(0)] = Neighbours();
            } else if (section == "[Scenes]" && words.size() % 3 == 1 && words[0].size() == 1) {
                // A world's own scenes replace the general ones.
                if (!of.empty() && std::exchange(isFirstScene, false)) legend.scenes.clear();
                legend.scenes.push_back({words[0][0], Neighbours()});
            } else {
                // Rows of an unknown section and rows above the first header end here as well.
                problems.Add(file, line, "{}: this line has the wrong number of words", section);
            }
        }
        if (!isKnown) problems.Add(file, 0, "there is no world '{}'", world);
        // Checked only after the last row, so a smaller thing may be defined below the larger one.
        for (const auto& [name, thing] : legend.things) {
            if (!thing.smaller.empty() && !legend.Find(thing.smaller))
                problems.Add(file, 0, "{}: the smaller thing '{}' does not exist", name, thing.smaller);
        }
    }

private:
    double Number(std::size_t word) {
        std::optional<double> number = engine::ParseDouble(words[word]);
        if (!number) problems.Add(file, line, "'{}' is not a number", words[word]);
        return number.value_or(0);
    }
    /// Reads groups of THING EAST NORTH to the end of the line.
    std::vector<Legend::Neighbour> Neighbours() {
        std::vector<Legend::Neighbour> all;
        for (std::size_t i = 1; i < words.size(); i += 3) all.push_back({Known(i), int(Number(i + 1)), int(Number(i + 2))});
        return all;
    }
    /// Returns a word that names a thing; reports it if there is no such thing.
    const std::string& Known(std::size_t word) {
        // Sees only the things read so far, so they must stand above the rows that use them. An
        // unknown name is still returned and stored.
        if (!legend.Find(words[word])) problems.Add(file, line, "no thing is called '{}'", words[word]);
        return words[word];
    }

    Legend& legend;
    const std::string &file, &world;
    Problems& problems;
    int line = 0;
    std::vector<std::string> words;
};

}  // namespace

Legend::Legend(const std::string& file, Problems& problems, const std::string& world) {
    std::optional<std::string> text = engine::ReadFile(file);
    if (!text) problems.Add(file, 0, "cannot be read");
    // An unreadable file counts as empty, so a named world is then reported as missing too.
    Reader(*this, file, world, problems).Read(text.value_or(""));
}

const Thing* Legend::Find(const std::string& name) const {
    auto found = things.find(name);
    return found == things.end() ? nullptr : &found->second;
}

std::string Legend::TemplateOf(const std::string& name) const {
    const Thing* thing = Find(name);
    return thing ? thing->templateName : name;
}

}  // namespace levels
