#pragma once
#include "ui/views/Base3DView.h"

namespace pimlo {

/// The player's character, doing one thing over and over: cheering, crying, waiting to go.
class PosedCharacter : public Character3DView {
    struct Description;

protected:
    void Awake() override;

private:
    std::string pose = "Pause";
};

/// Their pet beside them, if they have one.
class PosedPet : public Pet3DView {
    struct Description;

protected:
    void Awake() override;
};

}  // namespace pimlo
