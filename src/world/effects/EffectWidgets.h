#pragma once
#include "core/GameTypes.h"
#include "data/pools/AutoRecycleAfterSecond.h"
#include "engine/math/Math.h"

namespace engine {
class Label;
}

namespace pimlo {

class AlertInGame;
class UIFollowPos;
struct EUIEvent;

/// HUD message for energy gained or lost. Init() accepts 1, 2, -1 and -2.
class ItemBatteryLoss : public AutoRecycleAfterSecond {
    struct Description;

public:
    void Init(int score);

private:
    engine::Ref<engine::Label> lblScoreAdd1, lblScoreAdd2, lblScoreSub1, lblScoreSub2;
};

/// Base of HUD messages whose particles show only at the best picture quality.
class FestiveWidget : public AutoRecycleAfterSecond {
    struct Description;

protected:
    void Awake() override;

private:
    void OnChangeGameQuality(EUIEvent& e);
};

/// HUD message with the length of the current combo.
class ItemComboMessage : public FestiveWidget {
    struct Description;

public:
    void Init(int combo);

private:
    engine::Ref<engine::Label> lblCombo;
};

/// HUD message with the points just earned, shown above the place where they were earned.
class ItemComboScore : public FestiveWidget {
    struct Description;

public:
    void Init(int score, engine::Vec3 pos);

protected:
    void Awake() override;

private:
    engine::Ref<UIFollowPos> follow;
    engine::Ref<engine::Label> lblScore;
};

/// Alert for an item that was picked up. Contains one alert per item type and activates the matching one.
class ItemEffectAlerts : public engine::Component {
    struct Description;

public:
    void Init(TYPE_ITEM type);
    void RecycleAfter(float seconds);
    void SetPos(int pos);  // 1 = newest, 3 = oldest

protected:
    void Awake() override;

private:
    engine::Ref<AlertInGame> widFever, widShield, widScore2X, widMagnet, widGiant, widBoost;
    engine::Ref<AlertInGame> alert;  // the active one of the six above
    engine::Ref<AutoRecycleAfterSecond> recycleAfter;
};

}  // namespace pimlo
