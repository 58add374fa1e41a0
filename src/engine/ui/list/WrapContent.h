#pragma once
#include <vector>
#include "engine/base/Callback.h"
#include "engine/scene/Component.h"
#include "engine/ui/list/ContentBox.h"

namespace engine {

class SceneObject;
class ScrollView;

/// Shows a list of any length through a few rows, its children. What stands at place i of the list is seen at x = i × itemSize, or at
/// y = −i × itemSize; rows that leave the window at one end come back at the other.
/// The template puts the first row where it is to stand at first: in the middle of the window, if rows are centred. As much room as
/// that leaves before the list is kept behind its end.
class WrapContent : public Component {
protected:
    struct Description;

public:
    static constexpr int ENDLESS = -1;

    int itemSize = 100;
    int count = ENDLESS;  // of records; no more rows than these. Then ask for Refresh()

    /// Fills a row with what stands at that place of the list. Called at once whenever a row comes to another one.
    Callback<SceneObject&, int> onFill;

    /// The first placement happens in the list's own Start: from then on its window has a size.
    bool IsPlaced() const { return isPlaced; }
    /// Places and fills all rows anew, after a change of their number or of the records.
    void Refresh();

    /// What the window shows: the middle of place i is at i × itemSize.
    struct Range {
        float start, end;
        float Length() const { return end - start; }
        float Middle() const { return (start + end) / 2; }
    };
    Range Window() const;
    void Scroll(float forwards);  // at once, however far
    ContentBox Extent() const;    // of the whole list, in the scroll view's units

protected:
    void Start() override;
    void OnDestroy() override;
    virtual void Wrap();  // whenever the list has moved

    Ref<ScrollView> list;

private:
    struct Row {
        Ref<SceneObject> object;
        int place;
    };
    int FirstPlace() const;
    bool IsLevel() const;
    float Along(Vec3 point) const;  // to the right, or downwards: the way in which the list goes on

    std::vector<Row> rows;
    unsigned passes = 0;
    bool isPlaced = false;
};

}  // namespace engine
