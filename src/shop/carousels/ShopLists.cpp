/*
 * Fills the carousels of characters and pets and keeps track of the focused row. Init() turns JSON
 * into sorted cards, and list and rows take whatever differs between the two sorts from a shared
 * Kind. They talk through events: a clicked row sends its data id, which the list centres, and a
 * newly focused row's pid goes out to the rows, which compare it with their own. The buttons at
 * the end open the matching collection.
 */
#include "shop/carousels/ShopLists.h"
#include <algorithm>
#include "core/G.h"
#include "core/events/EventCreator.h"
#include "data/tables/TableCar.h"
#include "engine/scene/World.h"
#include "engine/template/Describe.h"
#include "engine/ui/Button.h"
#include "net/records/goods/DProd.h"
#include "net/records/people/DUserMe.h"
#include "ui/PopupControl.h"
#include "ui/doors/PanelInvenDoor.h"
#include "ui/views/Base3DView.h"

namespace pimlo {

using engine::JsonValue;
using enum PimloEventType;

DESCRIBE(ShopListBase) {}
DESCRIBE(PimloShopList) {}
DESCRIBE(PetShopList) {}
DESCRIBE(ItemShopBase) {
    FIELDS(objHolder, selectMarkRoot, sprSelected, turntable, model);
    OPERATIONS(OnClick_Center);
}
DESCRIBE(ItemShopCar) {}
DESCRIBE(ItemShopPet) {}
DESCRIBE(PimloShopLinkButton) { FIELDS(btnPimlo); }
DESCRIBE(PetShopLinkButton) { FIELDS(btnPet); }

// ---- characters and pets

template <class Product, class Unit>
static ShopCard Read(const JsonValue& card, bool has) {
    // The unit is built from the pid alone. Ownership comes from product.has rather than directly
    // from the argument, so the record has the last word.
    const Product product(card, has);
    return {std::make_shared<Unit>(product.card->pid, true), product.has};
}

const ShopListBase::Kind& PimloShopList::TheKind() const {
    // The lambda captures nothing and so fits the plain function pointer in Kind. It reads G::ME
    // at each call, so the selection is never a stored copy.
    static constexpr Kind kind{&Read<DProdCar, DCar>,
                               [] { return G::ME->car->pid; },
                               CLICK_PIMLO_SHOP_ITEM,
                               FOCUS_PIMLO_SHOP_ITEM,
                               &EventCreator::ClickPimloShopItem,
                               &EventCreator::FocusPimloShopItem,
                               "Pause",
                               "Run",
                               -100};
    return kind;
}
void PimloShopList::ShowCards(std::vector<ShopCard> cards, int centred) { Show<ItemShopCar>(std::move(cards), centred); }

const ShopListBase::Kind& PetShopList::TheKind() const {
    // Without a pet, chosen() gives 0, the value for no selection. The turn of 0 at the end keeps
    // a focused pet at its rest angle.
    static constexpr Kind kind{&Read<DProdPet, DPet>,
                               [] { return G::ME->pet ? G::ME->pet->pid : 0; },
                               CLICK_PET_SHOP_ITEM,
                               FOCUS_PET_SHOP_ITEM,
                               &EventCreator::ClickPetShopItem,
                               &EventCreator::FocusPetShopItem,
                               "Idle",
                               "Run",
                               0};
    return kind;
}
void PetShopList::ShowCards(std::vector<ShopCard> cards, int centred) { Show<ItemShopPet>(std::move(cards), centred); }

// ---- the list

static ShopCard& CardOf(ScrollViewBase::DataBase& data) { return static_cast<RowOf<ShopCard>::Data&>(data).record; }

void ShopListBase::Awake() { G::ED->AddEventListener(TheKind().clicked, this, &ShopListBase::OnClicked); }
void ShopListBase::OnClicked(EUIEvent& e) { CenterOn(e.id); }

void ShopListBase::Init(const JsonValue& json, int centerPid, OnFocus onFocus) {
    // The callback is moved into the closure because it has to outlive this call. It may be empty.
    onFocusItem = [this, onFocus = std::move(onFocus)](ScrollViewItemBase& row) {
        const int pid = CardOf(*row.data).card->pid;
        G::DispatchEvent(TheKind().focus(pid));
        if (onFocus) onFocus(pid);
    };
    std::vector<ShopCard> cards;
    for (const JsonValue& card : json.Items()) cards.push_back(TheKind().read(card, false));
    // Stable, so cards with the same order keep the sequence in which the server sent them.
    std::ranges::stable_sort(cards, {}, [](const ShopCard& one) { return one.card->order; });
    // Searched after sorting, as the index must be the final position: if pids 7, 8, 9 have orders
    // 3, 1, 2, then pid 7 is at index 2. It is also taken before the cards are moved away.
    const auto centred = std::ranges::find(cards, centerPid, [](const ShopCard& one) { return one.card->pid; });
    const int index = centred == cards.end() ? NONE : int(centred - cards.begin());
    ShowCards(std::move(cards), index);
}

// Translates a pid into the scroll view's id for the row, or NONE if no card has it.
int ShopListBase::DataIDOf(int pid) const {
    const auto found = std::ranges::find(itemDataList, pid, [](const auto& data) { return CardOf(*data).card->pid; });
    return found == itemDataList.end() ? NONE : (*found)->dataID;
}

bool ShopListBase::UpdateByGatcha(const JsonValue& json) {
    // Relies on GetData() returning null for NONE, which is what an unlisted pid leads to.
    DataBase* drawn = GetData(DataIDOf(TheKind().read(json, true).card->pid));
    if (!drawn) return false;
    // Changes the stored record itself. Setting the same list again then redraws the rows, and
    // Show() replaces the silhouette.
    CardOf(*drawn).has = true;
    SetDataList(itemDataList);
    return true;
}

bool ShopListBase::CenterOnByPid(int pid) {
    const int dataID = DataIDOf(pid);
    if (dataID != NONE) CenterOnDirectly(dataID);
    return dataID != NONE;
}

int ShopListBase::GetCurCount() const {
    return int(std::ranges::count_if(itemDataList, [](const auto& data) { return CardOf(*data).has; }));
}

// ---- a row

void ItemShopBase::Awake() {
    // Height of the mark above the holder as laid out, which SetScale() multiplies. It and the
    // rest rotation are captured before scaling and turning alter them.
    selectMarkOriginHeight = selectMarkRoot->LocalPosition().y - objHolder->LocalPosition().y;
    way = turntable->LocalRotation();
}

void ItemShopBase::Show(ShopCard& shown) {
    // Done once per row object: a row that shows another card later keeps its kind and must not
    // register a second listener.
    if (!kind) {
        kind = &static_cast<ShopListBase&>(*scrollView).TheKind();
        G::ED->AddEventListener(kind->focused, this, &ItemShopBase::OnFocused);
    }
    // The model is rebuilt only for another mid, or when a silhouette's card has become owned.
    if (model->GetMID() != shown.card->mid || (shown.has && isSilhouette)) {
        model->CreateModel(shown.card->mid, !shown.has);
        isSilhouette = !shown.has;
    }
    sprSelected->SetActive(shown.card->pid == kind->chosen());
    // The data id is converted to a position before the comparison. A row given another card thus
    // gets the right focus without waiting for an event.
    SetFocus(scrollView->GetDataIndex(GetDataID()) == scrollView->curCenterDataIndex);
}

// The matching row takes the focus and the others drop it. Without data a row is unfocused, and
// Record() is not touched.
void ItemShopBase::OnFocused(EUIEvent& e) { SetFocus(data && Record().card->pid == e.id); }

// Needs kind, so Show() must have run before. The rotation is reset on each call, or a model that
// turned in the middle would keep its last angle when it leaves.
void ItemShopBase::SetFocus(bool isFocused) {
    focused = isFocused;
    turntable->SetLocalRotation(way);
    model->SetAnimation(focused ? kind->stands : kind->drives);
}

void ItemShopBase::Update() {
    // Scaled by frame time: at -100 degrees a second, a frame of 0.02 seconds turns the model by
    // -2 degrees.
    if (focused) turntable->Turn({0, kind->turn * engine::world.deltaTime, 0});
}

/// Keeps the selection mark above the model, which grows towards the middle of the list.
void ItemShopBase::SetScale(float factor) {
    // With the holder at y = 10 and the mark laid out 40 above it, a factor of 1.5 puts the mark
    // at 10 + 60 = 70.
    RowOf::SetScale(factor);
    const engine::Vec3 at = selectMarkRoot->LocalPosition();
    selectMarkRoot->SetLocalPosition({at.x, objHolder->LocalPosition().y + selectMarkOriginHeight * factor, at.z});
}

// Sends the data id, not the pid, because OnClicked() hands it to CenterOn().
void ItemShopBase::OnClick_Center() { G::DispatchEvent(kind->click(GetDataID())); }

// ---- buttons to the collections

static void OpenInven(TYPE_POPUP popup, int group) {
    if (auto* panel = PopupControl::OpenPopup<PanelInvenDoor>(popup)) panel->Init(group, true);
}

void PimloShopLinkButton::Awake() { btnPimlo->onClick.Set({this, &PimloShopLinkButton::OnClick_Pimlo}); }
void PimloShopLinkButton::OnClick_Pimlo() { OpenInven(TYPE_POPUP::invenPimlo, G::ME->car->group); }
void PetShopLinkButton::Awake() { btnPet->onClick.Set({this, &PetShopLinkButton::OnClick_Pet}); }
void PetShopLinkButton::OnClick_Pet() { OpenInven(TYPE_POPUP::invenPet, G::ME->pet ? G::ME->pet->group : 0); }

}  // namespace pimlo
