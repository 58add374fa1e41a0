#pragma once
#include <array>
#include <map>
#include <string>
#include <vector>

class Problems;

namespace levels {

/// The rows of a stanza. A column is a block of the road, with all that belongs to it.
enum Row { left, coin, road, thing, right, mark, rowCount };

struct Column {
    std::array<char, rowCount> letters;
    std::array<int, rowCount> lines;  // where they were written

    char operator[](Row row) const { return letters[row]; }
    int Line(Row row) const { return lines[row] ? lines[row] : lines[road]; }
};

/// A way: the main one, or one that branches off a marked block.
struct Strip {
    int line = 0;
    char from = 0;  // none: the main one
    int turn = 0;   // 1 right, -1 left
    std::vector<Column> columns;
};

/// A line of words, such as "place barn a right 2.5 on 2".
struct Wish {
    int line = 0;
    std::vector<std::string> words;
};

/// A track as its author wrote it; content/levels/README.md tells how.
struct Plan {
    Plan(const std::string& file, const std::string& text, Problems& problems);

    bool IsRace() const { return id / 1000 == 50; }  // the tracks of each mode have a thousand of their own

    std::string file;
    int id = 0;  // from the file's name
    int weather = 0, sound = -1;
    std::string music = "BGM_GameStage";
    std::string world;       // whose plants, houses and creatures; none: the farm's
    std::string table;       // all of the road lies on top of this thing; none: land stands beside it
    std::string background;  // brings the colours; none: the legend's
    int helpedBends = 0;     // so many show what to do to those who do not tap
    bool helpsAtGaps = false;
    bool isBridged = false;  // its road may hide plain road that lies below it
    std::vector<int> stars;  // scores for one, two and three
    std::vector<Strip> strips{1};
    std::vector<Wish> places, hints, puts;
};

}  // namespace levels
