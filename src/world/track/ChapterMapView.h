#pragma once
#include "engine/scene/Component.h"

namespace pimlo {

/// Preview of a chapter's lobby map for level designers (see ./play --show).
class ChapterMapView : public engine::Component {
    struct Description;

protected:
    void Start() override;

private:
    int chapter = 1;
};

}  // namespace pimlo
