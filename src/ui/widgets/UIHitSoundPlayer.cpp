/*
 * After Play, Update looks each frame for the first item near the mark and dispatches the
 * subclass's event if it is not the one in `hitItem`, the last item reported.
 */
#include "ui/widgets/UIHitSoundPlayer.h"
#include <algorithm>
#include <cmath>
#include "core/G.h"
#include "core/events/EventCreator.h"
#include "engine/template/Describe.h"

namespace pimlo {

DESCRIBE(UIHitSoundPlayer) { FIELDS(hitTarget, checkX, checkY); }
DESCRIBE(ChapterDragSoundPlayer) {}
DESCRIBE(SpinArrowHitSoundPlayer) {}

void UIHitSoundPlayer::Init(std::vector<Item> items, Item atMark) {
    itemList = std::move(items);
    hitItem = atMark;
}

bool UIHitSoundPlayer::IsAtMark(const engine::SceneObject& item) const {
    // With neither axis checked, every active item would count as being at the mark.
    if (!item.IsActive() || !hitTarget || !(checkX || checkY)) return false;
    engine::Vec3 apart = item.Position() - hitTarget->Position();
    return (!checkX || std::abs(apart.x) < .1f) && (!checkY || std::abs(apart.y) < .3f);
}

void UIHitSoundPlayer::Update() {
    if (!play) return;
    auto hit = std::find_if(itemList.begin(), itemList.end(), [&](const Item& item) { return item && IsAtMark(*item); });
    // `hitItem` stays set while no item is near, so one that leaves and comes back makes no second
    // sound.
    if (hit == itemList.end() || *hit == hitItem) return;
    DispatchSoundEvent();
    hitItem = *hit;
}

void ChapterDragSoundPlayer::DispatchSoundEvent() { G::DispatchEvent(EventCreator::ChangeChapterFocus()); }
void SpinArrowHitSoundPlayer::DispatchSoundEvent() { G::DispatchEvent(EventCreator::HitSpinArrow()); }

}  // namespace pimlo
