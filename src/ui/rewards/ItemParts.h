#pragma once
#include <string>
#include <vector>
#include "engine/scene/Component.h"
#include "net/records/goods/DReward.h"

namespace engine {
class Button;
class Label;
class Sprite;
class TextureWidget;
}  // namespace engine

namespace pimlo {

// The parts of a reward card (ItemInfo). Each shows characters, pets and other items in its own way.

class ItemTitle : public engine::Component {
    struct Description;

public:
    void Init(const DReward& reward);
    void Init_Item(const std::string& name) { SetName(name); }
    void SetName(const std::string& name);

private:
    engine::Ref<engine::Label> lblTitle;
};

class ItemImage : public engine::Component {
    struct Description;

public:
    void Init(const DReward& reward);
    void Init_Pimlo(int pid);
    void Init_Pet(int pid);
    void Init_Item(const std::string& spriteName);
    void Reset();

private:
    engine::Ref<engine::TextureWidget> pimloImg, petImg;
    engine::Ref<engine::Sprite> itemImg;
};

/// Icon for the kind of reward: character, pet or item.
class ItemIcon : public engine::Component {
    struct Description;

public:
    void Init(const DReward& reward);
    void Reset();

private:
    engine::Ref<engine::SceneObject> icon_Pimlo, icon_Pet, icon_Item;
};

/// Marks for the rarity of a character or pet.
class ItemGrade : public engine::Component {
    struct Description;

public:
    void Init(const DReward& reward);
    void Reset();

private:
    std::vector<engine::Ref<engine::SceneObject>> gradeList;
};

class ItemDesc : public engine::Component {
    struct Description;

public:
    void Init(const DReward& reward);
    void Reset();

private:
    engine::Ref<engine::SceneObject> descRoot_Pimlo, descRoot_Pet, descRoot_Item;
    engine::Ref<engine::Label> lblDesc_Pimlo, lblDesc_Pet, lblDesc_Item, lblItemAmount;
};

/// Icon of a character's ability.
class ItemSkill : public engine::Component {
    struct Description;

public:
    void Init(const DReward& reward);
    void Reset();

private:
    engine::Ref<engine::Sprite> skill01, skill02, skill03, skill04, skill05;  // only the first is used
};

/// Button that opens the reward's character or pet in its collection.
class ItemZoom : public engine::Component {
    struct Description;

public:
    void Init(const DReward& reward);
    void OnClick_Zoom() { OpenInven(reward, tutorialCheck); }
    static void OpenInven(const DReward& reward, bool tutorialCheck);

private:
    engine::Ref<engine::Button> btnZoom;
    bool tutorialCheck = false;  // set by the template: a lesson may follow in the collection
    DReward reward;
};

}  // namespace pimlo
