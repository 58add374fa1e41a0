#pragma once
#include "ui/BasePanel.h"

namespace pimlo {

class InvitationView;
class PageViewBase;
class Race2FriendList;
class TabView;

/// The lists of friends, with sample content: ./play --show Samples/FriendSample
class FriendSample : public BasePanel {
    struct Description;

public:
    void InitPanel() override;
    void Close() override { DestroyWithTween(); }

private:
    engine::Ref<TabView> tabs;
    engine::Ref<InvitationView> invitations;
    engine::Ref<PageViewBase> keys;
    engine::Ref<Race2FriendList> rivals;
};

}  // namespace pimlo
