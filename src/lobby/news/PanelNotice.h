#pragma once
#include "net/records/news/DNoticeList.h"
#include "ui/BasePanel.h"

namespace engine {
class TextureWidget;
}

namespace pimlo {

/// A notice with a picture.
class PanelNotice : public BasePanel {
    struct Description;

public:
    PanelNotice() { autoStartTween = false; }
    void Close() override { DestroyWithTween(); }
    void ShowSample() override { Init(DNotice(TYPE_NOTICE::events, "", ""), true); }
    void Init(const DNotice& notice, bool useCheck);
    void OnClickCheck();  // toggles "do not show again today"
    void OnClickLink();
    void OnClickClose() { Close(); }

private:
    engine::Ref<engine::SceneObject> widCheck, widLink;
    engine::Ref<engine::TextureWidget> sprTexture;
    DNotice info{TYPE_NOTICE::notice, "", ""};
};

/// Asks the player to review the game in the store.
class PanelReviewInduction : public BasePanel {
    struct Description;

public:
    PanelReviewInduction() { autoStartTween = false; }
    void Close() override;
    void ShowSample() override { Init({}); }
    void Init(Action onClose);
    void OnClick_Link();
    static std::string Link();  // the store page; empty if there is none

private:
    Action onClose;
};

}  // namespace pimlo
