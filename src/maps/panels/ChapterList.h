#pragma once
#include <functional>
#include <memory>
#include <string>
#include <vector>
#include "core/events/PimloEventType.h"
#include "ui/BasePanel.h"
#include "ui/lists/ScrollViewBase.h"

namespace engine {
class AudioSource;
class Button;
class Label;
class ModelPhoto;
class TweenAlpha;
class TweenScale;
}  // namespace engine

namespace pimlo {

class ChapterDragSoundPlayer;
struct EUIEvent;

// Shared by the lists of adventure chapters and of crazy chapters: cards side by side, with one in the middle. Tapping that one opens its
// map, tapping another one centres it.

/// Ten dots that show the position in a list. In longer lists several entries share a dot.
class FocusStageNavigation : public engine::Component {
    struct Description;

public:
    void Init(int entries) { totalStageNum = entries; }
    void SetFocus(int focusIndex);
    static int DotOf(int focusIndex, int entries);  // index of the dot for an entry

private:
    std::vector<engine::Ref<engine::SceneObject>> naviOffList;
    engine::Ref<engine::SceneObject> naviOn;
    int totalStageNum = 0;
};

/// The card of a chapter in the list.
class ItemChapterBase : public ScrollViewItemBase {
protected:
    struct Description;

public:
    using Action = std::function<void()>;
    struct Data : DataBase {
        using DataBase::DataBase;
        int chapterID = 0;
        std::string chapterName;
        bool open = false;
        bool notReady = false;  // the last card, which announces more chapters
    };

    void SetData(DataBase& data) override;
    engine::SceneObject& GetScaleTarget() override;
    void SetFocus(bool focus);
    void PlayAct_Select(Action onEnd);
    void OnClick();
    int GetChapterID() const { return Entry().chapterID; }
    virtual bool IsCurChapter() const = 0;  // the one whose map the lobby shows

protected:
    void Awake() override;
    virtual void Show(Data& chapter) = 0;
    virtual std::string Picture(int chapterID) const = 0;  // path of the model on the card
    virtual void TellClick(bool isOpen) = 0;               // dispatches the click event for its kind of list
    const Data& Entry() const;

    engine::Ref<engine::SceneObject> lockObj, condition;
    engine::Ref<engine::Label> nameLabel, lblCondition;

private:
    void OnSelected();

    engine::Ref<engine::SceneObject> ready, notReady, chapterNotReady, focusObj, vfxSelect;
    engine::Ref<engine::SceneObject> play;  // shown while the chapter is open
    engine::Ref<engine::SceneObject> curChapterMarkWhenFocus, curChapterMarkWhenFocusOut;
    engine::Ref<engine::SceneObject> pivot, pivotNotReady;
    engine::Ref<engine::ModelPhoto> textureMap;
    engine::Ref<engine::TweenScale> tweenScaleForFocus, tweenScaleClick;
    engine::Ref<engine::TweenAlpha> tweenAlphaForFocus;
    Action onSelected;
};

/// The list, which scrolls sideways.
class ChapterListBase : public ScrollViewBase {
protected:
    struct Description;

public:
    using Action = std::function<void()>;
    /// Called when the card in the middle is tapped and its chapter is open.
    std::function<void(int chapterID)> onChoose;

protected:
    /// The events that its cards dispatch when tapped, and the cards' template.
    struct Kind {
        PimloEventType clicked, clickedLocked;
        const char* card;
    };
    virtual Kind GetKind() const = 0;
    void Awake() override;
    void Begin(DataList entries, int chapterID);
    void OnClick_Prev() { GoTo(-1); }
    void OnClick_Next() { GoTo(1); }

    int curFocusDataID = NONE, curFocusChapterID = NONE;

private:
    void OnClickItem(EUIEvent& e);
    void OnClickItemLock(EUIEvent& e);
    void OnFocusItem(ItemChapterBase& item);
    void ShowMoveButtons(int index);
    void GoTo(int step);
    void PreventRecenter();

    engine::Ref<engine::AudioSource> itemSelectSfx;
    engine::Ref<ChapterDragSoundPlayer> dragSoundPlayer;
    engine::Ref<engine::Button> btnPrev, btnNext;
    engine::Ref<engine::SceneObject> dragStop;  // catches touches while active, see PreventRecenter()
    engine::Ref<FocusStageNavigation> focusNavi;
    engine::RoutineHandle dragPanelActiveRoutine;
    bool initDragSoundPlayer = false;
};

/// A panel with a chapter list. Closes when the lobby has built the map of the chosen chapter.
class PanelChapterListBase : public BasePanel {
protected:
    struct Description;

public:
    void InitPanel() override;
    void HideCloseButton();

protected:
    virtual PimloEventType MapIsThere() const = 0;  // the event on which the panel closes
    /// `fill` is called when the panel has opened.
    void Open(Action fill);

    engine::Ref<engine::Button> btnClose;

private:
    void OnMapIsThere(EUIEvent&);
    void OnChangeChapterFocus(EUIEvent&);

    engine::Ref<engine::TweenScale> focusTween;
};

}  // namespace pimlo
