#pragma once
#include <functional>
#include "core/singletons/SingletonMB.h"

namespace pimlo {

struct EUIEvent;

/// Applies the player's graphics quality. On large windows it also lowers the resolution, and adjusts it when the window is resized.
class ResolutionControl : public SingletonMB<ResolutionControl> {
    struct Description;

public:
    using Action = std::function<void()>;
    static constexpr int WQHD_WIDTH = 2560, FULL_HD_WIDTH = 1920, HD_WIDTH = 1280;

    void Init();  // call in every scene, because each has a new event dispatcher
    /// Applies the saved quality behind a black screen.
    void SetResolutionByQuality(Action onEnd);
    void SetResolution(int targetWidth);

    // Current size of the window in pixels.
    static int OriginWidth();
    static int OriginHeight();
    static bool IsWQHD() { return OriginWidth() >= WQHD_WIDTH; }
    static bool IsFullHD() { return OriginWidth() >= FULL_HD_WIDTH && !IsWQHD(); }

protected:
    void Update() override;

private:
    void OnEvent_ChangeGameQuality(EUIEvent&) { SetResolutionByQuality({}); }
    void Apply();
    static engine::Routine EndLater(Action onEnd);

    int appliedWidth = 0;  // width of the window at the last Apply(); 0 before the first
};

}  // namespace pimlo
