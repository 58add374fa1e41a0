#pragma once
#include <string>
#include <vector>
#include "ui/doors/PanelAgreementPushDoor.h"

namespace engine {
class CheckBox;
class Label;
class ScrollView;
}  // namespace engine

namespace pimlo {

/// The terms of use and the privacy policy. The game goes on when both are agreed to.
class PanelAgreement : public BasePanel {
    struct Description;

public:
    void InitPanel() override;
    void ShowSample() override {}
    void OnClick_Agreement();
    void OnClick_Tos();
    void OnClick_Privacy();

private:
    void Place(engine::Label& label, engine::ScrollView& view, const std::string& text, bool isCut);

    engine::Ref<engine::CheckBox> btnAgreement, btnPrivacy;
    engine::Ref<engine::Label> txt1, txt2;
    engine::Ref<engine::ScrollView> view1, view2;
    int maxLength = 17000;  // characters of a text that is cut
};

/// Confirms what a player in Korea has agreed to, with the date, and goes by itself.
class PanelAgreementPush : public PanelAgreementPushDoor {
protected:
    struct Description;

public:
    PanelAgreementPush() { autoStartTween = false; }
    void Init(PushType type) override;
    void ShowSample() override { Init(PushType::PushNight); }

private:
    engine::Routine CloseLater();

    float closeDelay = 3;                                      // seconds
    std::vector<engine::Ref<engine::SceneObject>> msgAOSList;  // one for each PushType
    std::vector<engine::Ref<engine::Label>> dateList;          // the same; their texts are formats of year, month and day
};

/// The same, after the agreements.
class PanelAgreementOK : public PanelAgreementPush {
    struct Description;
};

}  // namespace pimlo
