/*
 * Fills the parts of a reward card, each from the same DReward and independently of the others.
 * Rewards are told apart by isCar() and isPet(), and whatever is neither counts as a plain item.
 * For cars and pets, param is the id that leads to name, picture, grade and description, while an
 * item brings its own name, icon and text. Parts that choose between alternatives hide them all in
 * Reset() before showing one, so Init() can be called again with another kind of reward.
 */
#include "ui/rewards/ItemParts.h"
#include <algorithm>
#include "data/resources/PrefabUtil.h"
#include "data/resources/ResourceAssetService.h"
#include "engine/template/Describe.h"
#include "engine/text/Format.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/TextureWidget.h"
#include "net/records/people/DCar.h"
#include "net/records/people/DPet.h"
#include "net/records/people/PimloUtil.h"
#include "ui/PopupControl.h"
#include "ui/doors/PanelInvenDoor.h"

namespace pimlo {

using engine::Ref;

DESCRIBE(ItemTitle) { FIELDS(lblTitle); }
DESCRIBE(ItemImage) { FIELDS(pimloImg, petImg, itemImg); }
DESCRIBE(ItemIcon) { FIELDS(icon_Pimlo, icon_Pet, icon_Item); }
DESCRIBE(ItemGrade) { FIELDS(gradeList); }
DESCRIBE(ItemDesc) { FIELDS(descRoot_Pimlo, descRoot_Pet, descRoot_Item, lblDesc_Pimlo, lblDesc_Pet, lblDesc_Item, lblItemAmount); }
DESCRIBE(ItemSkill) { FIELDS(skill01, skill02, skill03, skill04, skill05); }
DESCRIBE(ItemZoom) { FIELDS(btnZoom, tutorialCheck); }

// ---- name

void ItemTitle::SetName(const std::string& name) { lblTitle->SetText(name); }
void ItemTitle::Init(const DReward& reward) {
    SetName(reward.isCar() ? PimloUtil::GetPimloName(reward.param) : reward.isPet() ? PimloUtil::GetPetName(reward.param) : reward.name);
}

// ---- picture

void ItemImage::Reset() {
    pimloImg->Owner().SetActive(false);
    petImg->Owner().SetActive(false);
    itemImg->Owner().SetActive(false);
}

static void ShowPicture(engine::TextureWidget& widget, const std::string& name, const char* folder) {
    widget.Owner().SetActive(true);
    ResourceAssetService::SetTexture(widget, name, folder);
}
// The three Init_ methods only switch on their own widget. A caller that uses them directly
// instead of Init() has to call Reset() first to hide an earlier picture.
void ItemImage::Init_Pimlo(int pid) { ShowPicture(*pimloImg, PrefabUtil::GetCarImg(pid), "image/car"); }
void ItemImage::Init_Pet(int pid) { ShowPicture(*petImg, PrefabUtil::GetPetImg(pid), "image/pet"); }
void ItemImage::Init_Item(const std::string& spriteName) {
    itemImg->Owner().SetActive(true);
    itemImg->SetSprite(spriteName);
}

void ItemImage::Init(const DReward& reward) {
    Reset();
    if (reward.isCar()) return Init_Pimlo(reward.param);
    if (reward.isPet()) return Init_Pet(reward.param);
    Init_Item(reward.icon);
}

// ---- kind

void ItemIcon::Reset() {
    for (const auto& icon : {icon_Pimlo, icon_Pet, icon_Item}) icon->SetActive(false);
}
void ItemIcon::Init(const DReward& reward) {
    Reset();
    (reward.isCar() ? icon_Pimlo : reward.isPet() ? icon_Pet : icon_Item)->SetActive(true);
}

// ---- rarity

void ItemGrade::Reset() {
    for (const auto& mark : gradeList) mark->SetActive(false);
}

/// Characters and pets missing from the data tables show no mark.
void ItemGrade::Init(const DReward& reward) {
    Reset();
    // A plain item counts as grade 1 and so lights the first mark.
    const int grade = reward.isCar() ? DCar(reward.param, true).grade : reward.isPet() ? DPet(reward.param, true).grade : 1;
    // Grades start at 1 but the list at 0: with three marks, grade 3 lights index 2, while 0 or 4
    // lights nothing.
    if (grade >= 1 && grade <= int(gradeList.size())) gradeList[std::size_t(grade) - 1]->SetActive(true);
}

// ---- description

void ItemDesc::Reset() {
    for (const auto& root : {descRoot_Pimlo, descRoot_Pet, descRoot_Item}) root->SetActive(false);
}

void ItemDesc::Init(const DReward& reward) {
    Reset();
    if (reward.isCar()) {
        std::string text = DCar(reward.param, true).descShort;
        // Works on a copy of the text, so the line breaks are lost only in this label. Pet
        // descriptions keep theirs.
        std::ranges::replace(text, '\n', ' ');
        descRoot_Pimlo->SetActive(true);
        lblDesc_Pimlo->SetText(text);
    } else if (reward.isPet()) {
        descRoot_Pet->SetActive(true);
        lblDesc_Pet->SetText(DPet(reward.param, true).descShort);
    } else {
        descRoot_Item->SetActive(true);
        lblDesc_Item->SetText(reward.desc);
        // An amount of 300 reads "+300". At 0 or below the label is hidden, though its text is
        // still set.
        lblItemAmount->Owner().SetActive(reward.amount > 0);
        lblItemAmount->SetText(engine::Format("+{0:N0}", reward.amount));
    }
}

// ---- ability

void ItemSkill::Reset() {
    // Slots that the template leaves unset are passed over.
    for (const auto& skill : {skill01, skill02, skill03, skill04, skill05})
        if (skill) skill->Owner().SetActive(false);
}

void ItemSkill::Init(const DReward& reward) {
    Reset();
    // Pets and items stop here, with the slots left hidden by Reset().
    if (!reward.isCar()) return;
    skill01->Owner().SetActive(true);
    skill01->SetSprite(DCar(reward.param, true).abIcon);
}

// ---- link to the collection

void ItemZoom::Init(const DReward& shown) {
    // Kept as a copy because the button needs the reward when it is clicked, long after Init() has
    // returned.
    reward = shown;
    btnZoom->onClick.Set({this, &ItemZoom::OnClick_Zoom});
    btnZoom->Owner().SetActive(reward.isCar() || reward.isPet());
}

void ItemZoom::OpenInven(const DReward& reward, bool tutorialCheck) {
    // Repeats the test that hides the button in Init(), because this method is static and can be
    // called without any button.
    if (!reward.isCar() && !reward.isPet()) return;
    const bool isCar = reward.isCar();
    auto* panel = PopupControl::OpenPopup<PanelInvenDoor>(isCar ? TYPE_POPUP::invenPimlo : TYPE_POPUP::invenPet);
    // The panel needs the group as well as the id, so the group is first looked up in the record
    // of the car or pet. If no panel was opened, nothing is looked up.
    if (panel) panel->Init(isCar ? DCar(reward.param, true).group : DPet(reward.param, true).group, reward.param, tutorialCheck);
}

}  // namespace pimlo
