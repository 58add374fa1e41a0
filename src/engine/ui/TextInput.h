#pragma once
#include <string>
#include "engine/base/Callback.h"
#include "engine/scene/Component.h"
#include "engine/ui/touch/TouchReceiver.h"

namespace engine {

class Label;
class Widget;

/// A field to write in. A tap begins, "done" on the keyboard submits, a tap elsewhere ends.
class TextInput : public Component, public TouchReceiver {
    struct Description;

public:
    const std::string& Text() const { return text; }
    void SetText(std::string to);
    /// Shown while nothing is written.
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
    int most = 0;  // characters; 0: any number
    Ref<Label> label;
    Ref<Widget> focus;    // to be seen while writing
    Ref<Widget> caret;    // blinks where the next letter comes
    std::size_t pen = 0;  // the byte where that is
};

}  // namespace engine
