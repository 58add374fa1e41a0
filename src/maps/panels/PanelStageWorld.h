/*
 * Adapts the shared chapter list to the adventure and adds an unlock act to it.
 * PlayFocusedChapterUnlockAct passes a callback from the panel through the list and the card to
 * the actor of the particles. The list needs its cards for that: before they exist it finds none
 * and just calls back.
 */
#pragma once
#include "maps/panels/ChapterList.h"

namespace engine {
class ParticleSystem;
}

namespace pimlo {

class ParticleEndChecker;

/// Particles over the card of a chapter that is being unlocked.
class StageWorldUnlockActor : public engine::Component {
    struct Description;

public:
    using Action = std::function<void()>;
    // Waits `delay` seconds, starts the particles and leaves the call of onEnd to endChecker.
    void Play(float delay, Action onEnd);

protected:
    void Awake() override;

private:
    std::vector<engine::Ref<engine::ParticleSystem>> particleList;
    engine::Ref<ParticleEndChecker> endChecker;
};

// A card of an adventure chapter. The stars and the chapter's name are visible only while the
// chapter is open.
class ItemStageWorld : public ItemChapterBase {
    struct Description;

public:
    static constexpr int MAX_STAR = 30;  // three for each stage of the chapter
    struct Data : ItemChapterBase::Data {
        using ItemChapterBase::Data::Data;
        int starNum = 0;
    };
    bool IsCurChapter() const override;
    void PlayUnlockAct(Action onEnd);

protected:
    void Awake() override;
    void Show(ItemChapterBase::Data& chapter) override;
    std::string Picture(int chapterID) const override;
    void TellClick(bool isOpen) override;

private:
    engine::Ref<engine::SceneObject> starObj;
    engine::Ref<engine::Label> starNumLabel, lblChapterName;
    // Optional: without it PlayUnlockAct() goes straight to onEnd.
    engine::Ref<StageWorldUnlockActor> unlockActor;
};

class StageWorldList : public ChapterListBase {
    struct Description;

public:
    void Init();
    void PlayUnlockAct(Action onEnd);

private:
    Kind GetKind() const override {
        return {PimloEventType::CLICK_STAGE_WORLD_ITEM, PimloEventType::CLICK_STAGE_WORLD_ITEM_LOCK, "Scene/PanelItems/ItemStageWorld"};
    }

    engine::Ref<engine::AudioSource> unlockSfx;
};

/// The list of adventure chapters. Choosing one loads its map into the lobby.
class PanelStageWorld : public PanelChapterListBase {
    struct Description;

public:
    void Init() { Init(false); }
    void InitWithHide() { Init(true); }  // stays hidden: call Show() after COMPLETE_STAGE_WORLD_INIT
    // The focused chapter is G::chapterId at the time of this call, not one that the panel
    // remembers.
    void PlayFocusedChapterUnlockAct(Action onEnd) { stageWorldList->PlayUnlockAct(std::move(onEnd)); }
    void Close() override { DestroyWithTween(); }
    void ShowSample() override;

private:
    PimloEventType MapIsThere() const override { return PimloEventType::COMPLETE_STAGE_MAP_CREATION; }
    // Both public forms end here; true hides the panel just before listeners hear that it is
    // ready.
    void Init(bool hideAfterInit);
    static void GoToChapter(int chapterID);

    engine::Ref<StageWorldList> stageWorldList;
};

}  // namespace pimlo
