#pragma once
#include <string>
#include "engine/scene/Component.h"

namespace engine {
class Sprite;
}

namespace pimlo {

/// One of the things that the player's character and pet bring into a game.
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

// What each collection of theirs gives, at the level that the player has reached: a skill, and a bonus.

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

/// The character's own.
class MyPimloUniqueSkillIcon : public SkillIconBase {
    struct Description;

public:
    bool IsEnabled() const override { return true; }
    std::string GetIconName() const override;
};

}  // namespace pimlo
