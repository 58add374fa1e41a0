/*
 * Connects the lobby's buttons to the event dispatcher: a notice button shows or hides its
 * "Show_New" child by the count in its news event, and the gatcha button listens for an event
 * besides its own taps.
 */
#include "lobby/parts/NewsButtons.h"
#include <utility>
#include "core/G.h"
#include "core/events/EventDispatcher.h"
#include "engine/scene/SceneObject.h"
#include "engine/template/Describe.h"
#include "ui/lobby/TG.h"

namespace pimlo {

DESCRIBE(NoticeObjectButton) {}
DESCRIBE(AchievementObjButton) {}
DESCRIBE(InvenPimloObjButton) {}
DESCRIBE(InvenPetObjButton) {}
DESCRIBE(LuckySpinObjButton) {}
DESCRIBE(EventShopObjButton) {}
DESCRIBE(Race2ObjButton) {}
DESCRIBE(GatchaObjButton) {}

void NoticeObjectButton::Init(engine::Button* btn2D, engine::Vec2 offset, engine::Camera& objCam, Action onClick) {
    ObjectButton::Init(btn2D, offset, objCam, std::move(onClick));
    newEffect = Owner().Child("Show_New");
    // The type comes from the virtual GetNoticeEventType, so this one Init serves each NewsButton
    // subclass.
    G::ED->AddEventListener(GetNoticeEventType(), this, &NoticeObjectButton::OnNotice);
}

void NoticeObjectButton::OnNotice(EUIEvent& e) {
    // A count of zero hides the sign, and so does a positive one while the home is not open.
    if (newEffect) newEffect->SetActive(TG::IsOpenedHome() && e.num > 0);
}

void GatchaObjButton::AddEventLisenters() {
    ObjectButton::AddEventLisenters();
    if (G::ED) G::ED->AddEventListener(PimloEventType::CLICK_GATCHA_BTN, this, &GatchaObjButton::OnClickGatchaBtn);
}

}  // namespace pimlo
