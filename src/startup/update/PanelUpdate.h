#pragma once
#include <functional>
#include <string>
#include <vector>
#include "ui/BasePanel.h"

namespace engine {
class Label;
class ProgressBar;
}  // namespace engine

namespace pimlo {

/// Downloads what has changed since the last start: data tables, texts, pictures of notices, and movies. If a download fails, the old
/// version stays in use and the next start tries again.
class PanelUpdate : public BasePanel {
    struct Description;

public:
    using Action = std::function<void(bool)>;
    void InitPanel() override;
    void Init(Action onFinished) { onComplete = std::move(onFinished); }
    void LazyStart() override;
    void LazyDestroy() override;
    void ShowSample() override {}

    /// Downloads the data about promoted apps. Set by the application; has to call `onEnd` in any case.
    static inline void (*FetchPromotion)(const std::string& address, std::function<void()> onEnd) = nullptr;

protected:
    void Update() override;

private:
    engine::Routine ProcDownload();
    engine::Routine ProcDownload_Data();
    engine::Routine ProcDownload_L10N_ZIP();
    engine::Routine ProcDownload_PromotionData();
    engine::Routine ProcDownload_Notice();
    engine::Routine ProcDownload_Movie();
    /// For a download without known progress: the bar fills within a second and then waits.
    void ShowDownload(int number);
    void ShowCount(const char* format, std::size_t done, std::size_t count);

    engine::Ref<engine::Label> lblMessage;
    engine::Ref<engine::ProgressBar> uiProgress;
    double began = -1;  // `world.time` at ShowDownload(); -1 while ShowCount() sets the bar
    bool updateCompleted = false;
    Action onComplete;
};

}  // namespace pimlo
