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

/// Announces that a chapter is unlocked. Its button only calls `onClickClose`; the opener closes the panel by `CloseOnly`.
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

/// Shown when all stages are cleared. Releases the input block that its opener has set.
class PanelClearAll : public BasePanel {
    struct Description;

public:
    void Close() override { DestroyWithTween(); }
    void LazyStart() override;
    void OnClick_Close() { Close(); }
    void OnClick_Play() { DestroyWithoutTween(); }
};

/// For developers: asks the server to unlock all stages. Only servers that were started for testing allow it.
class PanelOpenChapterAll : public BasePanel {
    struct Description;

public:
    void Close() override { DestroyWithTween(); }
    void OnClick_Open();
    void OnClick_Close() { Close(); }
};

/// Announces an unlocked crazy chapter, as a step of the adventure's result.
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
