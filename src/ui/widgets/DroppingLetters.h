#pragma once
#include <vector>
#include "engine/math/Math.h"
#include "engine/scene/Component.h"

namespace engine {
class Label;
}

namespace pimlo {

/// Splits the text of its label into single letters, which drop into their places one after another.
class DroppingLetters : public engine::Component {
    struct Description;

protected:
    void Start() override;
    void Update() override;

private:
    std::vector<engine::Ref<engine::Label>> letters;  // one label per letter; longer texts are cut off
    std::vector<float> places;                        // x position of each letter in use
    float elapsed = 0;
};

}  // namespace pimlo
