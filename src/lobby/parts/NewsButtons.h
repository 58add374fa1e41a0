#pragma once
#include "core/events/PimloEventType.h"
#include "ui/objects/ObjectButton.h"

namespace pimlo {

/// A 3D button whose child "Show_New" is visible while the count of one kind of news is above zero.
class NoticeObjectButton : public ObjectButton {
protected:
    struct Description;

public:
    using ObjectButton::Init;
    void Init(engine::Button* btn2D, engine::Vec2 offset, engine::Camera& objCam, Action onClick) override;
    virtual PimloEventType GetNoticeEventType() const = 0;

private:
    void OnNotice(EUIEvent& e);
    engine::Ref<engine::SceneObject> newEffect;
};

/// `news` is the event that brings the count.
template <PimloEventType news>
class NewsButton : public NoticeObjectButton {
public:
    PimloEventType GetNoticeEventType() const override { return news; }
};

class AchievementObjButton : public NewsButton<PimloEventType::CHANGE_NEW_ACHIEVEMENT_NUM> {
    struct Description;
};
class InvenPimloObjButton : public NewsButton<PimloEventType::CHANGE_NEW_COMPLETED_COLLECTION_NUM_PIMLO> {
    struct Description;
};
class InvenPetObjButton : public NewsButton<PimloEventType::CHANGE_NEW_COMPLETED_COLLECTION_NUM_PET> {
    struct Description;
};
class LuckySpinObjButton : public NewsButton<PimloEventType::CHANGE_LUCKY_SPIN_NUM> {
    struct Description;
};
class EventShopObjButton : public NewsButton<PimloEventType::CHANGE_NEW_FREE_EVENT_SHOP_ITEM_NUM> {
    struct Description;
};
class Race2ObjButton : public NewsButton<PimloEventType::CHANGE_RACE_CHALLENGE_NUM> {
    struct Description;
};

/// Also reacts to CLICK_GATCHA_BTN, by which a tutorial presses it.
class GatchaObjButton : public ObjectButton {
    struct Description;

protected:
    void AddEventLisenters() override;

private:
    void OnClickGatchaBtn(EUIEvent&) { OnClick(); }
};

}  // namespace pimlo
