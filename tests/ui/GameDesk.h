#pragma once
#include <set>
#include "../EnumNames.h"
#include "../engine/ui/Desk.h"
#include "core/G.h"
#include "core/constants/TYPE_POPUP.h"
#include "ui/BasePanel.h"
#include "ui/PopupControl.h"

namespace pimlo {

/// Logs its own callbacks and the events of popups.
class TalkingPanel : public BasePanel {
    struct Description;

public:
    void InitPanel() override {
        autoStartTween = opensAlone;
        BasePanel::InitPanel();
    }
    void Close() override { DestroyWithTween(); }
    void BeforeLazyStart() override { Tell("before"); }
    void LazyStart() override {
        BasePanel::LazyStart();
        Tell("opened");
    }
    void Refresh() override { Tell("refresh"); }
    static void Tell(const std::string& what);

    static inline bool opensAlone = true;
    static inline std::string told;         // like "3:opened", with the number of frames since the panel was created
    static inline std::uint32_t since = 0;  // frame in which the last panel was created
};

/// Fixture for the game's panels, on a screen of 1280 × 720 and with an event dispatcher.
struct GameDesk : engine::Desk {
    GameDesk();
    ~GameDesk() override;

    /// Opens a panel of any kind without real content. `withTweens` gives it two short opening tweens.
    static TalkingPanel& Open(TYPE_POPUP kind, bool withTweens = false);
    /// Finds an object by its name, at any depth. Null if there is none.
    static engine::SceneObject* Part(engine::SceneObject& within, std::string_view name);
    static std::string Told() { return std::exchange(TalkingPanel::told, ""); }
};

}  // namespace pimlo
