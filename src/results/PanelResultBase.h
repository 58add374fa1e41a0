#pragma once
#include <vector>
#include "engine/text/Json.h"
#include "ui/BasePanel.h"

namespace engine {
class Button;
}

namespace pimlo {

class GameResultBgmPlayer;
class ResultActBase;
struct DReward;

/// Base of the panels after a game. They present the server's reply as an animated sequence (ResultActBase), which the player can skip, and
/// can be left when it is over. They read only data records, because the run itself may no longer exist.
class PanelResultBase : public BasePanel {
protected:
    struct Description;

public:
    void InitPanel() override;
    void Close() override;
    void OnClick_Close() { Close(); }

    bool IsActEnd() const { return isActEnd; }  // the sequence is over

protected:
    /// Opens the panel. Fill() gets the reply, or an empty value for null, right before the panel appears.
    void Present(const engine::JsonValue* reply);
    virtual void Fill(const engine::JsonValue& reply) = 0;
    virtual void Leave() = 0;  // called when the player closes the panel after the sequence
    virtual void OnEndAllAct() { isActEnd = true; }

    static std::vector<DReward> ReadRewards(const engine::JsonValue& reply, const char* key);

    engine::Ref<engine::Button> btnClose;
    engine::Ref<ResultActBase> resultAct;
    engine::Ref<GameResultBgmPlayer> bgmPlayer;
    bool isActEnd = false;
};

}  // namespace pimlo
