/*
 * Keeps the lobby's ready panels inactive until one is asked for. Awake() publishes the instance
 * and prepares the panels; Open() picks one through a pointer to member, and OpenPanel() activates
 * it and announces it as a popup.
 */
#include "ui/doors/PanelGameReadyControl.h"
#include "core/G.h"
#include "core/events/EventCreator.h"
#include "engine/template/Describe.h"

namespace pimlo {

DESCRIBE(PanelGameReadyControl) { FIELDS(adv, crazy, race2, race5, race5Select); }

void PanelGameReadyControl::Awake() {
    instance = this;
    const std::pair<PanelRef, TYPE_POPUP> panels[] = {{adv, TYPE_POPUP::gameReadyStage},
                                                      {crazy, TYPE_POPUP::gameReadyCrazy},
                                                      {race2, TYPE_POPUP::gameReadyRace2B},
                                                      {race5, TYPE_POPUP::gameReadyRace5B},
                                                      {race5Select, TYPE_POPUP::gameReadyRace5}};
    for (const auto& [panel, type] : panels) {
        // A panel that is not set is skipped here, and Open() returns null for it.
        if (!panel) continue;
        panel->Owner().SetActive(false);
        panel->popupType = type;
        panel->destroy = false;
    }
}

BasePanel* PanelGameReadyControl::Open(PanelRef PanelGameReadyControl::*panel) {
    return instance && instance.Get()->*panel ? OpenPanel(*(instance.Get()->*panel)) : nullptr;
}

BasePanel* PanelGameReadyControl::OpenPanel(BasePanel& panel) {
    panel.Owner().SetActive(true);
    panel.Initialize();
    // Relies on the popupType from Awake(), so any other panel passed in needs its own.
    G::DispatchEvent(EventCreator::OpenPopup(panel.popupType, &panel.Owner()));
    return &panel;
}

}  // namespace pimlo
