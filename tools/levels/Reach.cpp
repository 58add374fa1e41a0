#include "levels/Reach.h"
#include <algorithm>
#include <cmath>
#include "levels/Plan.h"
#include "shared/Problems.h"

namespace levels {

namespace {

constexpr double near = 0.45, below = 0.25, above = 0.8;  // reach of a car for pickups, in blocks from its foot
constexpr double moment = 0.02;                           // time step in seconds
constexpr double never = 9;                               // time of a second tap that does not happen

}  // namespace

Reach::Reach(const Plan& plan, const Road& road, const Furniture& furniture, Problems& problems) : plan(plan), furniture(furniture) {
    FindCarried(road);
    for (std::size_t number = 0; number < road.ways.size(); number++) {
        way.clear();
        std::ranges::copy_if(road.ways[number], std::back_inserter(way), [](const Cell* cell) { return !cell->isSpare; });
        Follow(number);
        for (const Thing& thing : things) {
            if (!thing.isReached)
                problems.Add(plan.file, thing.pickup->line, "no car can reach the {} at block {:.1f}", thing.pickup->thing,
                             thing.pickup->along + 1);
        }
        // A gap at the very end need not be cleared: a boss stands there.
        while (!way.empty() && way.back()->IsHole()) way.pop_back();
        for (std::size_t cell = 0; cell < way.size(); cell++) {
            if (!isCrossed[cell] && (cell == 0 || isCrossed[cell - 1]))
                problems.Add(plan.file, plan.strips[number].columns[cell].Line(Row::road), "no jump clears the gap at block {}", cell + 1);
        }
    }
}

/// Collects the places of lifts ("put d") and switched roads ("put q").
void Reach::FindCarried(const Road& road) {
    for (const Wish& put : plan.puts) {
        const std::optional<Spot> spot = road.SpotOf(put);
        if (spot && (put.words[1] == "d" || put.words[1] == "q")) carried.push_back(*spot);
    }
}

/// Returns whether a lift or a switched road helps over the gap that holds this cell.
bool Reach::IsCarried(std::size_t cell) const {
    const auto holds = [&](std::size_t i) { return std::ranges::find(carried, way[i]->at) != carried.end(); };
    std::size_t first = cell, last = cell;
    while (first > 0 && way[first - 1]->IsHole()) first--;
    while (last + 1 < way.size() && way[last + 1]->IsHole()) last++;
    for (std::size_t i = first; i <= last; i++) {
        if (holds(i)) return true;
    }
    return false;
}

/// Drives along the current way in all manners, and marks what is reached.
void Reach::Follow(std::size_t number) {
    things.clear();
    for (const Pickup& pickup : furniture.pickups) {
        if (pickup.way == number) things.push_back({&pickup});
    }
    isCrossed.assign(way.size(), false);
    for (std::size_t i = 0; i < way.size(); i++) {
        isCrossed[i] = !way[i]->IsHole() || IsCarried(i);
        if (way[i]->IsHole() && isCrossed[i]) {
            for (Thing& thing : things) thing.isReached |= std::abs(thing.pickup->along - double(i)) <= 0.5;
        }
    }
    for (std::size_t i = 0; i < way.size(); i++) {
        if (way[i]->letter == 'T') Fly(i);
    }
    for (double from = -0.5; from < double(way.size()) - 0.5; from += 0.1) {
        const auto floor = FloorAt(from);
        if (!floor) continue;
        Touch(from, *floor, true);
        for (const double speed : {1.8, jumpOn, 2.3}) {
            for (const double second : {never, 0.1, 0.2, 0.3, 0.4, 0.5, 0.6, 0.7}) Hop(from, speed, second);
        }
    }
}

/// Returns the height of the road at a distance along the way; none over a gap.
std::optional<double> Reach::FloorAt(double along) const {
    const std::size_t index = std::size_t(std::max(0L, std::lrint(along)));
    if (index >= way.size()) return {};
    const Cell& cell = *way[index];
    const double behind = along - double(index);
    if ((cell.IsHole() && !IsCarried(index)) || (cell.IsHalf() && behind > 0.1)) return {};
    return cell.y + cell.rise * (behind + 0.5);
}

/// Simulates one jump. The pickups that it touches count only if the car lands on the road, at the latest in the next bend.
void Reach::Hop(double from, double speed, double second) {
    const double foot = *FloorAt(from);
    touched.clear();
    for (double time = moment; time < 2; time += moment) {
        const double along = from + speed * time, height = foot + JumpHeight(time, second);
        const std::size_t index = std::size_t(std::max(0L, std::lrint(along)));
        if (index >= way.size() || height < foot - 4) return;
        const auto floor = FloorAt(along);
        if (floor && height <= *floor) {
            if (height < *floor - 0.3) return;  // hits the side of a block
            for (const std::size_t thing : touched) things[thing].isReached = true;
            for (std::size_t i = std::size_t(std::max(0L, std::lrint(from))); i <= index; i++) isCrossed[i] = true;
            return;
        }
        Touch(along, height, false);
        if (way[index]->into != way[index]->out && along > double(index)) return;
    }
}

/// Follows the flight that begins at a cell.
void Reach::Fly(std::size_t from) {
    for (double along = double(from); along < double(way.size()); along += 0.05) {
        const std::optional<double> height = FlightHeight(way, along);
        if (!height) return;
        isCrossed[std::size_t(along)] = true;
        Touch(along, *height, true);
    }
}

/// Marks the pickups within the car's reach: at once if `isSure`, else they are only noted in `touched`.
void Reach::Touch(double along, double height, bool isSure) {
    for (std::size_t i = 0; i < things.size(); i++) {
        const Pickup& pickup = *things[i].pickup;
        if (things[i].isReached || std::abs(pickup.along - along) > near) continue;
        if (pickup.y < height - below || pickup.y > height + above) continue;
        if (isSure)
            things[i].isReached = true;
        else
            touched.push_back(i);
    }
}

}  // namespace levels
