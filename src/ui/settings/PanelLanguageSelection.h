#pragma once
#include <functional>
#include <string>
#include "ui/BasePanel.h"
#include "ui/lists/ScrollViewBase.h"

namespace engine {
class Button;
class Label;
}  // namespace engine

namespace pimlo {

/// Row with the name of a language, in that language.
class ItemLanguageList : public RowOf<std::string> {
    struct Description;

protected:
    void Awake() override;

private:
    void Show(std::string& code) override;
    engine::Ref<engine::Label> languageName;
};

/// The languages available in this build. Selecting a new one restarts the game at the title.
class LanguageList : public ScrollViewBase {
    struct Description;

public:
    using Action = std::function<void()>;
    void Init(Action onSelectSameLanguage);
    void OnClick_Item(int index, DataBase& data) override;

private:
    Action onSelectSameLanguage;
};

/// Lets the player select the game's language.
class PanelLanguageSelection : public BasePanel {
    struct Description;

public:
    /// useClose: false on the first start, when the player has to select a language.
    void Init(bool useClose) { this->useClose = useClose; }
    void InitPanel() override;
    void Close() override {
        if (useClose) DestroyWithTween();
    }
    void ShowSample() override { Init(true); }

private:
    engine::Ref<LanguageList> languageList;
    engine::Ref<engine::Button> btnClose;
    bool useClose = false;
};

/// Shows the current language, and opens the selection when tapped.
class LanguageButton : public engine::Component {
    struct Description;

public:
    void Init();
    void UpdateLanguage(const std::string& code);

private:
    void OnClick();
    engine::Ref<engine::Label> languageName;
    engine::Ref<engine::Button> btnLanguage;
};

}  // namespace pimlo
