#pragma once
#include <functional>
#include "core/singletons/SingletonMB.h"

namespace pimlo {

struct EUIEvent;

/// Draws as the chosen quality asks: with fewer pixels, too, on large screens.
class ResolutionControl : public SingletonMB<ResolutionControl> {
    struct Description;

public:
    using Action = std::function<void()>;
    static constexpr int WQHD_WIDTH = 2560, FULL_HD_WIDTH = 1920, HD_WIDTH = 1280;

    void Init();  // in every scene: its events are new
    /// Behind a black screen, unless it is the first time: then there is no picture yet that could jump.
    void SetResolutionByQuality(Action onEnd);
    void SetResolution(int targetWidth);

    // Of the window, which may have changed since the last time.
    static int OriginWidth();
    static int OriginHeight();
    static bool IsWQHD() { return OriginWidth() >= WQHD_WIDTH; }
    static bool IsFullHD() { return OriginWidth() >= FULL_HD_WIDTH && !IsWQHD(); }

private:
    void OnEvent_ChangeGameQuality(EUIEvent&) { SetResolutionByQuality({}); }
    void Apply();
    static engine::Routine EndLater(Action onEnd);
    bool isSet = false;
};

}  // namespace pimlo
