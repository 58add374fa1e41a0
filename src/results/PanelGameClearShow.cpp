#include "results/PanelGameClearShow.h"
#include "engine/template/Describe.h"

namespace pimlo {

DESCRIBE(PanelGameClearShow) { FIELDS(plain, perfect); }

void PanelGameClearShow::Init(bool isPerfect) {
    plain->SetActive(!isPerfect);
    perfect->SetActive(isPerfect);
}

}  // namespace pimlo
