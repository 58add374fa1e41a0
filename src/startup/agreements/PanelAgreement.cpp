/*
 * Takes the player through the consent to the terms and the privacy policy. PanelAgreement reads
 * both texts, opens, fills them in after the animation and goes on only when both boxes are
 * ticked. In Korea a dated notice follows, which closes by itself; elsewhere the panel finishes
 * directly. Either way the CompleteAgreement event marks the end.
 */
#include "startup/agreements/PanelAgreement.h"
#include "core/G.h"
#include "core/events/EventCreator.h"
#include "core/time/TimeUtil.h"
#include "data/files/StreamingAssetService.h"
#include "data/texts/Localization2.h"
#include "engine/template/Describe.h"
#include "engine/text/Date.h"
#include "engine/text/Format.h"
#include "engine/ui/CheckBox.h"
#include "engine/ui/Label.h"
#include "engine/ui/list/ScrollView.h"
#include "net/GSStatus.h"
#include "net/records/DServerTime.h"
#include "ui/PopupControl.h"
#include "ui/doors/PanelWebViewDoor.h"

namespace pimlo {

using engine::Label;
using engine::ScrollView;
using engine::Seconds;

DESCRIBE(PanelAgreement) {
    FIELDS(btnAgreement, btnPrivacy, txt1, txt2, view1, view2, maxLength);
    OPERATIONS(OnClick_Agreement, OnClick_Tos, OnClick_Privacy);
}
DESCRIBE(PanelAgreementPush) { FIELDS(closeDelay, msgAOSList, dateList); }
DESCRIBE(PanelAgreementOK) {}

// ---- terms and policy

static std::string Read(const char* name) {
    // The name is a format: "kiva7_tos_{0}.txt" becomes "kiva7_tos_kr.txt" in Korea. A file that
    // cannot be read gives an empty text.
    const std::string file = engine::Format(name, G::IsKorea() ? "kr" : "en");
    return StreamingAssetService::impl->ReadText(file, false).value_or("");
}

void PanelAgreement::InitPanel() {
    autoStartTween = false;
    BasePanel::InitPanel();
    PopupControl::ToggleMiniLoadingPopup(true);
    const std::string terms = Read("kiva7_tos_{0}.txt"), privacy = Read("kiva7_privacy_{0}.txt");
    StartTweenDelay();
    // The loading popup stays until the texts are in place, which happens only after the opening
    // animation.
    DoAfterTweenCompleted([this, terms, privacy] {
        Place(*txt1, *view1, terms, !G::IsKorea());
        Place(*txt2, *view2, privacy, true);
        PopupControl::ToggleMiniLoadingPopup(false);
    });
}

/// Returns the byte offset of a character in a UTF-8 text.
static std::size_t ByteOf(const std::string& text, int character) {
    std::size_t byte = 0;
    for (; byte < text.size() && character > 0; character--) {
        // Steps over one lead byte and the continuation bytes (10xxxxxx) after it. In "aéb", where
        // é takes two bytes, character 2 starts at byte 3. A text with fewer characters gives its
        // size.
        do byte++;
        while (byte < text.size() && (text[byte] & 0xC0) == 0x80);
    }
    return byte;
}

void PanelAgreement::Place(Label& label, ScrollView& view, const std::string& text, bool isCut) {
    // The limit counts characters, and a cut inside one would leave invalid UTF-8, hence the
    // conversion to bytes.
    const std::size_t end = isCut ? ByteOf(text, maxLength) : text.size();
    const bool hasMore = end < text.size();
    label.SetText(text.substr(0, end) + (hasMore ? " ... ( " + Localization2::Get("@RS_0013") + " )" : ""));
    view.UpdateScrollBar();
    view.SetScroll(0);
}

static void OpenPage(GSStatus::ExternalUrlType type) {
    if (auto* panel = PopupControl::OpenPopup<PanelWebViewDoor>(TYPE_POPUP::webview))
        panel->Init(GSStatus::impl->GetExternalUrl(type), false);
}
void PanelAgreement::OnClick_Tos() { OpenPage(GSStatus::ExternalUrlType::Tos); }
void PanelAgreement::OnClick_Privacy() { OpenPage(GSStatus::ExternalUrlType::Privacy); }

void PanelAgreement::OnClick_Agreement() {
    if (!btnAgreement->IsOn() || !btnPrivacy->IsOn()) return;
    DestroyWithoutTween();
    auto* notice = G::IsKorea() ? PopupControl::OpenPopup<PanelAgreementPushDoor>(TYPE_POPUP::agreementOk) : nullptr;
    // If the notice does not open, the event is sent here, so that nothing waits for a panel that
    // is not there.
    notice ? notice->Init(PushType::Push) : G::DispatchEvent(EventCreator::CompleteAgreement());
}

// ---- confirmation

void PanelAgreementPush::Init(PushType type) {
    const auto chosen = std::size_t(type);
    StartTweenDelay([this, chosen] {
        for (std::size_t i = 0; i < msgAOSList.size(); i++) msgAOSList[i]->SetActive(i == chosen);
        for (std::size_t i = 0; i < dateList.size(); i++) dateList[i]->Owner().SetActive(i == chosen);
        const engine::Date today = TimeUtil::ConvertTimeStampToDateTime(G::SERVER_TIME->Now());
        Label& date = *dateList.at(chosen);
        // The label's own text is the format and is replaced by the result, so the date can be
        // filled in once per panel.
        date.SetText(engine::Format(date.Text(), today.year, today.month, today.day));
    });
    DoAfterTweenCompleted([this] { StartRoutine(CloseLater()); });
}

engine::Routine PanelAgreementPush::CloseLater() {
    // Counted from the end of the opening animation, because Init() starts this routine only then.
    co_await Seconds{closeDelay};
    DestroyWithTween();
    G::DispatchEvent(EventCreator::CompleteAgreement());
}

}  // namespace pimlo
