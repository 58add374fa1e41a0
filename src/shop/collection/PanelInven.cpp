#include "shop/collection/PanelInven.h"
#include <algorithm>
#include "core/G.h"
#include "core/events/EventCreator.h"
#include "data/resources/PrefabUtil.h"
#include "data/storage/UserStorage.h"
#include "engine/template/Describe.h"
#include "net/records/people/DUserMe.h"

namespace pimlo {

using enum TG::TUTO_FLOW;

DESCRIBE(PanelInvenPimlo) {}
DESCRIBE(PanelInvenPet) {}

static bool HasPid(const auto& owned, int pid) {
    return std::ranges::any_of(owned, [pid](const auto& one) { return one->pid == pid; });
}

// ---- characters

const PanelInvenBase::Kind& PanelInvenPimlo::TheKind() const {
    static const Kind kind{"Pimlo",
                           1,
                           TYPE_REWARD::car,
                           guideMyPimlo,
                           guidePimloCollection,
                           &PrefabUtil::GetCarImg,
                           &PrefabUtil::GetCollectionCarImg,
                           "image/car",
                           "@COLLECTION_DRIVE|"};
    return kind;
}
const Collections& PanelInvenPimlo::Table() const { return TableCar::instance(); }
const RowUnit* PanelInvenPimlo::GetCurCharacter() const { return G::ME->car.get(); }
int PanelInvenPimlo::GetOwnedCount() const { return int(G::ME->purchasedCarList.size()); }
bool PanelInvenPimlo::Has(int pid) const { return HasPid(G::ME->purchasedCarList, pid); }
bool PanelInvenPimlo::HasNew(int pid) const { return UserStorage::HasKey_NewCars(pid); }
void PanelInvenPimlo::RemoveNew(int pid) { UserStorage::DelKey_NewCars(pid); }
void PanelInvenPimlo::SetCurCharacter(int pid) { G::ME->SetCar(std::make_shared<DCar>(pid, true)); }
EUIEvent& PanelInvenPimlo::ChangeMyCharacterOnUI() const { return EventCreator::ChangeMyPimloOnUI(); }
PanelInvenBase::DataPtr PanelInvenPimlo::Read(int pid) const {
    const RowCar car = TableCar::instance().GetInfo(pid);
    return std::make_shared<DataBase>(DataBase{{car}, false, false, car.abIcon});
}

// ---- pets

const PanelInvenBase::Kind& PanelInvenPet::TheKind() const {
    static const Kind kind{"Pet",
                           2,
                           TYPE_REWARD::pet,
                           guideMyPet,
                           guidePimpetCollection,
                           &PrefabUtil::GetPetImg,
                           &PrefabUtil::GetCollectionPetImg,
                           "image/pet",
                           "@COLLECTION_TAKE|"};
    return kind;
}
const Collections& PanelInvenPet::Table() const { return TablePet::instance(); }
const RowUnit* PanelInvenPet::GetCurCharacter() const { return G::ME->pet.get(); }
int PanelInvenPet::GetOwnedCount() const { return int(G::ME->purchasedPetList.size()); }
bool PanelInvenPet::Has(int pid) const { return HasPid(G::ME->purchasedPetList, pid); }
bool PanelInvenPet::HasNew(int pid) const { return UserStorage::HasKey_NewPets(pid); }
void PanelInvenPet::RemoveNew(int pid) { UserStorage::DelKey_NewPets(pid); }
void PanelInvenPet::SetCurCharacter(int pid) { G::ME->SetPet(std::make_shared<DPet>(pid, true)); }
EUIEvent& PanelInvenPet::ChangeMyCharacterOnUI() const { return EventCreator::ChangeMyPetOnUI(); }
PanelInvenBase::DataPtr PanelInvenPet::Read(int pid) const {
    return std::make_shared<DataBase>(DataBase{{TablePet::instance().GetInfo(pid)}, false, false, "🐾"});
}

}  // namespace pimlo
