#pragma once
#include "engine/scene/Component.h"

namespace pimlo {

struct EUIEvent;

/// On the lobby's scene object: tells after every answer of the server how much of one kind waits for the player.
class NewsChecker : public engine::Component {
protected:
    struct Description;

public:
    void Init();

protected:
    virtual void Tell() = 0;

private:
    void OnNews(EUIEvent&) { Tell(); }
};

class NewAchievementChecker : public NewsChecker {
    struct Description;
    void Tell() override;
};
/// Free turns of the lucky wheel.
class NewLuckySpinChecker : public NewsChecker {
    struct Description;
    void Tell() override;
};
/// Free boxes among the day's offers.
class NewFreeEventShopItemChecker : public NewsChecker {
    struct Description;
    void Tell() override;
};
/// Collections whose gift has not been taken.
class NewCompletedCollectionChecker : public NewsChecker {
    struct Description;
    void Tell() override;
};
/// Friends who want their revenge.
class RaceChallengeChecker : public NewsChecker {
    struct Description;
    void Tell() override;
};
/// Films that are worth gems.
class AdTicketAmountChecker : public NewsChecker {
    struct Description;
    void Tell() override;
};

}  // namespace pimlo
