#pragma once
#include "engine/scene/Component.h"

namespace engine {
class Button;
class Label;
}  // namespace engine

namespace pimlo {

class LanguageButton;

/// Support tab of the settings: player id, version, language, legal pages, help, credits, prologue and coupons.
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

    engine::Ref<engine::Label> lblID, lblVersion, lblID_ios, lblVersion_ios;  // the _ios labels are optional
    engine::Ref<LanguageButton> btnLanguage;
    engine::Ref<engine::Button> btnTermOfService, btnPrivacyPolicy, btnCommunity;  // optional
    engine::Ref<engine::Button> btnSupport, btnCredit, btnPrologue;
    engine::Ref<engine::Button> btnCoupon;  // optional
    engine::Ref<engine::SceneObject> couponAndroid, couponIOS;
    engine::Ref<engine::SceneObject> sprPrologueCover;  // covers the panel before, between and after the movies
};

}  // namespace pimlo
