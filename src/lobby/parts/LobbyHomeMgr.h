#pragma once
#include "core/constants/TYPE_POPUP.h"
#include "lobby/parts/LobbyPlayerPart.h"

namespace pimlo {

class SkillRewardItems;

/// The part where the player is at home, among things that open the player's own screens.
class LobbyHomeMgr : public LobbyPlayerPart {
    struct Description;

public:
    LobbyHomeMgr();

protected:
    void InitWorld() override;
    void InitObjectButtons(bool enabled) override;

private:
    template <class T>
    void AddThing(const char* object, const char* sign, float signOffset, TYPE_POPUP opens, bool enabled, Action onClick);
    void OnClick_SkillRewardItems();

    engine::Ref<SkillRewardItems> skillRewardItems;
};

}  // namespace pimlo
