/*
 * Shows web pages as rows made from templates. LazyStart() creates the web view and loads the
 * address kept by Init(), Update() asks it for a page that has come, and ShowPage() then replaces
 * all rows with one for each part. A clicked row hands its address back through Follow() to the
 * same view, so the next page takes the same path. Messages from the page can set `waitClosing`,
 * which takes the closing out of the hands of Close().
 */
#include "startup/web/PanelWebViewBase.h"
#include <algorithm>
#include <utility>
#include "data/files/PersistentAssetService.h"
#include "data/files/StreamingAssetService.h"
#include "data/resources/ResourceAssetService.h"
#include "engine/draw/pictures/Texture.h"
#include "engine/scene/World.h"
#include "engine/template/Describe.h"
#include "engine/template/Template.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/TextureWidget.h"
#include "engine/ui/UiRoot.h"
#include "engine/ui/list/ScrollView.h"
#include "net/GSStatus.h"
#include "net/RequestUtil.h"

namespace pimlo {

using engine::Ref;
using engine::SceneObject;
using engine::WebPart;

DESCRIBE(WebPageRow) {
    FIELDS(lblText, texPicture);
    OPERATIONS(OnClick);
}
DESCRIBE(PanelWebViewBase) { FIELDS(btnClose, btnBack, sprIcon, rows, scrollView); }

// ---- panel

void PanelWebViewBase::InitPanel() {
    // Init() starts the tween itself, together with the choice between back button and icon.
    autoStartTween = false;
    isOpened = true;
    instance = this;
    btnClose->onClick.Set({this, &BasePanel::Close});
    btnBack->onClick.Set({this, &PanelWebViewBase::OnClick_Back});
    BasePanel::InitPanel();
}

void PanelWebViewBase::Init(const std::string& address, bool useBackButton) {
    url = address;
    StartTweenDelay([this, useBackButton] {
        btnBack->Owner().SetActive(useBackButton);
        sprIcon->SetActive(!useBackButton);
    });
}

void PanelWebViewBase::LazyStart() {
    BasePanel::LazyStart();
    // The address must be known by now, so Init() has to come before LazyStart().
    webview = std::make_unique<engine::WebView>([this](std::string_view message) { OnMessage(message); });
    Load();
}

/// Anything but a web address is the name of a page that is part of the game. The page and its picture are copied to the persistent storage
/// and loaded from there.
void PanelWebViewBase::Load() {
    if (url.starts_with("http")) return webview->Load(url);
    // "help.html" and "help" both give "help": if the ending is not found, substr() takes the
    // whole string.
    const std::string name = url.substr(0, url.rfind(".html"));
    // Called for the copying alone; the returned bytes are not used.
    for (const char* kind : {".jpg", ".html"}) StreamingAssetService::impl->ReadBytes(name + kind, false);
    std::string path = PersistentAssetService::impl->GetRealPath(name + ".html");
    // "/my data/a.html" becomes "/my%20data/a.html". The loop ends because the replacement
    // contains no blank.
    for (std::size_t blank; (blank = path.find(' ')) != path.npos;) path.replace(blank, 1, "%20");
    webview->Load("file://" + path);
}

void PanelWebViewBase::Update() {
    if (webview && webview->HasCome()) ShowPage();
}

void PanelWebViewBase::ShowPage() {
    // Indexed by `part.kind`, so the order must match its values: kind 3 loads "WebPagePicture".
    static constexpr const char* looks[] = {"Text", "Heading", "Item", "Picture", "Link"};
    for (SceneObject& old : rows->Children()) engine::world.Destroy(old);
    for (const WebPart& part : webview->Parts()) {
        const auto* row = ResourceAssetService::Load<engine::Template>(std::string("Scene/PanelItems/WebPage") + looks[part.kind]);
        engine::UiRoot::AddChild(*rows, *row).Get<WebPageRow>()->Init(part, *this);
    }
    // The layout comes first because the scroll bar depends on the height of the new rows.
    // Scrolling to 0 then shows the top of the page, wherever the last one was left.
    engine::UiRoot::Above(*rows)->UpdateLayout();
    scrollView->UpdateScrollBar();
    scrollView->SetScroll(0);
}

// ---- navigation

void PanelWebViewBase::Follow(const std::string& link) { webview->Follow(link); }

/// With "ON_BACK" a page handles the back button itself; it closes the panel later with "CLOSE_WEBVIEW".
void PanelWebViewBase::OnMessage(std::string_view message) {
    if (message == "ON_BACK") waitClosing = true;
    if (message != "CLOSE_WEBVIEW") return;
    waitClosing = true;
    DestroyWithTween();
}

// Goes back within the visited pages first; with none left, or before the web view exists, it
// closes the panel.
void PanelWebViewBase::OnClick_Back() { webview && webview->CanGoBack() ? webview->GoBack() : Close(); }

void PanelWebViewBase::Close() {
    if (!std::exchange(waitClosing, true)) DestroyWithoutTween();
}

void PanelWebViewBase::LazyDestroy() {
    webview.reset();
    isOpened = false;
    instance = nullptr;
    BasePanel::LazyDestroy();
}

void PanelWebViewBase::OnDestroy() {
    // If a newer panel has taken over `instance`, the flag describes that one and must stay set.
    // After LazyDestroy() the reference is empty, and nothing happens here.
    if (instance.Get() == this) isOpened = false;
}

void PanelWebViewBase::ShowSample() { Init(GSStatus::impl->GetNoticePopupUrl(), true); }

// ---- elements of the page

void WebPageRow::Init(const WebPart& said, PanelWebViewBase& shownBy) {
    part = said;
    panel = &shownBy;
    // Each template binds only the widgets it has, so either reference may be empty.
    if (lblText) lblText->SetText(part.text);
    if (texPicture) {
        // The picture may arrive after ShowPage() has destroyed this row for the next page, hence
        // the check in the callback.
        RequestUtil::Texture(part.address, *texPicture, [self = Ref(this)] {
            if (self) self->FitPicture();
        });
    }
}

/// Scales the picture to fit the size in the template, keeping its aspect ratio.
void WebPageRow::FitPicture() {
    const engine::Texture* picture = texPicture->GetTexture();
    if (!picture) return;
    const engine::Vec2 room = texPicture->Size(), size(picture->Width(), picture->Height());
    // The smaller ratio makes both sides fit: for 800 x 400 in a room of 400 x 300, min(0.5, 0.75)
    // gives 400 x 200. Small pictures are enlarged the same way.
    texPicture->SetSize(size * std::min(room.x / size.x, room.y / size.y));
}

/// The page that the link leads to replaces this row.
void WebPageRow::OnClick() {
    if (panel) panel->Follow(part.address);
}

}  // namespace pimlo
