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

/// What the panels after a game have in common. They show the server's answer by a show that the player may hurry on, and lead on
/// when it is over. The run may have gone by then: all that they need is in the records.
class PanelResultBase : public BasePanel {
protected:
    struct Description;

public:
    void InitPanel() override;
    void Close() override;
    void OnClick_Close() { Close(); }

    bool IsActEnd() const { return isActEnd; }  // the show is over

protected:
    /// Opens with the reply, or with none; the panel fills itself in from it right before it is seen.
    void Present(const engine::JsonValue* reply);
    virtual void Fill(const engine::JsonValue& reply) = 0;
    virtual void Leave() = 0;  // when the show is over
    virtual void OnEndAllAct() { isActEnd = true; }

    static std::vector<DReward> ReadRewards(const engine::JsonValue& reply, const char* key);

    engine::Ref<engine::Button> btnClose;
    engine::Ref<ResultActBase> resultAct;
    engine::Ref<GameResultBgmPlayer> bgmPlayer;
    bool isActEnd = false;
};

}  // namespace pimlo
