#pragma once
#include <vector>
#include "engine/base/Callback.h"
#include "engine/scene/Component.h"
#include "engine/ui/list/ContentBox.h"

namespace engine {

class SceneObject;
class ScrollView;

/// Shows a list of any length with a few rows, which are its children. Item i of the list is at x = i × itemSize or at y = -i × itemSize.
/// Rows that leave the window at one end are reused at the other.
/// The template determines where the first row is at first: in the middle of the window if rows are centred. The space that this leaves
/// before the list is also kept behind its end.
class WrapContent : public Component {
protected:
    struct Description;

public:
    static constexpr int ENDLESS = -1;

    int itemSize = 100;
    int count = ENDLESS;  // number of items, at least as many as there are rows. Call Refresh() after a change

    /// Fills a row with the item at that place of the list. Called whenever a row gets another place.
    Callback<SceneObject&, int> onFill;

    /// False until Start(), when the window gets its size.
    bool IsPlaced() const { return isPlaced; }
    /// Places and fills all rows again. To be called after a change of the items or of their number.
    void Refresh();

    /// The part of the list that the window shows. The middle of item i is at i × itemSize.
    struct Range {
        float start, end;
        float Middle() const { return (start + end) / 2; }
    };
    Range Window() const;
    void Scroll(float forwards);  // at once, by any distance
    ContentBox Extent() const;    // bounds of the whole list, in the scroll view's units

protected:
    void Start() override;
    void OnDestroy() override;
    virtual void Wrap();  // called whenever the list has moved

    Ref<ScrollView> list;

private:
    struct Row {
        Ref<SceneObject> object;
        int place;
    };
    int FirstPlace() const;
    bool IsLevel() const;
    float Along(Vec3 point) const;  // position in the direction of the list: to the right or downwards

    std::vector<Row> rows;
    unsigned passes = 0;  // number of calls of Wrap()
    bool isPlaced = false;
};

}  // namespace engine
