#pragma once
#include "engine/scene/Component.h"

namespace pimlo {

/// Shows a chapter's map of the lobby to whoever makes it.
class ChapterMapView : public engine::Component {
    struct Description;

protected:
    void Start() override;

private:
    int chapter = 1;
};

}  // namespace pimlo
