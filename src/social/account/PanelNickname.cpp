/*
 * Checks a nickname on the device before the server decides on it. Each change and each submit
 * runs the input through GetInput and IsValid, so the length is judged on the cleaned name that is
 * also sent. OnAnswer then closes the panel or shows the second error.
 */
#include "social/account/PanelNickname.h"
#include "data/texts/Localization2.h"
#include "engine/template/Describe.h"
#include "engine/text/Hash.h"
#include "engine/text/Json.h"
#include "engine/text/Split.h"
#include "engine/ui/Button.h"
#include "engine/ui/TextInput.h"
#include "ui/Ask.h"

namespace pimlo {

DESCRIBE(PanelNickname) { FIELDS(btnClose, lblNick, btnSubmit, widErrorLength, widErrorBadWord); }

void PanelNickname::InitPanel() {
    btnClose->onClick.Set({this, &BasePanel::Close});
    lblNick->onChange.Set({this, &PanelNickname::OnChange_Nick});
    lblNick->onSubmit.Set({this, &PanelNickname::OnClick_Submit});
    btnSubmit->onClick.Set({this, &PanelNickname::OnClick_Submit});
    lblNick->SetDefaultText(Localization2::Get("@NICKNAME_HINT"));
    widErrorLength->SetActive(false);
    widErrorBadWord->SetActive(false);
    BasePanel::InitPanel();
}

/// Returns the input without surrounding and repeated blanks.
std::string PanelNickname::GetInput() const {
    std::string nick(engine::Trimmed(lblNick->Text()));
    // Each pass removes one blank of a pair, so three blanks become two and then one. The loop
    // ends because the text gets shorter each time.
    for (std::size_t blanks; (blanks = nick.find("  ")) != nick.npos;) nick.erase(blanks, 1);
    return nick;
}

/// A name needs at least seven bytes: seven Latin letters or three Hangul syllables.
bool PanelNickname::IsValid(const std::string& nick) {
    constexpr std::size_t TOO_SHORT = 6;  // bytes
    // Typing "ab   cd" makes seven bytes, but GetInput leaves "ab cd" with five, which is too
    // short.
    const bool isLong = nick.size() > TOO_SHORT;
    widErrorLength->SetActive(!isLong);
    return isLong;
}

void PanelNickname::OnChange_Nick() {
    // The refusal applied to the name that was sent, not to the one being typed now.
    widErrorBadWord->SetActive(false);
    IsValid(GetInput());
}

void PanelNickname::OnClick_Submit() {
    const std::string nick = GetInput();
    if (!IsValid(nick)) return;
    // The name is escaped because it may hold blanks, Hangul or characters with a meaning in a
    // URL.
    Ask(this, &GSApiImpl::ChangeNickname, DRequestParam("nick", engine::UrlEscape(nick)), &PanelNickname::OnAnswer, &BasePanel::Close);
}

void PanelNickname::OnAnswer(const engine::JsonValue& reply) {
    const bool isTaken = reply["nc"].Text() == "1";  // the server has accepted the name
    isTaken ? Close() : widErrorBadWord->SetActive(true);
}

}  // namespace pimlo
