#pragma once
#include <map>
#include <string>
#include <utility>
#include <vector>
#include "localserver/rules/Economy.h"

namespace pimlo::server {

/// What the rules need of the game's tables.
struct Tables {
    explicit Tables(const std::string& contentFolder);

    int chapters = 0, stagesPerChapter = 0;
    int LastStage() const { return chapters * stagesPerChapter; }
    std::map<int, TYPE_REWARD> stageGifts;  // for the first clear

    /// Characters, or pets.
    struct Units {
        struct Collection {
            std::vector<int> members;  // without the prize
            int needed = 0, prize = 0;
        };
        std::map<int, Collection> collections;
        std::vector<int> drawn;  // whom a card may bring

        /// Texts of what each can do, and of what a collection does for its members by the number that is owned.
        struct Unit {
            int collection = 0;
            std::string ability;
        };
        std::map<int, Unit> units;
        std::map<std::pair<int, int>, std::vector<std::string>> teams;  // by collection and number
    };
    Units cars, pets;

    std::map<int, int> crazyStars;  // what opens each chapter

    struct Quest {
        int id, type, limit;
        Gift gift;
    };
    std::vector<Quest> quests;

    /// Best places first: up to a place, or up to so many percent of all.
    struct RacePrize {
        int id, upTo;
        bool isPercent;
        Gift gift;
    };
    std::vector<RacePrize> racePrizes;
};

}  // namespace pimlo::server
