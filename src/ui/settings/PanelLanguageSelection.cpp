/*
 * Lets the player choose a language, from a button that opens a panel with a list. Selecting a new
 * language saves its code and changes to the title, while selecting the current one only closes
 * the panel. On the first start nothing is saved yet, so any selection counts as new.
 */
#include "ui/settings/PanelLanguageSelection.h"
#include <utility>
#include "core/scenes/SceneChanger.h"
#include "data/storage/EncryptedPlayerPrefs.h"
#include "data/storage/UserStorage.h"
#include "data/texts/LanguageSettings.h"
#include "data/texts/Localization2.h"
#include "engine/template/Describe.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "ui/PopupControl.h"

namespace pimlo {

DESCRIBE(ItemLanguageList) {}
DESCRIBE(LanguageList) {}
DESCRIBE(PanelLanguageSelection) { FIELDS(languageList, btnClose); }
DESCRIBE(LanguageButton) { FIELDS(languageName, btnLanguage); }

// The code "en" is looked up as "@LN_en".
static std::string NameOf(const std::string& code) { return Localization2::Get("@LN_" + code); }

// ---- the list

void ItemLanguageList::Awake() { languageName = Owner().Child("Text")->Get<engine::Label>(); }
void ItemLanguageList::Show(std::string& code) { languageName->SetText(NameOf(code)); }

void LanguageList::Init(Action onSame) {
    onSelectSameLanguage = std::move(onSame);
    Show<ItemLanguageList>(LanguageSettings::instance().GetAvailableLanguageCodes());
}

void LanguageList::OnClick_Item(int, DataBase& data) {
    const std::string& code = static_cast<ItemLanguageList::Data&>(data).record;
    // Without this check, a first-time player who picks the language already in use would be
    // stuck: the callback leads to Close(), which does nothing while useClose is false.
    const bool hasChosen = !EncryptedPlayerPrefs::GetString(LanguageSettings::LANGUAGE_KEY).empty();
    if (hasChosen && code == UserStorage::Setting::GetCurLanguage()) return onSelectSameLanguage();
    // Must be saved before the change of scene, so that the title finds the new language.
    EncryptedPlayerPrefs::SetString(LanguageSettings::LANGUAGE_KEY, code);
    SceneChanger::ChangeToTitle();  // all texts are set again there
}

// ---- the panel

void PanelLanguageSelection::InitPanel() {
    // Set before the base class runs, because the opening is started below by StartTweenDelay().
    autoStartTween = false;
    BasePanel::InitPanel();
    StartTweenDelay([this] {
        // Read when the callback runs, so Init() must have set it by then; the default hides the
        // button.
        btnClose->Owner().SetActive(useClose);
        btnClose->onClick.Set({this, &BasePanel::Close});
        languageList->Init([this] { Close(); });
    });
}

// ---- the button

void LanguageButton::Init() {
    btnLanguage->onClick.Set({this, &LanguageButton::OnClick});
    UpdateLanguage(UserStorage::Setting::GetCurLanguage());
}
void LanguageButton::UpdateLanguage(const std::string& code) { languageName->SetText(NameOf(code)); }
void LanguageButton::OnClick() {
    if (auto* panel = PopupControl::OpenPopup<PanelLanguageSelection>(TYPE_POPUP::LanguageSelection)) panel->Init(true);
}

}  // namespace pimlo
