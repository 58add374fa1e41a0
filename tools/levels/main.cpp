// Builds the tracks and lobby maps that the game loads from the plans in content/levels.
#include <algorithm>
#include <filesystem>
#include <set>
#include "engine/files/Files.h"
#include "engine/text/Split.h"
#include "levels/ChapterMap.h"
#include "levels/CrazyMap.h"
#include "levels/Goals.h"
#include "levels/Legend.h"
#include "levels/MapText.h"
#include "levels/Plan.h"
#include "levels/Words.h"
#include "shared/Problems.h"
#include "tables/RowFile.h"

using namespace levels;

/// Returns the world that a map's line "world" names; empty for the farm.
static std::string WorldOf(const std::string& plan) {
    for (std::string_view row : engine::Split(plan, "\n")) {
        const std::vector<std::string> words = Words(row);
        // Words drops a trailing comment, so "world desert # note" still counts as two words. A
        // row with any other number of words is passed over, and the first match wins.
        if (words.size() == 2 && words[0] == "world") return words[1];
    }
    return "";
}

static int BuildMaps(const std::vector<std::string>& words) {
    Problems problems;
    // Takes either kind of map, as the two classes share only Write() and id here. The text is
    // made before the exit code is looked at, and after the first problem no more maps are
    // written, though those written earlier stay on disk.
    const auto write = [&](auto map) {
        const std::string text = map.Write(), file = words[1] + "/" + std::to_string(map.id);
        if (!problems.ExitCode() && !engine::WriteFile(file, text)) problems.Add(file, 0, "cannot be written");
    };
    std::set<std::string> files;
    for (std::size_t i = 4; i < words.size(); i++) {
        files.insert(std::filesystem::path(words[i]).filename());
        const std::string plan = engine::ReadFile(words[i]).value_or("");
        const bool isCrazy = std::filesystem::path(words[i]).filename().string().starts_with("crazy");
        // The temporary Legend lives until the end of the whole expression, so it outlasts the
        // call to write that uses the map.
        isCrazy ? write(CrazyMap(words[i], plan, problems))
                : write(ChapterMap(words[i], plan, Legend(words[2], problems, WorldOf(plan)), problems));
    }
    // Each row of the Chapters table needs its map among the plans given as arguments: id 3 asks
    // for map-3.txt. Only file names are compared, not folders. This runs after the maps are
    // written, so a missing one still makes the tool fail.
    for (const auto& row : ReadRows(words[3], problems)) {
        if (row.table != "Chapters") continue;
        const std::string& id = row.values[std::size_t(std::ranges::find(row.columns, "id") - row.columns.begin())];
        if (!files.contains("map-" + id + ".txt")) problems.Add(row.file, row.line, "chapter {} has no levels/map-{}.txt", id, id);
    }
    return problems.ExitCode();
}

int main(int count, char** arguments) {
    const std::vector<std::string> words(arguments + 1, arguments + count);
    if (words.size() > 4 && words[0] == "--maps") return BuildMaps(words);
    const bool draws = !words.empty() && words[0] == "--above";
    // Index of the first plan. The legend is words[1] in both forms, since "--above" stands where
    // the output folder would be.
    const std::size_t first = draws ? 2 : 3;
    if (words.size() <= first) {
        fmt::print(
            stderr,
            "build-levels OUTPUT LEGEND STAGES PLANS...           writes each track, and goals.json with the missions of the stages\n"
            "build-levels --maps OUTPUT LEGEND STAGES PLANS...    writes the lobby maps\n"
            "build-levels --above LEGEND PLANS...                 prints each track as text, seen from above\n");
        return 2;
    }
    Problems problems;
    std::map<std::string, Legend> legends;  // by world
    // The legend without a world is loaded first, so that mistakes in it end the run before any
    // plan is read.
    legends.try_emplace("", words[1], problems);
    if (problems.ExitCode()) return problems.ExitCode();
    std::map<int, Plan> plans;
    std::map<std::string, std::string> files;
    for (std::size_t i = first; i < words.size(); i++) {
        std::optional<std::string> text = engine::ReadFile(words[i]);
        // An unreadable plan goes on as empty text, so the plans after it are still checked in the
        // same run.
        if (!text) problems.Add(words[i], 0, "cannot be read");
        const Plan plan(words[i], text.value_or(""), problems);
        // try_emplace builds a Legend only for a world not met before, so plans of one world share
        // it. References into a std::map stay valid as more are added.
        const Legend& legend = legends.try_emplace(plan.world, words[1], problems, plan.world).first->second;
        MapText map(plan, legend, problems);
        if (draws) fmt::print("{}\n{}\n", words[i], map.DrawFromAbove());
        plans.emplace(plan.id, plan);
        files[std::to_string(plan.id)] = map.Write();
    }
    // Needs the complete set of plans, so it comes after the loop. When drawing, words[2] is a
    // plan and not the stages.
    if (!draws) files["goals.json"] = Goals(words[2], plans, problems).Write();
    // Tracks are held in memory up to here, so one mistake in any plan leaves the output folder
    // untouched.
    if (problems.ExitCode() || draws) return problems.ExitCode();
    for (const auto& [name, text] : files) {
        if (!engine::WriteFile(words[0] + "/" + name, text)) problems.Add(words[0] + "/" + name, 0, "cannot be written");
    }
    return problems.ExitCode();
}
