#pragma once
#include <string>
#include "engine/base/Callback.h"
#include "engine/scene/Component.h"
#include "engine/ui/touch/TouchReceiver.h"

namespace engine {

class Label;
class Widget;

/// A text field. A tap on it starts the input, "done" on the keyboard submits the text, a tap elsewhere ends the input.
class TextInput : public Component, public TouchReceiver {
    struct Description;

public:
    const std::string& Text() const { return text; }
    void SetText(std::string to);
    /// Shown while the text is empty and the field is not being edited.
    void SetDefaultText(std::string to);
    Label* GetLabel() const { return label.Get(); }

    bool IsWriting() const;
    void SetWriting(bool on);

    Event<> onChange;
    Event<> onSubmit;

    void OnClick() override { SetWriting(true); }

protected:
    void Awake() override;
    void Update() override;
    void OnDisable() override;

private:
    void TakeKeys();
    void Insert(std::string_view typed);
    void Show();

    std::string text, defaultText;
    int most = 0;  // greatest number of characters; 0 = no limit
    Ref<Label> label;
    Ref<Widget> focus;    // visible during editing
    Ref<Widget> caret;    // blinks where the next character will be inserted
    std::size_t pen = 0;  // the byte at which that is
};

}  // namespace engine
