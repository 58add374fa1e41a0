#pragma once
#include <string>
#include "engine/scene/Component.h"

namespace engine {
class Sprite;
}

namespace pimlo {

/// Icon of an ability or bonus that the player's character and pet have in a game.
class SkillIconBase : public engine::Component {
protected:
    struct Description;

public:
    virtual bool IsEnabled() const = 0;
    virtual std::string GetIconName() const = 0;
    void Set();

private:
    engine::Ref<engine::Sprite> icon;
};

// Skill and bonus of the character collection and of the pet collection, at the level that the player has reached.

class MyPimloCollectionSkillIcon : public SkillIconBase {
    struct Description;

public:
    bool IsEnabled() const override;
    std::string GetIconName() const override;
};
class MyPimloCollectionBonusIcon : public SkillIconBase {
    struct Description;

public:
    bool IsEnabled() const override;
    std::string GetIconName() const override;
};
class MyPetCollectionSkillIcon : public SkillIconBase {
    struct Description;

public:
    bool IsEnabled() const override;
    std::string GetIconName() const override;
};
class MyPetCollectionBonusIcon : public SkillIconBase {
    struct Description;

public:
    bool IsEnabled() const override;
    std::string GetIconName() const override;
};

/// Icon of the character's own ability.
class MyPimloUniqueSkillIcon : public SkillIconBase {
    struct Description;

public:
    bool IsEnabled() const override { return true; }
    std::string GetIconName() const override;
};

}  // namespace pimlo
