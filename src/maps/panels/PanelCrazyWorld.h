/*
 * Adapts the shared chapter list to crazy chapters. The panel opens the list, the list builds the
 * data and names its events and card template, and a card draws one chapter by its state.
 */
#pragma once
#include "maps/panels/ChapterList.h"
#include "net/records/runs/DCrazyLobby.h"

namespace pimlo {

class ItemCrazyWorld : public ItemChapterBase {
    struct Description;

public:
    struct Data : ItemChapterBase::Data {
        using ItemChapterBase::Data::Data;
        // Keeps None on the closing card, which stands for no chapter; Show() hides the name for
        // None.
        CrazyChapterState state = CrazyChapterState::None;
    };
    bool IsCurChapter() const override;

protected:
    void Show(ItemChapterBase::Data& chapter) override;
    std::string Picture(int chapterID) const override;
    void TellClick(bool isOpen) override;

private:
    engine::Ref<engine::SceneObject> nameObj, clearObj;
};

class CrazyWorldList : public ChapterListBase {
    struct Description;

public:
    void Init(int chapterID);

private:
    Kind GetKind() const override {
        // In this order: the event for a click on an open card, the one for a locked card, and the
        // card's template.
        return {PimloEventType::CLICK_CRAZY_WORLD_ITEM, PimloEventType::CLICK_CRAZY_WORLD_ITEM_LOCK, "Scene/PanelItems/ItemCrazyWorld"};
    }
};

/// The list of crazy chapters. Choosing one loads its map into the lobby.
class PanelCrazyWorld : public PanelChapterListBase {
    struct Description;

public:
    // Focuses the chapter the lobby holds now, with no callback.
    void Init();
    void Init(int focusChapterID, Action onOpen);
    void Close() override;
    void ShowSample() override;

private:
    PimloEventType MapIsThere() const override { return PimloEventType::CREATE_CRAZY_MAP; }
    static void GoToChapter(int chapterID);

    engine::Ref<engine::Label> lblAmtStar;
    engine::Ref<CrazyWorldList> crazyWorldList;
};

}  // namespace pimlo
