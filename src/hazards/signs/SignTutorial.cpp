#include "hazards/signs/SignTutorial.h"
#include "engine/template/Describe.h"

namespace pimlo {

DESCRIBE(SignTutorial) {}
DESCRIBE(SignTutorial2) { Operation("OnCloseTutorialPanel", &SignTutorial2::OnCloseTutorialPanel); }
DESCRIBE(SignTutorialMessage) {}

void SignTutorial2::Init(const std::vector<std::string>&) {}
void SignTutorial2::OnCloseTutorialPanel() {}
void SignTutorialMessage::Init(const std::vector<std::string>&) {}

}  // namespace pimlo
