#pragma once
#include "shop/collection/PanelInvenBase.h"

namespace engine {
class Label;
class Sprite;
}  // namespace engine

namespace pimlo {

class Base3DView;
class CollectionLevelMark;

/// One skill: active, or still locked.
class InvenSkillDesc : public engine::Component {
    struct Description;

public:
    void Set(const std::string& desc, const std::string& icon, bool isEnabled);

private:
    std::vector<engine::Ref<engine::Label>> lblDescList;  // all three lists: [0] active, [1] locked
    std::vector<engine::Ref<engine::Sprite>> iconList;
    std::vector<engine::Ref<engine::SceneObject>> stateList;
};

/// Shows a speech bubble with more text while it is pressed.
class InvenDetailInfoBtn : public engine::Component {
    struct Description;

public:
    void OpenBalloon();
    void CloseBalloon();

protected:
    void Awake() override { CloseBalloon(); }

private:
    engine::Ref<engine::SceneObject> objBalloon;
};

/// Details of the focused member: the model, its skills, and the button that selects it.
class InvenDetailInfo : public engine::Component {
    struct Description;

public:
    void Set(PanelInvenBase& inven, const PanelInvenBase::DataPtr& member);

protected:
    void Awake() override;

private:
    void OnClick_Select();
    void ShowModel();
    void SetSelectButtonState();
    void SetSkillDesc();

    engine::Ref<PanelInvenBase> inven;
    PanelInvenBase::DataPtr curData;
    int shownPid = -1;
    bool isGrey = false;

    engine::Ref<Base3DView> modelView;
    engine::Ref<engine::SceneObject> objSelected;
    engine::Ref<engine::Button> btnSelect;
    engine::Ref<engine::Label> lblName, lblDetailInfo, lblGetDesc;
    engine::Ref<engine::SceneObject> getDescRoot;
    engine::Ref<InvenSkillDesc> collectionSkill, collectionBonus, uniqueSkill;
    engine::Ref<CollectionLevelMark> collectionLevelMark;
    std::vector<engine::Ref<engine::SceneObject>> gradeList;
};

}  // namespace pimlo
