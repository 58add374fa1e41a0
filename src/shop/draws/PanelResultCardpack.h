/*
 * Presents the results of card draws. The base class holds the drawn rewards in `infos` and the
 * widgets in vectors with one entry for each card, so one index serves both. Its private steps
 * lead from the opening animation to the cards, while the listeners, the closing event, the
 * tutorial check and the sample come from the car and pet subclasses. PanelResultOverlapGatcha is
 * separate: it takes just a number and closes on OK.
 */
#pragma once
#include <vector>
#include "net/records/goods/DReward.h"
#include "ui/BasePanel.h"

namespace engine {
class AudioSource;
class Button;
class JsonValue;
class Label;
}  // namespace engine

namespace pimlo {

class ItemInfo;
class SnapShotMaker;
struct EUIEvent;

/// Shows the drawn cards: first an opening animation, which can be skipped, then one card after the other.
class PanelResultCardpackBase : public BasePanel {
protected:
    struct Description;

public:
    void Init(const engine::JsonValue& cards);
    void Close() override;
    void InitPanel() override;
    void BeforeLazyStart() override;
    void LazyStart() override;
    void LazyDestroy() override;
    void ShowSample() override;
    void OnClick_Skip();
    void OnClick_Retry();
    // Draws nothing itself: it goes through the virtual Close, so leaving by this button and any
    // other closing share the same steps.
    void OnClick_Gatcha() { Close(); }
    void OnClick_Share();
    void OnClick_OpenInven(int index);  // index in `infos`

protected:
    void Awake() override;
    // The four pure virtual methods from here to GetSample are where the car and pet panels
    // differ. A further kind of card has to supply all of them before its panel can be created.
    virtual void AddUIEventListeners() = 0;
    virtual void FireClosingUIEvent() = 0;
    virtual void CheckTutorialFlow() = 0;
    virtual DReward GetSample() = 0;

    bool IsNewCard(std::size_t index) const;
    bool IsDupCard(std::size_t index) const;
    // Does not check the index: it must be below infos.size(), so nothing may call this while
    // `infos` is still empty.
    bool IsPimlo(std::size_t index) const { return infos[index].isCar(); }
    std::vector<DReward> infos;

private:
    void Build(std::vector<DReward> cards);
    void Show02();
    void Show03();
    void Show04();
    void Show05();
    // Uses the skip path, so an animation that has run to its end and one that was cut short
    // finish in the same state.
    void ShowEnd() { OnClick_Skip(); }
    void StopShow();
    engine::Routine OpenCards();

    engine::Ref<engine::Button> btnRetry, btnClose, btnSkip, btnShare, btnGatcha;
    engine::Ref<SnapShotMaker> snapShotMaker;
    engine::Ref<engine::SceneObject> bgStart, bgEnd, bgBlack;
    engine::Ref<engine::SceneObject> sceneGatcha, gatScene01, gatScene02, gatScene02_eff01, gatScene02_eff02, gatScene02_box;
    engine::Ref<engine::AudioSource> gatchaSound, gatchaSoundEffect;
    engine::Ref<engine::SceneObject> sceneResult;

    // One entry for each card:
    std::vector<engine::Ref<ItemInfo>> newRewardInfos;
    std::vector<engine::Ref<engine::Label>> newRewardLabels;
    std::vector<engine::Ref<engine::SceneObject>> newRewardMarks;
    std::vector<engine::Ref<engine::Button>> newRewardChecks;  // open the card's collection
    std::vector<engine::Ref<engine::SceneObject>> dupRewardInfos;
    std::vector<engine::Ref<engine::Label>> dupRewardBubeAmounts;
    std::vector<engine::Ref<engine::AudioSource>> sfxCards, sfxNewRewards, sfxDupRewards;

    bool isNew = false;  // set by the template: shows the share button
    engine::RoutineHandle cardOpeningRoutine;
};

class PanelResultCardpackCar : public PanelResultCardpackBase {
    struct Description;

public:
    void Show() override;

protected:
    void AddUIEventListeners() override;
    void FireClosingUIEvent() override;
    void CheckTutorialFlow() override;
    // The values are type, param and amount: one car whose param is 9.
    DReward GetSample() override { return {TYPE_REWARD::car, 9, 1}; }

private:
    void OnEvent(EUIEvent& e);
    bool openClosingTutorial = false;
};

class PanelResultCardpackPet : public PanelResultCardpackBase {
    struct Description;

protected:
    void AddUIEventListeners() override;
    void FireClosingUIEvent() override;
    void CheckTutorialFlow() override;
    DReward GetSample() override { return {TYPE_REWARD::pet, 2, 1}; }

private:
    // Ignores what the event carries: any event that arrives here opens entry 0, the first drawn
    // card.
    void OnEvent(EUIEvent&) { OnClick_OpenInven(0); }
};

/// Shows what the player gets for drawing a card that they own already.
class PanelResultOverlapGatcha : public BasePanel {
    struct Description;

public:
    void InitPanel() override;
    void Init(int rewardNum);
    void Close() override { DestroyWithTween(); }
    void OnClick_Ok() { Close(); }
    void ShowSample() override { Init(5); }

private:
    engine::Ref<engine::Label> lbNum;
    engine::Ref<engine::Button> btnOk;
};

}  // namespace pimlo
