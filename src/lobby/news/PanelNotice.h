#pragma once
#include "net/records/news/DNoticeList.h"
#include "ui/BasePanel.h"

namespace engine {
class TextureWidget;
}

namespace pimlo {

/// A picture with news. It opens once its picture is there, or cannot be had.
class PanelNotice : public BasePanel {
    struct Description;

public:
    PanelNotice() { autoStartTween = false; }
    void Close() override { DestroyWithTween(); }
    void ShowSample() override { Init(DNotice(TYPE_NOTICE::events, "", ""), true); }
    void Init(const DNotice& notice, bool useCheck);
    void OnClickCheck();  // not again today, or after all
    void OnClickLink();
    void OnClickClose() { Close(); }

private:
    engine::Ref<engine::SceneObject> widCheck, widLink;
    engine::Ref<engine::TextureWidget> sprTexture;
    DNotice info{TYPE_NOTICE::notice, "", ""};
};

/// Somebody who likes the game may say so where others look for games.
class PanelReviewInduction : public BasePanel {
    struct Description;

public:
    PanelReviewInduction() { autoStartTween = false; }
    void Close() override;
    void ShowSample() override { Init({}); }
    void Init(Action onClose);
    void OnClick_Link();
    static std::string Link();  // "": the game stands nowhere

private:
    Action onClose;
};

}  // namespace pimlo
