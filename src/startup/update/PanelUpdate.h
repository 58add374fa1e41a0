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

struct MovieInfo;

/// Fetches what has changed since the last start: tables, texts, the pictures of notices, films. A download that fails is left for the next
/// start, and what was there before stays in use.
class PanelUpdate : public BasePanel {
    struct Description;

public:
    using Action = std::function<void(bool)>;
    void InitPanel() override;
    void Init(Action onFinished) { onComplete = std::move(onFinished); }
    void LazyStart() override;
    void LazyDestroy() override;
    void ShowSample() override {}

    /// Whoever promotes other games fetches them here, and calls back in any case.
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
    /// A download that tells nothing of its progress: the bar fills within a second, and waits.
    void ShowDownload(int number);
    void ShowCount(const char* format, std::size_t done, std::size_t count);

    engine::Ref<engine::Label> lblMessage;
    engine::Ref<engine::ProgressBar> uiProgress;
    double began = -1;  // engine time; -1: the bar counts
    bool updateCompleted = false;
    Action onComplete;
};

}  // namespace pimlo
