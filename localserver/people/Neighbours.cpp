/*
 * Holds a fixed table of simulated players and works out their progress, points and faces without
 * storing anything. An entry's place in the table gives its uid, driving style and photo, while
 * its skill and the time passed in decide stages and scores. FindNeighbour leads from a uid back
 * to the entry. DrawFace needs no entry, only a number.
 */
#include "localserver/people/Neighbours.h"
#include <algorithm>
#include <cmath>
#include "engine/draw/pictures/Picture.h"
#include "engine/text/Numbers.h"
#include "localserver/rules/Calendar.h"

namespace pimlo::server {

namespace {

constexpr int firstUid = 501;

// The order matters. An entry put in the middle shifts the uids of all that follow, which saved
// players refer to, and changes who belongs to the first "friendCount" friends. The 50 entries
// have the uids 501 to 550.
constexpr Neighbour neighbours[]{
    {"Lili", 2, 2, 6, 35},    {"Bruno", 3, 1, 11, 48},  {"Coco", 16, 4, 3, 22},   {"하늘", 5, 2, 17, 66},  {"Mateo", 7, 5, 24, 71},
    {"Ida", 9, 7, 8, 40},     {"Rosa", 1, 8, 14, 52},   {"도윤", 13, 10, 28, 88}, {"Emil", 6, 4, 19, 57},  {"Nana", 17, 2, 5, 30},
    {"Oskar", 10, 1, 30, 95}, {"보라", 14, 11, 22, 74}, {"Pepper", 18, 8, 9, 44}, {"Theo", 2, 5, 13, 50},  {"Yuki", 15, 7, 26, 83},
    {"Amina", 11, 4, 16, 61}, {"서준", 3, 10, 7, 37},   {"Frida", 4, 3, 30, 91},  {"Gus", 1, 1, 2, 12},    {"Juno", 16, 2, 12, 55},
    {"Kai", 8, 6, 29, 86},    {"Lotte", 5, 8, 10, 42},  {"민지", 9, 7, 21, 69},   {"Milo", 7, 2, 4, 25},   {"Noor", 19, 11, 27, 80},
    {"Otis", 6, 1, 15, 54},   {"Pia", 13, 5, 18, 63},   {"Quinn", 12, 9, 30, 97}, {"지우", 2, 4, 1, 8},    {"Remy", 10, 10, 23, 72},
    {"Saga", 17, 8, 6, 33},   {"Tomas", 3, 7, 20, 65},  {"Uma", 18, 2, 25, 78},   {"Vito", 14, 1, 9, 41},  {"윤서", 15, 5, 14, 53},
    {"Willa", 11, 4, 30, 93}, {"Xavi", 1, 11, 8, 39},   {"Yara", 20, 12, 30, 99}, {"Zeno", 5, 7, 3, 19},   {"Bea", 16, 8, 17, 60},
    {"Cleo", 9, 2, 26, 82},   {"Dag", 6, 10, 11, 47},   {"하준", 7, 5, 19, 64},   {"Elsa", 13, 1, 5, 28},  {"Finn", 2, 4, 22, 70},
    {"Greta", 10, 8, 13, 51}, {"Hugo", 19, 7, 28, 85},  {"Iris", 3, 11, 16, 58},  {"Jules", 17, 2, 7, 36}, {"수아", 14, 5, 24, 76},
};

// Works by the address, so the neighbour must be an element of the table itself; a copy would give
// a meaningless number.
std::size_t NumberOf(const Neighbour& neighbour) { return std::size_t(&neighbour - neighbours); }

}  // namespace

std::span<const Neighbour> Neighbours() { return neighbours; }

std::string UidOf(const Neighbour& neighbour) { return std::to_string(firstUid + int(NumberOf(neighbour))); }

const Neighbour* FindNeighbour(const std::string& uid) {
    const int number = engine::ParseInt(uid).value_or(0);
    const bool isThere = number >= firstUid && number < firstUid + int(std::size(neighbours));
    // "0501" is no second name for 501: it would count as another friend, with keys of its own.
    return isThere && uid == std::to_string(number) ? &neighbours[number - firstUid] : nullptr;
}

// Counts up from start, one stage per forAStage seconds, until top. Uid 501 has start 6 and skill
// 35: a stage takes 83 thirds of an hour, or 99,600 seconds, so after ten days 8 more are cleared,
// which makes 14; it stops at 6 + 8 + 5 = 19. The head start is always less than a stage, so
// everyone begins at start.
int Neighbour::Stage(std::int64_t lived) const {
    constexpr int last = 30;
    const int number = int(NumberOf(*this)), top = std::min(last, start + 8 + skill / 6);
    const std::int64_t forAStage = (100 - skill / 2) * hour / 3, ahead = number * 7 % 10 * forAStage / 10;  // not all at the same time
    return int(std::min<std::int64_t>(std::max(top, start), start + (std::max<std::int64_t>(0, lived) + ahead) / forAStage));
}

int Neighbour::StageScore(int stage, int best, std::int64_t lived) const {
    // One point for each stage cleared beyond this one, up to 20. With skill 35 and a best of
    // 1300, the score grows from 750 to 950. Above skill 70, full practice beats the best.
    const int practice = std::clamp(Stage(lived) - stage, 0, 20);
    return best * (40 + skill + practice) / 130;
}

int Neighbour::RaceScore(std::int64_t now) const {
    // Whole hours, so the points change once an hour and begin at 0 each week. Skill 35 has 24 *
    // 1225 / 900 = 32 after a day.
    const std::int64_t hours = (now - StartOfWeek(WeekOf(now))) / hour;
    return int(hours * skill * skill / 900);  // 1,800 for the best by the end of the week
}

Habit Neighbour::Drives() const { return Habit(NumberOf(*this) % 3); }
bool Neighbour::HasDriven() const { return NumberOf(*this) % 4 != 3; }
bool Neighbour::HasPhoto() const { return NumberOf(*this) % 5 == 3; }

/// A round head with ears, a little different for each number.
std::string DrawFace(int number, int width, int height) {
    constexpr engine::Colour furs[]{{1, 0.96f, 0.9f}, {0.98f, 0.8f, 0.55f}, {0.75f, 0.55f, 0.42f}, {0.86f, 0.88f, 0.95f}, {1, 0.78f, 0.8f}};
    constexpr engine::Colour walls[]{{0.36f, 0.78f, 0.95f}, {0.55f, 0.85f, 0.45f}, {1, 0.72f, 0.3f},     {0.98f, 0.5f, 0.5f},
                                     {0.7f, 0.6f, 0.95f},   {0.3f, 0.8f, 0.72f},   {0.95f, 0.55f, 0.75f}};
    constexpr engine::Colour ink{0.25f, 0.16f, 0.2f}, blush{1, 0.55f, 0.55f};
    // The number must not be negative, as it picks from the arrays. The different divisors make
    // the looks repeat only after 420 numbers.
    const engine::Colour fur = furs[number % 5], wall = walls[number % 7];
    const float ears = 17.f + number % 3 * 4, apart = 13.f + number % 4;
    const bool isLongEared = number % 2;

    engine::Picture face(width, height);
    for (int y = 0; y < height; y++) {
        for (int x = 0; x < width; x++) {
            // Distances from the middle of the head, in 96ths of the picture's height.
            const float side = std::abs((x + 0.5f - width / 2.f) * 96 / height), up = (y + 0.5f) * 96 / height - 42;
            // Tells whether the pixel lies in an ellipse. As side has no sign, one test covers
            // both eyes, cheeks or ears.
            auto isIn = [&](float atSide, float atUp, float wide, float high) {
                return std::hypot((side - atSide) / wide, (up - atUp) / high) < 1;
            };
            const bool isSmile = isIn(0, -7, 9, 8) && up < -9;
            const bool isDark = isIn(apart, 4, 4, 5.5f) || isIn(0, -3, 4, 3) || isSmile;
            const bool isHead = isIn(0, 0, 34, 30) || isIn(22, 27, isLongEared ? 9.f : ears * 0.7f, ears);
            // The first match wins: ink lies over blush, blush over fur, and the wall fills the
            // rest.
            face.Set(x, y, isDark ? ink : isIn(apart + 9, -6, 5, 3.5f) ? blush : isHead ? fur : wall);
        }
    }
    return face.ToPng();
}

}  // namespace pimlo::server
