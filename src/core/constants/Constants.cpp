/*
 * Builds the lookup tables and name patterns when the program starts, before Init() creates the
 * download folders. Helper functions generate the number texts and block faces, and the table of
 * ghost keys is inverted for the opposite direction. The tables are const afterwards, so the rest
 * of the game just reads them.
 */
#include "core/constants/Constants.h"
#include "core/constants/TYPE_GHOST_ACTION.h"
#include "core/services/Upstairs.h"
#include "engine/scene/Layers.h"
#include "engine/text/Pattern.h"

namespace pimlo {

using engine::Pattern;

namespace {

/// Adds the texts of first, first + step ... last.
void AddTexts(std::unordered_map<int, std::string>& texts, const char* sign, int first, int last, int step) {
    // `step` must be positive, or the loop would not advance. `last` is included if the steps hit
    // it.
    for (int i = first; i <= last; i += step) texts.emplace(i, sign + std::to_string(i));
}

std::unordered_map<int, std::string> IntTexts() {
    std::unordered_map<int, std::string> texts;
    AddTexts(texts, "", 0, 100, 1);
    // Leaves gaps: 100 and 200 have texts but 150 has none, so a lookup must cope with a missing
    // number.
    AddTexts(texts, "", 200, 2000, 100);
    return texts;
}

std::unordered_map<int, std::string> ScoreTexts() {
    std::unordered_map<int, std::string> texts;
    AddTexts(texts, "+", 100, 2000, 100);
    // The step widens here, so "+2000" is followed by "+2500".
    AddTexts(texts, "+", 2500, 50000, 500);
    return texts;
}

/// Each key is a digit in base 32; its five bits are the flags of the faces.
std::unordered_map<std::string_view, std::string> BlockFaces() {
    static constexpr std::string_view digits = "0123456789abcdefghijklmnopqrstuv";
    std::unordered_map<std::string_view, std::string> faces;
    for (std::size_t i = 0; i < digits.size(); ++i) {
        std::string flags;
        // Writes the highest bit first, which makes it the front face. Digit "m" is 22, binary
        // 10110: front, back and left.
        for (int bit = 4; bit >= 0; --bit) flags += i >> bit & 1 ? '1' : '0';
        // The key is a view into `digits`, which is static and therefore outlives the map.
        faces.emplace(digits.substr(i, 1), flags);
    }
    return faces;
}

std::unordered_map<TYPE_GHOST_ACTION, std::string_view> Reversed(const std::unordered_map<std::string_view, TYPE_GHOST_ACTION>& keys) {
    std::unordered_map<TYPE_GHOST_ACTION, std::string_view> actions;
    // Needs one key per action. With two keys for an action, emplace() would keep whichever came
    // first in the unspecified map order.
    for (auto& [key, action] : keys) actions.emplace(action, key);
    return actions;
}

}  // namespace

void Constants::Init() {
    // Upstairs::impl must be set before this runs.
    for (const char* folder : {RES_PATH, NOTICE_PATH, MAP_PATH, STAGE_PATH}) Upstairs::impl->CreateFolder(folder);
}

const unsigned Constants::LAYER_FLOOR = engine::Layers::Mask("RoadAndCollider");
// Quarter turns about the y axis in the order of DIRECTIONS: index 1 is 90 degrees and belongs to
// (-1, 0, 0).
const std::array<engine::Quat, 4> Constants::ROTATIONS = {engine::noRotation, engine::FromEuler({0, 90, 0}), engine::FromEuler({0, 180, 0}),
                                                          engine::FromEuler({0, 270, 0})};

const std::unordered_map<int, std::string> Constants::INT_STRING = IntTexts();
const std::unordered_map<int, std::string> Constants::SCORE_PLUS_STRING = ScoreTexts();

const std::unordered_map<std::string_view, std::string> Constants::BLOCK_KEY_TO_FACE = BlockFaces();

// Takes two digits from 01 to 99: "P_a05_" matches with "05", while "P_a5_" and "P_a00_" do not.
const Pattern Constants::REGEX_AREA_KIT(R"(^P_a(0[1-9]|[1-9]\d)_)", Pattern::IgnoreCase);
const Pattern Constants::REGEX_WORLD_KIT(R"(^P_(?:Audio|Road)_.+_C(0[1-9]|[1-9]\d)$)", Pattern::IgnoreCase);
const Pattern Constants::REGEX_GAME_KIT(R"(^(?:PO_BG|PO_T\d|PO_Boss|PO_Audio)_.+_C(0[1-9]|[1-9]\d)$)", Pattern::IgnoreCase);
// Unlike the kits above, accepts a number of any length.
const Pattern Constants::REGEX_CAR_KIT(R"(^PU_(?:GA|GG|UL|UP)_Car(\d+)$)", Pattern::IgnoreCase);
const Pattern Constants::REGEX_PET_KIT(R"(^PU_(?:GA|GG|UL|UP)_Pet(\d+)$)", Pattern::IgnoreCase);
const Pattern Constants::REGEX_GROUND_PREFAB(R"(^P_(?:Block[ABCDEF]|Road)_)", Pattern::IgnoreCase);

using enum TYPE_GHOST_ACTION;

const std::unordered_map<std::string_view, TYPE_GHOST_ACTION> Constants::GHOST_KEY_TO_ACTION = {
    {"0", gameInit},
    {"1", gameStart},
    {"2", gameEnd},
    {"a", actJump1},
    {"b", actJumpX},
    {"c", actJumpC},
    {"i", actJumpP},
    {"e", actTurn},
    {"d", actPause},
    {"f", actTeleport},
    {"g", actRevive},
    {"h", actAlign},
    {"z", paramSpeedEnergy},
    {"B", timeParamFever},
    {"C", timeParamGiant},
    {"D", timeParamSpeedMax},
    {"E", timeParamAcc},
    {"F", timeParamGravity},
    {"G", timeParamJump},
    {"V", hitObsDeath},
    {"W", hitObsEnvOnceEnter},
    {"X", hitObsEnvOnceExit},
    {"Y", hitObsEnvStayEnter},
    {"Z", hitObsEnvStayExit},
};
// Must stay below GHOST_KEY_TO_ACTION, since variables in one source file are initialized in order
// of definition and this one reads the other.
const std::unordered_map<TYPE_GHOST_ACTION, std::string_view> Constants::GHOST_ACTION_TO_KEY = Reversed(GHOST_KEY_TO_ACTION);

}  // namespace pimlo
