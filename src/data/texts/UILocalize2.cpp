/*
 * Translates a key and shows the result on the object's label, or uses it as the name of its
 * sprite. Awake() sets the text early, Start() checks whether other code has changed the label
 * since, and OnLocalize() can run again at any time. `curValue` holds what was last shown, which
 * serves both to skip needless updates and to detect foreign changes.
 */
#include "data/texts/UILocalize2.h"
#include "data/texts/Localization2.h"
#include "engine/template/Describe.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/TextInput.h"

namespace pimlo {

DESCRIBE(UILocalize2) {
    FIELDS(key);
    OPERATIONS(OnLocalize);
}

void UILocalize2::Awake() {
    // Noted before OnLocalize(), which may fill the key from the label.
    isKeyFromLabel = key.empty();
    OnLocalize();
}

void UILocalize2::Start() {
    // If other code has changed the text of the label since Awake(), that text stays.
    const auto* const label = Owner().Get<engine::Label>();
    if (isKeyFromLabel && label && label->Text() != curValue) {
        // With both cleared, OnLocalize() reads the label afresh: a new text with "@" becomes the
        // key, and plain text leaves the key empty.
        key.clear();
        curValue.clear();
    }
    OnLocalize();
}

void UILocalize2::OnLocalize() {
    if (key.empty()) {
        // Text without "@" is not a key. It stays the same in every language.
        const auto* const label = Owner().Get<engine::Label>();
        if (label && label->Text().starts_with('@')) key = label->Text();
    } else if (!key.starts_with('@')) {
        key = "@" + key;
    }
    if (key.empty()) return;
    if (const std::string text = Localization2::Get(key); text != curValue) SetValue(text);
}

void UILocalize2::SetValue(const std::string& value) {
    // An empty value leaves the shown text and `curValue` as they are.
    if (value.empty()) return;
    if (auto* label = Owner().Get<engine::Label>()) {
        auto* const input = Owner().GetAbove<engine::TextInput>();
        // The label of an input field belongs to the field, so the text goes in as its default
        // text.
        if (input && input->GetLabel() == label)
            input->SetDefaultText(value);
        else
            label->SetText(value);
    } else if (auto* sprite = Owner().Get<engine::Sprite>()) {
        sprite->SetSprite(value);
        sprite->MakePixelPerfect();
    } else {
        // `curValue` stays unchanged when there is nothing to show the text on, so a later
        // OnLocalize() tries again.
        return;
    }
    curValue = value;
}

}  // namespace pimlo
