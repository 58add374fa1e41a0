// The panels for characters and for pets. What differs between them is in their Kind tables.
#include "core/G.h"
#include "core/events/EventCreator.h"
#include "data/resources/PrefabUtil.h"
#include "data/storage/UserStorage.h"
#include "engine/template/Describe.h"
#include "net/records/people/DUserMe.h"
#include "shop/collection/PanelInvenBase.h"

namespace pimlo {

using enum TG::TUTO_FLOW;

DESCRIBE(PanelInvenPimlo) {}
DESCRIBE(PanelInvenPet) {}

// Returns the pids in the order of the owned list. It takes the car list and the pet list alike,
// since it needs only elements that point to something with a pid.
static std::vector<int> PidsOf(const auto& owned) {
    std::vector<int> pids;
    for (const auto& one : owned) pids.push_back(one->pid);
    return pids;
}

const PanelInvenBase::Kind& PanelInvenPimlo::TheKind() const {
    // Built on the first call and then shared by all panels of this class, so nothing that belongs
    // to a single panel may go in here. The lambdas must stay without captures, because Kind
    // stores them as plain function pointers.
    static const Kind kind{
        .cpeType = 1,
        .reward = TYPE_REWARD::car,
        .selectLesson = guideMyPimlo,
        .collectionLesson = guidePimloCollection,
        .textureFolder = "image/car",
        .texture = &PrefabUtil::GetCarImg,
        .groupTexture = &PrefabUtil::GetCollectionCarImg,
        .table = []() -> const Collections& { return TableCar::instance(); },
        .read =
            [](int pid) {
                // has and isNew start as false here; GetInvenDataList fills them in for each
                // member after the call.
                const RowCar car = TableCar::instance().GetInfo(pid);
                return DataBase{{car}, false, false, car.abIcon};
            },
        .chosen = []() -> const RowUnit* { return G::ME->car.get(); },
        .choose = [](int pid) { G::ME->SetCar(std::make_shared<DCar>(pid, true)); },
        .tellChoice = &EventCreator::ChangeMyPimloOnUI,
        .owned = [] { return PidsOf(G::ME->purchasedCarList); },
        .isNew = &UserStorage::HasKey_NewCars,
        .forgetNew = &UserStorage::DelKey_NewCars,
    };
    return kind;
}

const PanelInvenBase::Kind& PanelInvenPet::TheKind() const {
    // Has to follow the field order of Kind, as designated initialisers require. A function left
    // out would be a null pointer, and calling it would crash the panel.
    static const Kind kind{
        .cpeType = 2,
        .reward = TYPE_REWARD::pet,
        .selectLesson = guideMyPet,
        .collectionLesson = guidePimpetCollection,
        .textureFolder = "image/pet",
        .texture = &PrefabUtil::GetPetImg,
        .groupTexture = &PrefabUtil::GetCollectionPetImg,
        .table = []() -> const Collections& { return TablePet::instance(); },
        .read =
            [](int pid) {
                // All pets share this one icon, while a character takes its own from its row.
                return DataBase{{TablePet::instance().GetInfo(pid)}, false, false, "🐾"};
            },
        .chosen = []() -> const RowUnit* { return G::ME->pet.get(); },
        .choose = [](int pid) { G::ME->SetPet(std::make_shared<DPet>(pid, true)); },
        .tellChoice = &EventCreator::ChangeMyPetOnUI,
        .owned = [] { return PidsOf(G::ME->purchasedPetList); },
        .isNew = &UserStorage::HasKey_NewPets,
        .forgetNew = &UserStorage::DelKey_NewPets,
    };
    return kind;
}

}  // namespace pimlo
