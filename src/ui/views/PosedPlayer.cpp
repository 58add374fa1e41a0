#include "ui/views/PosedPlayer.h"
#include "core/G.h"
#include "engine/template/Describe.h"
#include "net/records/people/DUserMe.h"

namespace pimlo {

DESCRIBE(PosedCharacter) { FIELDS(pose); }
DESCRIBE(PosedPet) {}

/// Without a logged-in player, as in `./play --show`, the first character and pet are shown.
void PosedCharacter::Awake() {
    Character3DView::Awake();
    CreateModel(G::ME && G::ME->car ? G::ME->car->mid : 1);
    SetAnimation(pose);
}

void PosedPet::Awake() {
    Pet3DView::Awake();
    if (!G::ME || G::ME->pet) CreateModel(G::ME ? G::ME->pet->mid : 1);
}

}  // namespace pimlo
