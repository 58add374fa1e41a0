#pragma once
#include "engine/math/Math.h"
#include "results/acts/ResultActBase.h"

namespace pimlo {

class NumberPlusActor;

/// Counts up the coins of a run.
class ResultCoin : public engine::Component {
    struct Description;

public:
    void Init(int coin);
    void PlayAct(Done onEnd);
    void SkipAct(Done onEnd);
    void UpdateCoin();  // shows the final number at once

private:
    engine::Ref<NumberPlusActor> coinActor;
    int coin = 0;
};

/// Light on the characters. To hide it, it is moved far away.
class ResultLight : public engine::Component {
    struct Description;

public:
    void Hide();
    void Show();
    void SetActive(bool enabled) { enabled ? Show() : Hide(); }

protected:
    void Awake() override;

private:
    engine::Ref<engine::SceneObject> lightObj;
    engine::Vec3 originLocalPos{0};
};

}  // namespace pimlo
