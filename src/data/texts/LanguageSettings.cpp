#include "data/texts/LanguageSettings.h"

#include <algorithm>

#include "core/services/DeviceService.h"
#include "engine/template/Describe.h"
#include "engine/ui/TextTable.h"

namespace pimlo {

DESCRIBE_RECORD(LanguageSettings) {}

void LanguageSettings::Init() {}

std::string LanguageSettings::GetCurLanguage() { return engine::TextTable::Language(); }
void LanguageSettings::SetCurLanguage(std::string_view language) { engine::TextTable::SetLanguage(language); }

}  // namespace pimlo
