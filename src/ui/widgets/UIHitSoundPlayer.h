#pragma once
#include <vector>
#include "engine/scene/Component.h"

namespace pimlo {

/// Ticks whenever another item of a moving list reaches a mark.
class UIHitSoundPlayer : public engine::Component {
protected:
    struct Description;
    using Item = engine::Ref<engine::SceneObject>;

public:
    /// hitItem: the one that is at the mark already.
    void Init(std::vector<Item> itemList, Item hitItem);
    void Play() { play = true; }

protected:
    void Update() override;
    virtual void DispatchSoundEvent() = 0;

private:
    bool IsAtMark(const engine::SceneObject& item) const;

    Item hitTarget;  // the mark
    bool checkX = false, checkY = false;
    bool play = false;
    Item hitItem;
    std::vector<Item> itemList;
};

/// For the chapter lists of the lobby.
class ChapterDragSoundPlayer : public UIHitSoundPlayer {
    struct Description;
    void DispatchSoundEvent() override;
};

/// For the arrow of the lucky wheel.
class SpinArrowHitSoundPlayer : public UIHitSoundPlayer {
    struct Description;
    void DispatchSoundEvent() override;
};

}  // namespace pimlo
