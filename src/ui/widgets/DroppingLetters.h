#pragma once
#include <vector>
#include "engine/math/Math.h"
#include "engine/scene/Component.h"

namespace engine {
class Label;
}

namespace pimlo {

/// Deals its label's word out to a row of labels, which drop into their places one by one.
class DroppingLetters : public engine::Component {
    struct Description;

protected:
    void Start() override;
    void Update() override;

private:
    std::vector<engine::Ref<engine::Label>> letters;  // as many as the longest word has
    std::vector<float> places;                        // across, of those that are used
    float height = 420, each = 0.055f;                // units; seconds between two letters
    float elapsed = 0;
};

}  // namespace pimlo
