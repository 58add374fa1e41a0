#pragma once
#include <vector>
#include "engine/base/Callback.h"
#include "engine/scene/Component.h"

namespace engine {

class SceneObject;
class ScrollView;

/// Shows a list of any length through a few rows, its children: row i stands at x = i × itemSize, or y = −i × itemSize, and those that
/// leave the window at one end come back at the other.
class WrapContent : public Component {
    struct Description;

public:
    int itemSize = 100;
    int minIndex = 0, maxIndex = 0;  // of the real indices; equal ones mean any

    /// Fills a row: its object, its index among the rows, and its real index, which is its position ÷ itemSize. Called at once whenever a
    /// row gets a new place.
    Callback<SceneObject&, int, int> onFill;

    /// The first placement happens in the list's own Start.
    bool IsPlaced() const { return isPlaced; }
    void SortByName();
    void SortByPosition();
    /// Moves each row that is farther from the window's centre than half the rows' span by a whole span, if its record exists.
    virtual void Wrap();

protected:
    void Start() override;
    void OnDestroy() override;
    ScrollView* List() const { return list.Get(); }

private:
    void Gather();
    void PlaceAll();
    void Fill(std::size_t row);
    bool IsLevel() const;
    float Along(const SceneObject& row) const;
    float WindowCentre() const;

    Ref<ScrollView> list;
    std::vector<Ref<SceneObject>> rows;
    bool isPlaced = false;
};

/// Keeps the content within its window, wherever in the list it stands.
class CustomWrapContent : public WrapContent {
    struct Description;

public:
    void Wrap() override;
};

}  // namespace engine
