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

/// A language by its own name.
class ItemLanguageList : public RowOf<std::string> {
    struct Description;

protected:
    void Awake() override;

private:
    void Show(std::string& code) override;
    engine::Ref<engine::Label> languageName;
};

/// The languages that this build speaks. Another one begins the game anew, at the title.
class LanguageList : public ScrollViewBase {
    struct Description;

public:
    using Action = std::function<void()>;
    void Init(Action onSelectSameLanguage);
    void OnClick_Item(int index, DataBase& data) override;

private:
    Action onSelectSameLanguage;
};

class PanelLanguageSelection : public BasePanel {
    struct Description;

public:
    /// Before anything was ever chosen, there is no way round it.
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

/// Tells the language in use, and opens the list.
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
