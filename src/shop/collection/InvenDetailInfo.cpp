/*
 * Shows one collection member in detail and passes a click on the select button to the panel.
 * Set() stores the panel and the member first, since the helpers it calls read them from the
 * fields. It can be called again for the same member to refresh texts and buttons without
 * rebuilding the model.
 */
#include "shop/collection/InvenDetailInfo.h"
#include "engine/template/Describe.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "shop/collection/CollectionLevel.h"
#include "ui/views/Base3DView.h"

namespace pimlo {

DESCRIBE(InvenSkillDesc) { FIELDS(lblDescList, iconList, stateList); }
DESCRIBE(InvenDetailInfoBtn) {
    FIELDS(objBalloon);
    OPERATIONS(OpenBalloon, CloseBalloon);
}
DESCRIBE(InvenDetailInfo) {
    FIELDS(modelView, objSelected, btnSelect, lblName, lblDetailInfo, lblGetDesc, getDescRoot, collectionSkill, collectionBonus,
           uniqueSkill, collectionLevelMark, gradeList);
}

void InvenDetailInfoBtn::OpenBalloon() { objBalloon->SetActive(true); }
void InvenDetailInfoBtn::CloseBalloon() { objBalloon->SetActive(false); }

void InvenSkillDesc::Set(const std::string& desc, const std::string& icon, bool isEnabled) {
    const std::size_t state = isEnabled ? 0 : 1;
    stateList[state]->SetActive(true);
    stateList[1 - state]->SetActive(false);
    // Only the visible state gets the text and icon; the other keeps its old content.
    lblDescList[state]->SetText(desc);
    iconList[state]->Owner().SetActive(!icon.empty());
    iconList[state]->SetSprite(icon);
}

void InvenDetailInfo::Awake() { btnSelect->onClick.Set({this, &InvenDetailInfo::OnClick_Select}); }

void InvenDetailInfo::Set(PanelInvenBase& panel, const PanelInvenBase::DataPtr& member) {
    inven = &panel;
    curData = member;
    ShowModel();
    SetSelectButtonState();
    SetSkillDesc();
    lblName->SetText(member->name);
    lblDetailInfo->SetText(member->descLong);
    // Grades count from 1 and the list from 0, so grade 2 activates gradeList[1].
    for (std::size_t i = 0; i < gradeList.size(); i++) gradeList[i]->SetActive(int(i) + 1 == member->grade);
    collectionLevelMark->Set(panel.GetCollectionLevel(), panel.GetCollectionMaxLevel());
    getDescRoot->SetActive(!member->has);
    lblGetDesc->SetText(member->descGet);
}

void InvenDetailInfo::ShowModel() {
    // Another member gets a new model, grey if not owned. The same member, once owned, only gets
    // its colours back.
    if (shownPid != curData->pid) {
        modelView->CreateModel(curData->mid, !curData->has);
    } else if (isGrey && curData->has) {
        modelView->RevertColor();
    }
    // Recorded last, because the tests above compare with the previous call.
    shownPid = curData->pid;
    isGrey = !curData->has;
}

void InvenDetailInfo::SetSelectButtonState() {
    const bool isSelected = curData->pid == inven->GetCurCharacterPID();
    // An owned member shows either the button or the selected mark; one that is not owned shows
    // neither.
    btnSelect->Owner().SetActive(curData->has && !isSelected);
    objSelected->SetActive(curData->has && isSelected);
}

/// The first two skills belong to the whole collection and depend on the number of owned members. Without any they are locked.
void InvenDetailInfo::SetSkillDesc() {
    const int level = inven->GetCollectionLevel();
    // At level 0 the table is not asked. A null skill, from here or from the table, gives empty
    // texts in the locked state.
    const RowCollectionSkill* skill = level > 0 ? inven->Table().GetCollectionSkill(curData->group, level) : nullptr;
    collectionSkill->Set(skill ? skill->desc1() : "", skill ? skill->icon1 : "", skill && skill->show1);
    collectionBonus->Set(skill ? skill->desc2() : "", skill ? skill->icon2 : "", skill && skill->show2);
    // Taken from the member itself and shown as active even if the member is not owned.
    uniqueSkill->Set(curData->descShort, curData->uniqueSkillIcon, true);
}

void InvenDetailInfo::OnClick_Select() {
    if (inven) inven->OnClickSelect();
}

}  // namespace pimlo
