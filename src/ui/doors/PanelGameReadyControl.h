#pragma once
#include "ui/BasePanel.h"

namespace pimlo {

/// Opens the panels in which the player prepares a run. They belong to the lobby's scene and are reused, not created anew.
class PanelGameReadyControl : public engine::Component {
    struct Description;

public:
    // Null outside the lobby.
    static BasePanel* OpenAdv() { return Open(&PanelGameReadyControl::adv); }
    static BasePanel* OpenCrazy() { return Open(&PanelGameReadyControl::crazy); }
    static BasePanel* OpenRace2() { return Open(&PanelGameReadyControl::race2); }
    static BasePanel* OpenRace5() { return Open(&PanelGameReadyControl::race5); }
    static BasePanel* OpenRace5Select() { return Open(&PanelGameReadyControl::race5Select); }
    static BasePanel* OpenPanel(BasePanel& panel);

protected:
    void Awake() override;

private:
    using PanelRef = engine::Ref<BasePanel>;
    static BasePanel* Open(PanelRef PanelGameReadyControl::*panel);

    PanelRef adv, crazy, race2, race5, race5Select;
    static inline engine::Ref<PanelGameReadyControl> instance;
};

}  // namespace pimlo
