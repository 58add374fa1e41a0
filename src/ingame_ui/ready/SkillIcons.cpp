/*
 * Picks the sprites for the ability icons from the player's record G::ME. Each collection skill is
 * optional and carries two icons, each with its own flag. Callers must test IsEnabled() before
 * Set(), because the icon names are read from the optional without a check.
 */
#include "ingame_ui/ready/SkillIcons.h"
#include "core/G.h"
#include "engine/template/Describe.h"
#include "engine/ui/Sprite.h"
#include "net/records/people/DUserMe.h"

namespace pimlo {

DESCRIBE(SkillIconBase) { FIELDS(icon); }
DESCRIBE(MyPimloCollectionSkillIcon) {}
DESCRIBE(MyPimloCollectionBonusIcon) {}
DESCRIBE(MyPetCollectionSkillIcon) {}
DESCRIBE(MyPetCollectionBonusIcon) {}
DESCRIBE(MyPimloUniqueSkillIcon) {}

void SkillIconBase::Set() { icon->SetSprite(GetIconName()); }

using Skill = std::optional<RowCollectionSkill>;
// Two conditions must hold: the player has a collection skill, and that skill has its first icon
// switched on.
static bool HasFirst(const Skill& skill) { return skill && skill->show1; }
static bool HasSecond(const Skill& skill) { return skill && skill->show2; }

bool MyPimloCollectionSkillIcon::IsEnabled() const { return HasFirst(G::ME->pimloCollectionSkill); }
bool MyPimloCollectionBonusIcon::IsEnabled() const { return HasSecond(G::ME->pimloCollectionSkill); }
bool MyPetCollectionSkillIcon::IsEnabled() const { return HasFirst(G::ME->petCollectionSkill); }
bool MyPetCollectionBonusIcon::IsEnabled() const { return HasSecond(G::ME->petCollectionSkill); }

std::string MyPimloCollectionSkillIcon::GetIconName() const { return G::ME->pimloCollectionSkill->icon1; }
std::string MyPimloCollectionBonusIcon::GetIconName() const { return G::ME->pimloCollectionSkill->icon2; }
std::string MyPetCollectionSkillIcon::GetIconName() const { return G::ME->petCollectionSkill->icon1; }
std::string MyPetCollectionBonusIcon::GetIconName() const { return G::ME->petCollectionSkill->icon2; }
// IsEnabled() is always true for this icon, so G::ME->car must be set.
std::string MyPimloUniqueSkillIcon::GetIconName() const { return G::ME->car->abIcon; }

}  // namespace pimlo
