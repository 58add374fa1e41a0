/*
 * Plays four stages with the scripted player while the ghost recorder is on, and matches the
 * records it writes against one regular expression. A callback copies the recorder's text during
 * the run; after it the test cuts the copy at each "@", checks every piece whole and gathers the
 * first characters as the kinds seen.
 */
#include <regex>
#include "core/config/CDSettings.h"
#include "core/config/GameRuleInfo.h"
#include "modes/StageRunTest.h"
#include "modes/car/CarActor.h"
#include "modes/ghost/GhostRecorder.h"

namespace pimlo {

/// Format of the records, which other players' games have to parse.
static std::regex Grammar() {
    // An exponent must carry its sign, so 1.5E-05 is a number here and 1.5E5 is not.
    const std::string n = "-?[0-9]+(\\.[0-9]+)?(E[-+][0-9]+)?", i = "-?[0-9]+", v = n + "," + n + "," + n;
    const std::string move = n + "," + n + "," + n + "," + n + "," + i + "," + n + "," + n, jump = v, list = "(" + n + "(," + n + ")*)?";
    std::string all;
    for (const std::string& record : {
             "0\\|" + i + "\\|" + i + "\\|.*",
             "1\\|" + n + "\\|" + n + "\\|" + i + "\\|" + n + "\\|" + n + "\\|" + list + "\\|" + n + "\\|" + n + "\\|" + list + "\\|" + n +
                 "\\|" + i + "\\|" + list + "\\|",
             "[2abV]\\|" + v,
             "c\\|" + v + "\\|" + n + "\\|" + n,
             "i\\|" + v + "\\|" + move + "\\|" + jump,
             "e\\|" + v + "\\|" + n + "\\|[0-3]\\|(-1|0|1|2)\\|" + i + "(\\|" + move + "\\|" + jump + ")?",
             "d\\|" + v + "\\|(1|0\\|" + n + "\\|" + move + ")",
             "f\\|" + v + "\\|" + v + "\\|" + v + "\\|" + v + "\\|" + move,
             "g\\|" + v + "\\|" + v + "\\|" + v + "\\|" + n + "\\|" + i,
             "h\\|" + v + "\\|" + v + "\\|" + i + "\\|" + n,
             "z\\|" + v + "\\|" + n + "\\|" + i,
             "[BC]\\|" + v + "\\|(1|0\\|" + n + ")",
             "W\\|" + v + "\\|" + n + "\\|" + i + "\\|" + n + "\\|" + i + "\\|" + n,
             "X\\|" + v + "\\|" + n,
         }) {
        // The first alternative opens two groups and the later ones open one. The outer group is
        // closed at the return, where a last number is demanded after whichever kind matched:
        // "X|1,2,3|0.5|12.25" fits, "X|1,2,3|0.5" does not.
        all += (all.empty() ? "((" : "|(") + record + ")";
    }
    return std::regex(all + ")\\|" + n);
}

/// Turns on the ghost recorder in ordinary stages.
struct GhostRecords : StageRunTest {
    GhostRecords() { rule.useGhostRecorder = true; }
    ~GhostRecords() override { rule.useGhostRecorder = false; }
    // Initialised before the constructor body writes through it, although it is declared last.
    GameRuleItemInfo& rule = const_cast<GameRuleItemInfo&>(*CDSettings::GetGameRule(TYPE_GAME_MODE::adventure));
};

TEST_F(GhostRecords, OfWholeRunsCanBeRead) {
    const std::regex grammar = Grammar();
    std::string keys;
    using Skill = AutoPlayer::Skill;
    for (const auto& [stage, missing] : {std::pair(5, Skill::none), {7, Skill::none}, {8, Skill::none}, {3, Skill::secondJump}}) {
        std::string text;
        int frame = 0;
        watch = [&] {  // the recorder is empty when the run is over, so its text is copied before
            // The counter advances only while the run is going on, and each copy replaces the one
            // before. A run of 200 such frames leaves the text of frame 180.
            if (Mode() && Mode()->isStarted && !Mode()->HasEnded() && ++frame % 60 == 0) text = Mode()->ctlCar->ghostRec->GetGhostData();
        };
        player = {};
        player.missing = missing;
        Run(stage, true);
        // The loop below ignores whatever follows the last "@", so an unfinished record has to be
        // caught here.
        EXPECT_TRUE(text.starts_with("0|1|") && text.ends_with("@"));
        for (std::size_t from = 0, to; (to = text.find('@', from)) != text.npos; from = to + 1) {
            const std::string record = text.substr(from, to - from);
            EXPECT_TRUE(std::regex_match(record, grammar)) << record;
            if (keys.find(record[0]) == keys.npos) keys += record[0];
        }
        world.Clear();
    }
    // The kinds are gathered over all four runs, so one occurrence in any of them is enough. The
    // grammar's other kinds, such as c or W, may be absent.
    for (const char key : std::string("01abdefgBz")) EXPECT_NE(keys.find(key), keys.npos) << key << " was never written, only " << keys;
}

}  // namespace pimlo
