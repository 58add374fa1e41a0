/*
 * Hides the panels listed in the scene at the start and keeps them by type, so that OpenPanel can
 * show, initialise and announce them on demand.
 */
#include "modes/InGamePanelControl.h"
#include "core/G.h"
#include "core/events/EventCreator.h"
#include "engine/template/Describe.h"
#include "ui/BasePanel.h"

namespace pimlo {

DESCRIBE_RECORD(InGamePanelControl::PanelInfo) {
    Field("type", &PanelInfo::type);
    Field("panel", &PanelInfo::panel);
}

DESCRIBE(InGamePanelControl) { FIELDS(panelInfos); }

void InGamePanelControl::Awake() {
    instance = this;
    for (const PanelInfo& info : panelInfos) {
        info.panel->Hide();
        info.panel->popupType = info.type;
        info.panel->destroy = false;
        // If a type is listed twice, the later panel is the one that opens.
        cache[info.type] = info.panel;
    }
}

BasePanel* InGamePanelControl::OpenPanel(TYPE_POPUP type) {
    if (!instance || !instance->cache.contains(type)) return nullptr;
    BasePanel& panel = *instance->cache[type];
    panel.Show();
    panel.Initialize();
    G::DispatchEvent(EventCreator::OpenPopup(type, &panel.Owner()));
    return &panel;
}

}  // namespace pimlo
