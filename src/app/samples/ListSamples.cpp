/*
 * Fills sample panels with made-up records. People() and Pets() build the records, a panel hands
 * them to its lists together with the type of row or cell, and that type's Show() writes one
 * record into its labels and photo. The shop sample passes JSON to the shop's own list instead.
 */
#include "app/samples/ListSamples.h"
#include <array>
#include "engine/template/Describe.h"
#include "engine/text/Format.h"
#include "engine/ui/Label.h"
#include "engine/ui/ModelPhoto.h"
#include "engine/ui/ProgressBar.h"
#include "shop/carousels/ShopLists.h"
#include "ui/lists/TabView.h"

namespace pimlo {

using engine::Format;

DESCRIBE(RowSample) { FIELDS(tabs, many, few, none, pages); }
DESCRIBE(ItemSampleRow) { FIELDS(name, second, value); }
DESCRIBE(CardSample) { FIELDS(cards, name); }
DESCRIBE(ShopSample) { FIELDS(cards, name); }
DESCRIBE(ItemSampleCard) { FIELDS(name, photo, level); }
DESCRIBE(ItemSampleCell) { FIELDS(name, photo); }

static constexpr std::array names{"Mimi", "Rusty", "Lili", "Bruno", "Nox", "Pip", "Coco", "Momo"};

// Names repeat after eight, and stars fall by three from place to place: People(2) gives Mimi 6
// stars and Rusty 3.
static std::vector<SamplePerson> People(int count) {
    std::vector<SamplePerson> people;
    for (int i = 0; i < count; i++) people.push_back({names[std::size_t(i) % names.size()], i + 1, 3 * (count - i)});
    return people;
}

// Numbers run from 1 to 8 and levels through 0, 0.25, 0.5, 0.75 and 1, then both start again.
static std::vector<SamplePet> Pets(int count) {
    std::vector<SamplePet> pets;
    for (int i = 0; i < count; i++) pets.push_back({names[std::size_t(i) % names.size()], i % 8 + 1, float(i % 5) / 4});
    return pets;
}
// Pet 3 gives "petkit/pet3/PU_UP_Pet003".
static std::string ModelOf(const SamplePet& pet) { return Format("petkit/pet{0}/PU_UP_Pet{0:000}", pet.number); }

// ---- rows

void RowSample::InitPanel() {
    BasePanel::InitPanel();
    // The sizes cover a very long list, a very short one and an empty one.
    many->Show<ItemSampleRow>(People(10'000));
    few->Show<ItemSampleRow>(People(2));
    none->Show<ItemSampleRow>(People(0));
    pages->Show<ItemSampleCell>(Pets(21));
    for (const auto& list : {many, few}) list->OnClick(this, &RowSample::OnClick_Greet);
    tabs->Click_Tab(0);
}

void RowSample::OnClick_Greet(SamplePerson& person) {
    person.greeted = !person.greeted;
    // The person does not tell which list it is in, so both get their own records again to show
    // the change.
    for (const auto& list : {many, few}) list->SetDataList(list->itemDataList);
}

void ItemSampleRow::Show(SamplePerson& person) {
    name->SetText(Format("{0}. {1}", person.place, person.name));
    second->SetText(person.greeted ? "“Hello, you!”" : "Not greeted yet");
    value->SetText(Format("⭐ {0:N0}", person.stars));
}

// ---- cards

void CardSample::InitPanel() {
    BasePanel::InitPanel();
    // Set before Show(), so that a card focused while the list is being filled is named too. The
    // cast relies on the list holding nothing but ItemSampleCard.
    cards->onFocusItem = [this](ScrollViewItemBase& card) { name->SetText(static_cast<ItemSampleCard&>(card).Record().name); };
    cards->Show<ItemSampleCard>(Pets(12), 3);
}

void ShopSample::InitPanel() {
    BasePanel::InitPanel();
    engine::JsonValue all;
    // Multiples of three are not owned: of 12 pets these are 12, 9, 6 and 3.
    for (int pid = cards->Owner().Get<PetShopList>() ? 12 : 20; pid > 0; pid--)
        all.Add(engine::JsonValue::Object{{"pid", pid}, {"has", pid % 3 ? "1" : "0"}});
    cards->Init(all, 5, [this](int pid) {
        name->SetText(Format("{0} of {1}, and here is number {2}", cards->GetCurCount(), cards->GetTotalCount(), pid));
    });
}

void ItemSampleCard::Show(SamplePet& pet) {
    name->SetText(pet.name);
    photo->SetModel(ModelOf(pet));
    level->SetValue(pet.level);
}

void ItemSampleCell::Show(SamplePet& pet) {
    name->SetText(pet.name);
    photo->SetModel(ModelOf(pet));
}

}  // namespace pimlo
