#pragma once
#include <map>
#include <string>
#include <vector>
#include "core/constants/TYPE_POPUP.h"
#include "engine/scene/Component.h"

namespace pimlo {

class BasePanel;

/// Opens the panels that are part of a game's scene from the start, so that none has to be loaded during the game.
class InGamePanelControl : public engine::Component {
    struct Description;

public:
    /// Returns null if the scene has no such panel.
    static BasePanel* OpenPanel(TYPE_POPUP type);
    template <class P>
    static P* OpenPanel(TYPE_POPUP type) {
        return dynamic_cast<P*>(OpenPanel(type));
    }

protected:
    void Awake() override;

private:
    static inline engine::Ref<InGamePanelControl> instance;

    struct PanelInfo {
        struct Description;
        TYPE_POPUP type{};
        engine::Ref<BasePanel> panel;
    };
    std::vector<PanelInfo> panelInfos;
    std::map<TYPE_POPUP, engine::Ref<BasePanel>> cache;
};

}  // namespace pimlo
