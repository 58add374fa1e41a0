#pragma once
#include "ui/views/Base3DView.h"

namespace pimlo {

/// The player's character with one looping animation, such as cheering or waiting.
class PosedCharacter : public Character3DView {
    struct Description;

protected:
    void Awake() override;

private:
    std::string pose = "Pause";
};

/// The player's pet, if they have one.
class PosedPet : public Pet3DView {
    struct Description;

protected:
    void Awake() override;
};

}  // namespace pimlo
