/*
 * Start cuts the text of the label on its own object into UTF-8 characters, gives each to one of
 * `letters` and notes its x position. Update then lets these labels fall and bounce by the time in
 * `elapsed`.
 */
#include "ui/widgets/DroppingLetters.h"
#include <algorithm>
#include <string>
#include "engine/motion/Easing.h"
#include "engine/scene/World.h"
#include "engine/template/Describe.h"
#include "engine/ui/Label.h"

namespace pimlo {

DESCRIBE(DroppingLetters) { FIELDS(letters); }

void DroppingLetters::Start() {
    auto& word = *Owner().Get<engine::Label>();
    const std::string text = word.Text();
    for (std::size_t from = 0, to; from < text.size() && places.size() < letters.size(); from = to) {
        to = from + 1;
        while (to < text.size() && (text[to] & 0xC0) == 0x80) ++to;  // continuation bytes of a UTF-8 character
        letters[places.size()]->SetText(text.substr(from, to - from));
        places.push_back((word.PenAfter(from) + word.PenAfter(to)) / 2);
    }
    // Emptied only now, as the loop above still measures pen positions in it.
    word.SetText("");
    Update();
}

void DroppingLetters::Update() {
    constexpr float height = 420;                // of the fall, in units
    constexpr float each = 0.055f, fall = 0.5f;  // seconds between two letters, and of each fall with its bounce
    for (std::size_t i = 0; i < places.size(); ++i) {
        // The letter at index 2 starts at 0.11 s; until then its time stays at 0 and it waits at
        // the top.
        const float way = engine::Eased(engine::Ease::bounceOut, std::max(elapsed - each * float(i), 0.f), fall);
        letters[i]->Owner().SetLocalPosition({places[i], height * (1 - way), 0});
    }
    elapsed += engine::world.deltaTime;
}

}  // namespace pimlo
