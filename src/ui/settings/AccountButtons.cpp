/*
 * Connects the achievement and rank buttons by child path as they awake; a tap runs whatever
 * onClick holds at that moment, so the owner can set it later.
 */
#include "ui/settings/AccountButtons.h"
#include "engine/template/Describe.h"
#include "ui/widgets/UiKitUtil.h"

namespace pimlo {

DESCRIBE(AccountServiceButton) {}
DESCRIBE(AccountAchieveButton) {}
DESCRIBE(AccountRankButton) {}

void AccountServiceButton::Bind(const char* button) {
    UiKitUtil::SetButtonCallback(Owner(), button, {this, &AccountServiceButton::OnClick});
    // The child must exist, but either picture below it may be missing.
    engine::SceneObject& object = *Owner().Child(button);
    if (engine::SceneObject* ours = object.Child("Img_1")) ours->SetActive(true);
    if (engine::SceneObject* theirs = object.Child("Img_1_ios")) theirs->SetActive(false);
}

}  // namespace pimlo
