#pragma once
#include <memory>
#include <string>
#include "engine/phone/WebView.h"
#include "ui/doors/PanelWebViewDoor.h"

namespace engine {
class Button;
class Label;
class ScrollView;
class TextureWidget;
}  // namespace engine

namespace pimlo {

/// One element of a web page. There is a template for each kind: text, heading, list item, picture, link.
class WebPageRow : public engine::Component {
    struct Description;

public:
    void Init(const engine::WebPart& said, class PanelWebViewBase& shownBy);
    void OnClick();

private:
    void FitPicture();

    engine::Ref<engine::Label> lblText;
    engine::Ref<engine::TextureWidget> texPicture;
    engine::WebPart part;
    engine::Ref<PanelWebViewBase> panel;
};

/// Shows a web page, such as notices, terms or help, as a column of its texts, pictures and links. Links open in the same panel.
class PanelWebViewBase : public PanelWebViewDoor {
    struct Description;

public:
    void InitPanel() override;
    void Init(const std::string& url, bool useBackButton) override;
    void Close() override;
    void LazyStart() override;
    void LazyDestroy() override;
    void ShowSample() override;
    void OnClick_Back();
    void Follow(const std::string& link);

    static inline bool isOpened = false;
    static inline engine::Ref<PanelWebViewBase> instance;

protected:
    void Update() override;
    void OnDestroy() override;

private:
    void Load();
    void ShowPage();
    void OnMessage(std::string_view message);

    engine::Ref<engine::Button> btnClose, btnBack;
    engine::Ref<engine::SceneObject> sprIcon;  // shown if there is no back button
    engine::Ref<engine::SceneObject> rows;
    engine::Ref<engine::ScrollView> scrollView;
    std::string url;
    std::unique_ptr<engine::WebView> webview;
    bool waitClosing = false;  // the panel or the page is closing already, so Close() does nothing
};

}  // namespace pimlo
