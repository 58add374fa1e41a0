#pragma once
#include <set>
#include "../engine/ui/Desk.h"
#include "core/G.h"
#include "core/constants/TYPE_POPUP.h"
#include "ui/BasePanel.h"
#include "ui/PopupControl.h"

namespace pimlo {

/// A panel that tells what happens to it.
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
    static inline std::string told;  // "3:opened": the frame, counted from the panel's creation
    static inline std::uint32_t since = 0;
};

/// The game's panels on a screen of 1280 × 720, with a scene's events.
struct GameDesk : engine::Desk {
    GameDesk();
    ~GameDesk() override;

    /// A panel of any kind without content of its own; `tweens`: one of a tenth of a second, and a shorter one.
    static TalkingPanel& Open(TYPE_POPUP kind, bool withTweens = false);
    /// Somewhere in it.
    static engine::SceneObject* Part(engine::SceneObject& within, std::string_view name);
    static std::string Told() { return std::exchange(TalkingPanel::told, ""); }
};

}  // namespace pimlo
