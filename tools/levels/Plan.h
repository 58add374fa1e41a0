#pragma once
#include <array>
#include <map>
#include <string>
#include <vector>

class Problems;

namespace levels {

/// The rows of a stanza. Each column of letters describes one block of the road and what is on it and beside it.
enum Row { left, coin, road, thing, right, mark, rowCount };

struct Column {
    std::array<char, rowCount> letters;
    std::array<int, rowCount> lines;  // line of each letter in the file; 0 where the row is missing

    char operator[](Row row) const { return letters[row]; }
    int Line(Row row) const { return lines[row] ? lines[row] : lines[road]; }
};

/// The blocks of one way: the main one, or a branch that begins at a marked block.
struct Strip {
    int line = 0;
    char from = 0;  // mark at which the branch begins; 0 = the main way
    int turn = 0;   // 1 right, -1 left, 0 straight on behind a bend
    std::vector<Column> columns;
};

/// A command of a plan, such as "place barn a right 2.5 on 2".
struct Wish {
    int line = 0;
    std::vector<std::string> words;
};

/// A track file as its author wrote it. The format is in content/levels/README.md.
struct Plan {
    Plan(const std::string& file, const std::string& text, Problems& problems);

    bool IsRace() const { return id / 1000 == 50; }  // races have the ids 50000 to 50999

    std::string file;
    int id = 0;  // the number in the file's name
    int weather = 0, sound = -1;
    std::string music = "BGM_GameStage";
    std::string world;       // world whose plants, houses and creatures are used; empty = farm
    std::string table;       // thing on top of which the whole road lies; empty = land beside the road
    std::string background;  // template with the colours of sky and light; empty = the legend's
    int helpedBends = 0;     // number of bends that show what to do if the player does not tap
    bool helpsAtGaps = false;
    bool isBridged = false;  // road may pass above straight road and hide it
    std::vector<int> stars;  // scores for one, two and three stars
    std::vector<Strip> strips{1};
    std::vector<Wish> places, hints, puts;
};

}  // namespace levels
