#pragma once
#include <string>
#include "ui/BasePanel.h"

namespace engine {
class Button;
class JsonValue;
class TextInput;
}  // namespace engine

namespace pimlo {

/// Lets the player choose a name. The server refuses offensive names and those of other players.
class PanelNickname : public BasePanel {
    struct Description;

public:
    void Close() override { DestroyWithTween(); }
    void InitPanel() override;
    void ShowSample() override {}
    void OnChange_Nick();
    void OnClick_Submit();

private:
    std::string GetInput() const;
    bool IsValid(const std::string& nick);
    void OnAnswer(const engine::JsonValue& reply);

    engine::Ref<engine::Button> btnClose, btnSubmit;
    engine::Ref<engine::TextInput> lblNick;
    engine::Ref<engine::SceneObject> widErrorLength, widErrorBadWord;
};

}  // namespace pimlo
