#pragma once
#include <utility>
#include "ui/BasePanel.h"
#include "ui/doors/PanelCrazyOpenDoor.h"

namespace engine {
class Button;
class Label;
class ModelPhoto;
}  // namespace engine

namespace pimlo {

/// Tells that a chapter has opened. Whoever opened it closes it, by `CloseOnly`.
class PanelAdvOpen : public BasePanel {
    struct Description;

public:
    void Init(int chapterID, Action onClickClose);
    void InitPanel() override;
    void Close() override;
    void CloseOnly() { DestroyWithTween(); }
    void ShowSample() override;

private:
    void Fill();

    engine::Ref<engine::Button> btnClose;
    engine::Ref<engine::Label> lblTitle, lblChapterName;
    engine::Ref<engine::SceneObject> modelPivot;
    int chapterID = 0;
    Action onClickClose;
};

/// Everything has been cleared. Its opener may hold the touches until it is up.
class PanelClearAll : public BasePanel {
    struct Description;

public:
    void Close() override { DestroyWithTween(); }
    void LazyStart() override;
    void OnClick_Close() { Close(); }
    void OnClick_Play() { DestroyWithoutTween(); }
};

/// For makers: asks the server to open all stages of the account. It answers accounts of makers only.
class PanelOpenChapterAll : public BasePanel {
    struct Description;

public:
    void Close() override { DestroyWithTween(); }
    void OnClick_Open();
    void OnClick_Close() { Close(); }
};

class PanelCrazyOpen : public PanelCrazyOpenDoor {
    struct Description;

public:
    void Init(int openedCrazyID) override;
    void PlayAct(Action onEnd) override;
    void SkipAct(Action onEnd) override { PlayAct(std::move(onEnd)); }

protected:
    void Update() override;

private:
    void OnClick_Close();

    engine::Ref<engine::Button> btnClose;
    engine::Ref<engine::Label> lblOpenCondition;
    engine::Ref<engine::ModelPhoto> cubeTexture;
    bool isCrazyOpen = false;
    Action onEnd;
};

}  // namespace pimlo
