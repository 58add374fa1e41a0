#pragma once
#include "lobby/parts/LobbyPlayerPart.h"

namespace pimlo {

class SkillRewardItems;

/// The home part: the player's character and pet among 3D objects that open the player's own screens.
class LobbyHomeMgr : public LobbyPlayerPart {
    struct Description;

public:
    LobbyHomeMgr();

protected:
    void InitWorld() override;
    void InitObjectButtons(bool enabled) override;

private:
    void OnClick_SkillRewardItems();

    engine::Ref<SkillRewardItems> skillRewardItems;
};

}  // namespace pimlo
