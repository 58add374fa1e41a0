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
class Widget;
}  // namespace engine

namespace pimlo {

// What the card of a reward is made of. Each part knows what it shows for a character, a pet, or any other thing.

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
    engine::Ref<engine::TextureWidget> pimloImg, petImg;  // none where a model stands instead
    engine::Ref<engine::Sprite> itemImg;
};

/// Tells of which kind it is.
class ItemIcon : public engine::Component {
    struct Description;

public:
    void Init(const DReward& reward);
    void Reset();

private:
    engine::Ref<engine::SceneObject> icon_Pimlo, icon_Pet, icon_Item;
};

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

/// What a character can do.
class ItemSkill : public engine::Component {
    struct Description;

public:
    void Init(const DReward& reward);
    void Reset();

private:
    engine::Ref<engine::Sprite> skill01, skill02, skill03, skill04, skill05;  // the last four are kept free
};

/// Leads to the collection that the card belongs to.
class ItemZoom : public engine::Component {
    struct Description;

public:
    void Init(const DReward& reward);
    void OnClick_Zoom() { OpenInven(reward); }
    static void OpenInven(const DReward& reward, bool tutorialCheck = false);

private:
    engine::Ref<engine::Button> btnZoom;
    DReward reward;
};

}  // namespace pimlo
