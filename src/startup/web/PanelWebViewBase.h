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

/// A line, a picture or a link of a page. Which of its looks is shown depends on what it is.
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

/// A page of the web: notices, terms, help. It writes out what the page says; links lead on within the panel.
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
    engine::Ref<engine::SceneObject> sprIcon;  // in the place of the way back
    engine::Ref<engine::SceneObject> rows;
    engine::Ref<engine::ScrollView> scrollView;
    std::string url;
    std::unique_ptr<engine::WebView> webview;
    bool waitClosing = false;
};

}  // namespace pimlo
