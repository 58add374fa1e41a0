#pragma once
#include "ui/BasePanel.h"

namespace pimlo {

/// The ready panels stand in the lobby's scene: they are shown and hidden, not made and destroyed.
class PanelGameReadyControl : public engine::Component {
    struct Description;

public:
    // None where there is no lobby.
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
