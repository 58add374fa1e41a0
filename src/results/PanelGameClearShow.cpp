#include "results/PanelGameClearShow.h"
#include "engine/template/Describe.h"

namespace pimlo {

DESCRIBE(PanelGameClearShow) {
    Field("plain", &PanelGameClearShow::plain);
    Field("perfect", &PanelGameClearShow::perfect);
}

void PanelGameClearShow::Init(bool isPerfect) {
    plain->SetActive(!isPerfect);
    perfect->SetActive(isPerfect);
}

}  // namespace pimlo
