/*
 * Turns the text of a crazy chapter's map into map records. The constructor sorts the lines into
 * moving blocks and scenery and reports bad ones; it keeps coordinates as text, so they reach the
 * output as written. Write() then lists the records in a fixed order, because a record's number is
 * its position in that list and other records refer to it by this number.
 */
#include "levels/CrazyMap.h"
#include <fmt/format.h>
#include <algorithm>
#include <filesystem>
#include "core/constants/Constants.h"
#include "engine/text/Numbers.h"
#include "engine/text/Split.h"
#include "levels/Words.h"
#include "shared/Problems.h"

namespace levels {

constexpr std::size_t stages = 4;  // the last block carries the chest
using STAGE_OBJ = pimlo::Constants::STAGE_OBJ;

CrazyMap::CrazyMap(const std::string& file, const std::string& text, Problems& problems) {
    const std::string name = std::filesystem::path(file).stem();
    // Without a '-', find() gives npos, npos + 1 wraps to 0 and the whole name is parsed. A name
    // without a number becomes chapter 0, which is reported below.
    chapter = int(engine::ParseInt(name.substr(name.find('-') + 1)).value_or(0));
    id = 39999 + chapter;
    if (chapter < 1) problems.Add(file, 0, "name the file after its chapter, such as crazy-1.txt");
    int line = 0;
    for (std::string_view row : engine::Split(text, "\n")) {
        line++;
        const std::vector<std::string> words = Words(row);
        if (words.empty()) continue;
        const bool isPlaced =
            words.size() == 6 && std::all_of(words.begin() + 2, words.end(), [](const auto& word) { return engine::ParseFloat(word); });
        if (!isPlaced || (words[0] != "block" && words[0] != "thing")) {
            problems.Add(file, line, "expected: block|thing TEMPLATE X Y Z TURN");
            continue;
        }
        (words[0] == "block" ? blocks : things).push_back({words[1], fmt::format("{},{},{}", words[2], words[3], words[4]), words[5]});
    }
    if (blocks.size() != stages + 1)
        problems.Add(file, 0, "expected five blocks, not {}: four for the stages and one for the chest", blocks.size());
}

void CrazyMap::Put(const std::string& head, const Thing& thing, const std::string& more) {
    records.push_back(fmt::format("{}|{}|{}|0,{},0{}", head, thing.name, thing.at, thing.turn, more));
}

std::string CrazyMap::Write() {
    records = {fmt::format("0|Crazy {}|0|1|||-1", chapter)};
    for (std::size_t i = 0; i < blocks.size(); i++) {
        const Thing& block = blocks[i];
        const bool isStage = i < stages;
        // The header is record 0, so the first block gets holder 1, moving part 2 and unit 3, and
        // the second block starts at 4. The number has to be taken before Put() adds the record.
        const std::size_t holder = records.size();
        Put(fmt::format("{}:{}", STAGE_OBJ::MOVING_HOLDER, holder), {fmt::format("Moving_{}", i + 1), block.at, "0"}, "|0,0,0|0");
        Put(fmt::format("{}:{}:{}", STAGE_OBJ::MOVING, records.size(), holder), block);
        if (!isStage) Put(fmt::format("{}:{}:{}", STAGE_OBJ::DECO, records.size(), holder), {"P_a00_Btn_CrazyChest", block.at, block.turn});
        // The stages of chapter 2 get 49011 to 49014; the chest's block gets 0.
        Put(fmt::format("{}:{}", STAGE_OBJ::MAP_LOC, records.size()), {"P_SM_CrazyMapUnit", block.at, block.turn},
            fmt::format("|0,{},{}", isStage ? 49001 + 10 * (chapter - 1) + int(i) : 0, i + 1));
    }
    for (const Thing& thing : things) Put(fmt::format("{}:{}", STAGE_OBJ::DECO, records.size()), thing);
    return fmt::format("{}", fmt::join(records, "@\n"));
}

}  // namespace levels
