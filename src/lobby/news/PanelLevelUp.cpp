/*
 * Fills the two labels of the level-up panel from a JSON text; a text that cannot be parsed is
 * replaced by an empty value.
 */
#include "lobby/news/PanelLevelUp.h"
#include "engine/template/Describe.h"
#include "engine/text/Json.h"
#include "engine/ui/Label.h"

namespace pimlo {

DESCRIBE(PanelLevelUp) {
    FIELDS(lblLevel, lblFruitScore);
    OPERATIONS(OnClickClose);
}

void PanelLevelUp::Init(std::string_view json) {
    const engine::JsonValue said = engine::JsonValue::Parse(json).value_or(engine::JsonValue());
    lblLevel->SetText(said["level"].Text());
    lblFruitScore->SetText(said["score"].Text());
}

}  // namespace pimlo
