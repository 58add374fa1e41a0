#pragma once
#include <map>
#include <string>
#include <utility>
#include <vector>
#include "localserver/rules/Economy.h"

namespace pimlo::server {

/// The parts of the game's tables that the rules need.
struct Tables {
    explicit Tables(const std::string& contentFolder);

    int chapters = 0, stagesPerChapter = 0;
    int LastStage() const { return chapters * stagesPerChapter; }
    std::map<int, TYPE_REWARD> stageGifts;  // for the first clear

    /// Characters, or pets.
    struct Units {
        struct Collection {
            std::vector<int> members;  // without the reward
            int needed = 0, prize = 0;
        };
        std::map<int, Collection> collections;
        std::vector<int> drawn;  // ids that can be drawn: all except the prizes of collections

        /// Descriptions of abilities; Skills.cpp knows what they mean.
        struct Unit {
            int collection = 0;
            std::string ability;
        };
        std::map<int, Unit> units;
        std::map<std::pair<int, int>, std::vector<std::string>> teams;  // by collection and number of owned members
    };
    Units cars, pets;

    std::map<int, int> crazyStars;  // stars that unlock each chapter

    struct Quest {
        int id, type, limit;
        Gift gift;
    };
    std::vector<Quest> quests;

    /// The best ranks first. For ranks up to `upTo`, or up to that percentage of all players.
    struct RacePrize {
        int id, upTo;
        bool isPercent;
        Gift gift;
    };
    std::vector<RacePrize> racePrizes;
};

}  // namespace pimlo::server
