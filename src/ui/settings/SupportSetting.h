#pragma once
#include "engine/scene/Component.h"

namespace engine {
class Button;
class Label;
}  // namespace engine

namespace pimlo {

class LanguageButton;

/// Who one is, what this game is, and where to read more.
class SupportSetting : public engine::Component {
    struct Description;

public:
    void Init();
    void OnClick_TermOfService();
    void OnClick_PrivacyPolicy();
    void OnClick_Community();
    void OnClick_Support();
    void OnClick_Credit();
    void OnClick_Prologue();
    void OnClick_Coupon();

private:
    engine::Routine PlayPrologue();

    engine::Ref<engine::Label> lblID, lblVersion, lblID_ios, lblVersion_ios;  // of the last two, a phone of another maker
    engine::Ref<LanguageButton> btnLanguage;
    engine::Ref<engine::Button> btnTermOfService, btnPrivacyPolicy, btnCommunity;  // may be none
    engine::Ref<engine::Button> btnSupport, btnCredit, btnPrologue;
    engine::Ref<engine::Button> btnCoupon;  // may be none
    engine::Ref<engine::SceneObject> couponAndroid, couponIOS;
    engine::Ref<engine::SceneObject> sprPrologueCover;  // before, between and after the films
};

}  // namespace pimlo
