#pragma once
#include <vector>
#include "engine/scene/Component.h"

namespace pimlo {

/// Plays a sound whenever the next item of a moving list reaches a mark.
class UIHitSoundPlayer : public engine::Component {
protected:
    struct Description;
    using Item = engine::Ref<engine::SceneObject>;

public:
    /// hitItem: the item that is at the mark at the start, which makes no sound.
    void Init(std::vector<Item> itemList, Item hitItem);
    void Play() { play = true; }

protected:
    void Update() override;
    virtual void DispatchSoundEvent() = 0;

private:
    bool IsAtMark(const engine::SceneObject& item) const;

    Item hitTarget;                       // the mark
    bool checkX = false, checkY = false;  // axes on which an item has to be near the mark
    bool play = false;
    Item hitItem;
    std::vector<Item> itemList;
};

/// Sound of the lobby's chapter lists.
class ChapterDragSoundPlayer : public UIHitSoundPlayer {
    struct Description;
    void DispatchSoundEvent() override;
};

/// Sound of the lucky wheel's arrow.
class SpinArrowHitSoundPlayer : public UIHitSoundPlayer {
    struct Description;
    void DispatchSoundEvent() override;
};

}  // namespace pimlo
