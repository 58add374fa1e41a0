#include "hazards/signs/SignBlockAction.h"
#include "engine/template/Describe.h"

namespace pimlo {

DESCRIBE(SignBlockAction) {}
DESCRIBE(SignDummyBlock) {}

void SignBlockAction::Init(const std::vector<std::string>&) {}

}  // namespace pimlo
