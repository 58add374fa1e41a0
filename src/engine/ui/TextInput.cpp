/*
 * Edits a UTF-8 text in place. One static reference names the field that has the keyboard, so no
 * two fields are written in at once. While it names this field, Update() passes the frame's
 * characters and keys to TakeKeys() and Insert(), and Show() then brings label, focus mark and
 * caret in line with the text. The pen is a byte index that must stay at the beginning of a
 * character or at the end of the text.
 */
#include "engine/ui/TextInput.h"
#include <algorithm>
#include <cmath>
#include "engine/phone/Phone.h"
#include "engine/platform/Input.h"
#include "engine/scene/World.h"
#include "engine/template/Describe.h"
#include "engine/ui/Label.h"
#include "engine/ui/touch/TouchRouter.h"

namespace engine {

DESCRIBE(TextInput) { FIELDS(text, defaultText, most, label, focus, caret, onChange, onSubmit); }

static Ref<TextInput> writing;  // the field that has the keyboard

/// Whether a byte continues a UTF-8 character instead of beginning one.
static bool IsInside(char c) { return (static_cast<unsigned char>(c) & 0xC0) == 0x80; }

void TextInput::Awake() {
    pen = text.size();
    Show();
}
void TextInput::OnDisable() { SetWriting(false); }

void TextInput::SetText(std::string to) {
    // Without this return, an onChange handler that sets the same text again would never end.
    if (text == to) return;
    text = std::move(to);
    pen = text.size();
    Show();
    onChange();
}

void TextInput::SetDefaultText(std::string to) {
    defaultText = std::move(to);
    Show();
}

bool TextInput::IsWriting() const { return writing == this; }

void TextInput::SetWriting(bool on) {
    // Also keeps OnDisable() of a field that is not being edited from taking the keyboard away
    // from another one.
    if (on == IsWriting()) return;
    // The previous field is kept until `writing` has changed, as only then does its Show() hide
    // its focus mark and caret.
    Ref<TextInput> other = on ? writing : Ref<TextInput>();
    writing = on ? this : nullptr;
    if (other) other->Show();
    Input::WantText(on);
    pen = text.size();
    Show();
}

void TextInput::Update() {
    if (!IsWriting()) return;
    // A press elsewhere ends the input before this frame's keys are taken, and without onSubmit.
    for (const Touch& touch : Input::Touches())
        if (touch.phase == Touch::Pressed && TouchRouter::ObjectAt({touch.x, touch.y}) != &Owner()) return SetWriting(false);
    TakeKeys();
    if (caret) caret->SetAlpha(std::fmod(world.realTime, 1.0) < 0.55 ? 1 : 0);
}

void TextInput::TakeKeys() {
    // Steps back over a whole character: in "aé", which has 3 bytes, it goes from 3 to 2, finds a
    // continuing byte there and ends at 1.
    auto left = [&](std::size_t from) {
        if (from) --from;
        while (from && IsInside(text[from])) --from;
        return from;
    };
    auto right = [&](std::size_t from) {
        if (from < text.size()) ++from;
        while (from < text.size() && IsInside(text[from])) ++from;
        return from;
    };
    const std::string before = text;
    Insert(Input::Typed());
    for (Key key : Input::Keys()) {
        std::size_t from = pen;
        if (key == Key::Left) pen = left(pen);
        if (key == Key::Right) pen = right(pen);
        if (key == Key::Home) pen = 0;
        if (key == Key::End) pen = text.size();
        if (key == Key::Backspace) pen = left(pen), text.erase(pen, from - pen);
        if (key == Key::Paste) Insert(Phone::Clipboard());
        if (key == Key::Delete) text.erase(pen, right(pen) - pen);
        if (key != Key::Enter) continue;
        SetWriting(false);
        break;
    }
    // Read before onChange, whose handlers may themselves start or end the input.
    const bool isDone = !IsWriting();
    Show();
    if (text != before) onChange();
    if (isDone) onSubmit();
}

void TextInput::Insert(std::string_view typed) {
    std::string fits;
    auto count = [](std::string_view t) { return std::count_if(t.begin(), t.end(), [](char c) { return !IsInside(c); }); };
    // Room is counted in characters, not bytes: if `most` is 10 and the text has 8, the third
    // typed character ends the loop.
    for (long room = most ? most - count(text) : 100000; !typed.empty(); --room) {
        std::string_view rest = typed;
        unsigned character = TakeCharacter(rest);
        if (room <= 0) break;
        if (character >= ' ') fits += typed.substr(0, typed.size() - rest.size());
        typed = rest;
    }
    text.insert(pen, fits);
    pen += fits.size();
}

void TextInput::Show() {
    if (focus) focus->SetAlpha(IsWriting() ? 1 : 0);
    if (caret && !IsWriting()) caret->SetAlpha(0);
    if (!label) return;
    bool showsDefault = text.empty() && !IsWriting();
    label->SetText(showsDefault ? defaultText : text);
    label->SetAlpha(showsDefault ? 0.55f : 1);
    if (!caret || !IsWriting()) return;
    Vec3 at = caret->Owner().LocalPosition();
    caret->Owner().SetLocalPosition({label->PenAfter(pen) + 3, at.y, at.z});
}

}  // namespace engine
