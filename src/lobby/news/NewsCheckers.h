#pragma once
#include "engine/scene/Component.h"

namespace pimlo {

struct EUIEvent;

/// Publishes how much of one kind of news waits for the player, after every server reply. Lives on the lobby's scene object.
class NewsChecker : public engine::Component {
protected:
    struct Description;

public:
    void Init();

protected:
    virtual void Tell() = 0;  // dispatches the event with the count

private:
    void OnNews(EUIEvent&) { Tell(); }
};

class NewAchievementChecker : public NewsChecker {
    struct Description;
    void Tell() override;
};
/// Free lucky spins.
class NewLuckySpinChecker : public NewsChecker {
    struct Description;
    void Tell() override;
};
/// Free boxes in the event shop.
class NewFreeEventShopItemChecker : public NewsChecker {
    struct Description;
    void Tell() override;
};
/// Completed collections whose reward has not been taken.
class NewCompletedCollectionChecker : public NewsChecker {
    struct Description;
    void Tell() override;
};
/// Race challenges from friends.
class RaceChallengeChecker : public NewsChecker {
    struct Description;
    void Tell() override;
};
/// Video ads that are rewarded with gems.
class AdTicketAmountChecker : public NewsChecker {
    struct Description;
    void Tell() override;
};

}  // namespace pimlo
