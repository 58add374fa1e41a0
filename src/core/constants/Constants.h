#pragma once
#include <array>
#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>
#include "engine/math/Math.h"

namespace engine {
class Pattern;
}

namespace pimlo {

enum class TYPE_GHOST_ACTION;
enum class TYPE_POPUP;

struct PanelKind {
    enum Trait {
        screen = 1,     // covers all that lies below it, which sleeps meanwhile
        ownShade = 2,   // darkens what lies below by itself, or lets it be seen
        silent = 4,     // has sounds of its own, or none
        noBackKey = 8,  // the back key does not close it
        hud = 16,       // of a run: the back key leaves the run
    };
    std::string_view path;  // of its template
    int traits = 0;
};

/// The fixed values that the whole game shares. Map texts, recorded runs and the game server rely on these tables.
class Constants {
public:
    using Texts = std::unordered_map<std::string_view, std::string_view>;

    /// Makes the folders for files that we keep.
    static void Init();

    // ---- folders for files that we keep
    static constexpr const char* RES_PATH = "res";        // downloads, named by the MD5 of their address
    static constexpr const char* NOTICE_PATH = "notice";  // pictures of notices
    static constexpr const char* MAP_PATH = "map";        // lobby maps, by id
    static constexpr const char* STAGE_PATH = "stage";    // game tracks, by id

    // ---- told by the service status check
    static inline int DB_VERSION = 0;
    static inline std::string DB_URL;
    static inline int L10N_VERSION = 0;
    static inline std::string L10N_URL;
    static inline std::string L10N_ZIP_URL;
    static inline std::string APP_URL;  // the store page

    // ---- seconds
    static constexpr float TIME_LIMIT_SCENE_TO_TITLE = 600;  // in the background; then the game starts anew
    static constexpr float TIME_LIMIT_GAME_TO_TITLE = 300;
    static constexpr int TIME_LIMIT_UPDATE_USER_INFO = 600;

    // ---- the world
    static const unsigned LAYER_FLOOR;                   // mask of what cars stand on
    static const std::array<engine::Quat, 4> ROTATIONS;  // by heading
    static constexpr std::array<engine::Vec3, 4> DIRECTIONS{{{0, 0, -1}, {-1, 0, 0}, {0, 0, 1}, {1, 0, 0}}};
    static constexpr engine::Vec3 VEC_UP_0d05{0, 0.05f, 0}, VEC_UP_0d1{0, 0.1f, 0}, VEC_UP_0d2{0, 0.2f, 0}, VEC_UP_0d5{0, 0.5f, 0},
        VEC_UP_1d0{0, 1, 0};

    static constexpr const char* SHADER_GRAY_ALPHA = "KIVA7/MobileGrayAlpha";
    static constexpr const char* SHADER_GRAY_SCALE_VERT = "KIVA7/MobileGrayscaleVert";
    static constexpr const char* SHADER_WHITE = "KIVA7/MobileWhite";
    static constexpr const char* SHADER_UNLIT_ALPHA = "KIVA7/Unlit Alpha";

    // ---- texts of numbers that the HUD shows often: no formatting, no memory
    static const std::unordered_map<int, std::string> INT_STRING;         // "0".."100", then hundreds to "2000"
    static const std::unordered_map<int, std::string> SCORE_PLUS_STRING;  // "+100".."+50000"

    // ---- map texts
    /// The letter with which a record of each kind begins.
    struct STAGE_OBJ {
        static constexpr char STAGE = '0', BG = '1', MAP_LOC = '2', CONTAINER = '3', MAP = 'a', ROAD = 'b', SLOPE = 'c', MOVING = 'd',
                              DECO = 'e', COIN = 'f', SCORE = 'g', BATTERY = 'h', BOSS = 'i', OBSTACLE = 'j', OBSTACLE_SIGN = 'l',
                              SIGN = 'm', DYNAMIC_SHADOW = 'n', COLLIDER = 'o', FIELD_ITEM = 'p', GIMMICK = 'q', MOVING_HOLDER = 'z';
    };
    /// Which of a block's faces F, R, B, L and T there are: "a" is "01010".
    static const std::unordered_map<std::string_view, std::string> BLOCK_KEY_TO_FACE;
    static const Texts PREFAB_KEY_TO_NAME;

    // ---- kits: the first group is the number of the kit
    static const engine::Pattern REGEX_AREA_KIT, REGEX_WORLD_KIT, REGEX_GAME_KIT, REGEX_CAR_KIT, REGEX_PET_KIT;
    static const engine::Pattern REGEX_GROUND_PREFAB;

    // ---- panels, by type: paths of their templates
    static const std::unordered_map<TYPE_POPUP, PanelKind> PANELS;
    static bool Is(TYPE_POPUP type, PanelKind::Trait trait);
    /// The build's own panel if it has one, else that of the table; empty if there is none.
    static std::string_view GetPanelResourcePath(TYPE_POPUP type);

    // ---- the game server's commands and their files; system commands are tried once, without a popup
    static const Texts API;
    static const std::vector<std::string_view> SYS_API_KEYS;

    // ---- recorded runs
    static const std::unordered_map<std::string_view, TYPE_GHOST_ACTION> GHOST_KEY_TO_ACTION;
    static const std::unordered_map<TYPE_GHOST_ACTION, std::string_view> GHOST_ACTION_TO_KEY;
};

/// Maps that are shipped with the game.
struct EmbededMapIds {
    static constexpr std::array LOBBY_MAP_IDS{1, 40000};
    static constexpr std::array STAGE_MAP_IDS{1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 49001, 49002, 49003, 49004};
};

}  // namespace pimlo
