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

/// Terms of use and privacy policy. The player has to accept both to continue.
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
    int maxLength = 17000;  // maximum number of characters in a shortened text
};

/// Confirms a change of the player's consent to notifications with its date, as required in Korea. Closes by itself.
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
    std::vector<engine::Ref<engine::Label>> dateList;          // one for each PushType; their texts are formats for year, month and day
};

/// The same panel, shown after PanelAgreement.
class PanelAgreementOK : public PanelAgreementPush {
    struct Description;
};

}  // namespace pimlo
