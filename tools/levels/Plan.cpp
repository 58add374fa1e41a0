/*
 * Turns the text of a track file into a Plan, in one pass from top to bottom. Lines that begin
 * with a row name gather in a pending stanza. The next line that is neither a row nor a "#"
 * comment, or the end of the text, turns that stanza into columns of the newest strip. Other lines
 * are commands, which change settings, store wishes or open a new strip. Mistakes go to Problems
 * with the line they concern.
 */
#include "levels/Plan.h"
#include <algorithm>
#include <filesystem>
#include <limits>
#include "core/GameTypes.h"
#include "data/sound/SoundType.h"
#include "engine/text/Numbers.h"
#include "engine/text/Split.h"
#include "levels/Words.h"
#include "shared/Problems.h"

namespace levels {

namespace {

// The order must be that of the enum Row, because the position of a name found here is cast to a
// Row.
constexpr std::array<std::string_view, rowCount> rowNames{"left", "coin", "road", "thing", "right", "mark"};
constexpr std::size_t margin = 7;  // characters before the first block

class Reader {
public:
    Reader(Plan& plan, Problems& problems) : plan(plan), problems(problems) {}

    void Read(const std::string& text) {
        for (std::string_view row : engine::Split(text, "\n")) {
            line++;
            while (row.ends_with('\r') || row.ends_with(' ')) row.remove_suffix(1);
            // Skipped before the stanza can end, so a comment may stand between its rows, whereas
            // an empty line closes it.
            if (row.starts_with('#')) continue;
            auto name = std::ranges::find(rowNames, row.substr(0, row.find(' ')));
            if (name != rowNames.end()) {
                Row which = Row(name - rowNames.begin());
                // A bare name such as "coin" gives an empty row; the test keeps substr from
                // throwing on it. A repeated name replaces the earlier row.
                stanza[which] = row.size() > margin ? row.substr(margin) : "";
                lines[which] = line;
                continue;
            }
            // Must come before Obey: "branch" appends a strip, and the pending blocks still belong
            // to the one before it.
            EndStanza();
            if (std::vector<std::string> words = Words(row); !words.empty()) Obey(std::move(words));
        }
        EndStanza();
        if (plan.strips[0].columns.empty()) Fail("this plan has no road");
    }

private:
    /// Adds the stanza's blocks to the way. Reports rows whose bars are not below those of the road.
    void EndStanza() {
        if (std::ranges::all_of(lines, [](int row) { return !row; })) return;
        std::string_view way = stanza[road];
        // Without a road `way` is empty, so the stanza is reported at its last row and adds no
        // blocks.
        if (!lines[road]) problems.Add(plan.file, *std::ranges::max_element(lines), "a stanza without a road");
        for (int row = 0; row < rowCount && lines[road]; row++) {
            std::string_view text = stanza[row];
            if (text.size() > way.size()) problems.Add(plan.file, lines[row], "row '{}' is longer than its road", rowNames[row]);
            // Keeps way[i] below within bounds.
            text = text.substr(0, way.size());
            for (std::size_t i = 0; i < text.size(); i++) {
                // A bar at i = 4 in only one of the two rows is reported at column 4 + 7 + 1 = 12,
                // counted from one.
                if ((text[i] == '|') == (way[i] == '|')) continue;
                problems.Add(plan.file, lines[row], "row '{}' and its road have different bars at column {}", rowNames[row],
                             i + margin + 1);
                break;
            }
        }
        for (std::size_t i = 0; i < way.size(); i++) {
            if (way[i] == '|') continue;
            Column& column = plan.strips.back().columns.emplace_back();
            // Read trims trailing spaces and rows may be missing, so a letter that is not there
            // becomes a blank.
            for (int row = 0; row < rowCount; row++) column.letters[row] = i < stanza[row].size() ? stanza[row][i] : ' ';
            column.lines = lines;
        }
        // Without this reset the next call would add the same blocks again.
        stanza = {};
        lines = {};
    }

    /// Carries out a line that is not a row of a stanza.
    void Obey(std::vector<std::string> words) {
        // Stored wishes keep this command word, so their arguments begin at words[1].
        const std::string& word = words[0];
        if (word == "place") {
            plan.places.push_back({line, std::move(words)});
        } else if (word == "hint") {
            plan.hints.push_back({line, std::move(words)});
        } else if (word == "put") {
            plan.puts.push_back({line, std::move(words)});
        } else if (word == "branch") {
            static const std::map<std::string, int> turns{{"left", -1}, {"right", 1}, {"ahead", 0}};
            if (words.size() != 3 || words[1].size() != 1 || !turns.contains(words[2]))
                return Fail("expected: branch MARK left|right|ahead");
            // Later stanzas go to this strip, since EndStanza fills the last one.
            plan.strips.push_back({line, words[1][0], turns.at(words[2])});
        } else if (word == "weather" && words.size() == 2) {
            plan.weather = Member(EnumText(pimlo::TYPE_WEATHER{}), words[1]);
        } else if (word == "sound" && words.size() == 2) {
            plan.sound = Member(EnumText(pimlo::AMBIENT_SOUND_TYPE{}), words[1]);
        } else if (word == "music" && words.size() == 2) {
            plan.music = words[1];
        } else if (word == "world" && words.size() == 2) {
            plan.world = words[1];
        } else if (word == "table" && words.size() == 2) {
            plan.table = words[1];
        } else if (word == "help" && words.size() <= 2) {
            plan.helpsAtGaps = words.size() == 1;
            // "help 3" covers three bends and no gaps. An unreadable number becomes 0 and is
            // refused.
            plan.helpedBends = plan.helpsAtGaps ? std::numeric_limits<int>::max() : engine::ParseInt(words[1]).value_or(0);
            if (plan.helpedBends <= 0) Fail("expected: help, or help NUMBER");
        } else if (word == "bridge" && words.size() == 1) {
            plan.isBridged = true;
        } else if (word == "background" && words.size() == 2) {
            plan.background = words[1];
        } else if (word == "stars") {
            for (std::size_t i = 1; i < words.size(); i++) plan.stars.push_back(engine::ParseInt(words[i]).value_or(0));
            // An unreadable score became 0 above and fails here: 100, 0, 300 does not rise. A
            // second "stars" line appends to the first, so the count is wrong.
            if (plan.stars.size() != 3 || !std::ranges::is_sorted(plan.stars) || plan.stars[0] <= 0)
                return Fail("stars needs three rising scores");
            // With a top score of 900 a star is 100 wide: 300 600 900 passes, but 300 850 900
            // leaves a gap of only 50.
            const int width = plan.stars[2] / 9;  // of a star on the score gauge
            if (plan.stars[2] - plan.stars[1] < width || plan.stars[1] - plan.stars[0] < width)
                Fail("these scores are too close: the stars would overlap on the gauge");
        } else {
            Fail(fmt::format("unknown word '{}'", word));
        }
    }

    /// Returns the value of an enumeration's member, whatever its case. Reports a wrong name with all valid ones.
    int Member(std::string_view text, const std::string& wanted) {
        std::string all;
        for (engine::EnumMembers members(text); members.Next();) {
            if (std::ranges::equal(members.name, wanted, {}, ::tolower, ::tolower)) return members.value;
            all += " " + std::string(members.name);
        }
        Fail(fmt::format("there is no '{}'; choose from:{}", wanted, all));
        return 0;
    }

    // Reports at the line being read; EndStanza uses the rows' own lines, as reading has moved
    // past them by then. The text is an argument, not the format, because it can quote braces from
    // the plan.
    void Fail(const std::string& what) { problems.Add(plan.file, line, "{}", what); }

    Plan& plan;
    Problems& problems;
    int line = 0;
    // Views, not copies: the characters must stay alive until EndStanza has used them.
    std::array<std::string_view, rowCount> stanza;
    std::array<int, rowCount> lines{};  // 0: the stanza has no such row
};

}  // namespace

Plan::Plan(const std::string& file, const std::string& text, Problems& problems) : file(file) {
    std::string name = std::filesystem::path(file).stem();
    // "stage-12.txt" has the stem "stage-12", which gives 12. Without a hyphen, npos + 1 wraps to
    // 0 and the whole stem is parsed.
    std::optional<int> number = engine::ParseInt(name.substr(name.find('-') + 1));
    if (number) id = *number;
    if (id <= 0) problems.Add(file, 0, "name the file after its track, such as stage-12.txt");
    Reader(*this, problems).Read(text);
}

}  // namespace levels
