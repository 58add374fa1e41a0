#pragma once
#include "core/GameTypes.h"
#include "data/pools/AutoRecycleAfterSecond.h"
#include "engine/math/Math.h"

namespace engine {
class Label;
class ProgressBar;
}  // namespace engine

namespace pimlo {

class AlertInGame;
class UIFollowPos;
struct EUIEvent;

/// Energy won or lost, in steps of one or two.
class ItemBatteryLoss : public AutoRecycleAfterSecond {
    struct Description;

public:
    void Init(int score);

private:
    engine::Ref<engine::Label> lblScoreAdd1, lblScoreAdd2, lblScoreSub1, lblScoreSub2;
};

/// One whose particles only the best quality has.
class FestiveWidget : public AutoRecycleAfterSecond {
    struct Description;

protected:
    void Awake() override;

private:
    void OnChangeGameQuality(EUIEvent& e);
};

/// How many good turns in a row.
class ItemComboMessage : public FestiveWidget {
    struct Description;

public:
    void Init(int combo);

private:
    engine::Ref<engine::Label> lblCombo;
};

/// Points, over the place where they were made.
class ItemComboScore : public FestiveWidget {
    struct Description;

public:
    void Init(int score, engine::Vec3 pos);
    void StayAbove(const ItemComboScore& newer);

protected:
    void Awake() override;

private:
    engine::Vec3 Place() const;  // of the number, among the others

    engine::Ref<UIFollowPos> follow;
    engine::Ref<engine::Label> lblScore;
    float height = 0;  // of a line
};

/// Names an item that was picked up: shows the one of its six alerts that fits.
class ItemEffectAlerts : public engine::Component {
    struct Description;

public:
    void Init(TYPE_ITEM of);
    void RecycleAfter(float seconds);
    void SetPos(int pos);  // 1: the newest
    TYPE_ITEM Type() const { return type; }

protected:
    void Awake() override;
    void Update() override;

private:
    engine::Ref<AlertInGame> widFever, widShield, widScore2X, widMagnet, widGiant, widBoost;
    TYPE_ITEM type{};
    engine::Ref<AlertInGame> alert;             // the one that shows
    engine::Ref<engine::ProgressBar> timeLeft;  // its own, if it has one
    engine::Ref<AutoRecycleAfterSecond> recycleAfter;
};

}  // namespace pimlo
