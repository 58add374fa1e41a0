#pragma once
#include <vector>
#include "engine/scene/Component.h"

namespace engine {
class Label;
}

namespace pimlo {

class SkillIconBase;
struct EUIEvent;

// Widgets of a ready panel that describe the player's character and pet. They update when the player chooses others.

class SkillIconControl : public engine::Component {
    struct Description;

public:
    void Init() { Set(); }

protected:
    void Awake() override;

private:
    void Set();
    void OnChange(EUIEvent&) { Set(); }

    std::vector<engine::Ref<SkillIconBase>> skillIconList;
};

class MyUnitName : public engine::Component {
    struct Description;

public:
    void Init();

protected:
    void Awake() override;

private:
    void OnChange(EUIEvent&) { Init(); }
    engine::Ref<engine::Label> lbCharacterName, lbPetName;
};

}  // namespace pimlo
