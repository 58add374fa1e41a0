#pragma once
#include "engine/math/Math.h"
#include "engine/scene/Component.h"

namespace engine {

class SceneObject;

/// Lays out its shown children in child order, to the right and downwards from its own position, without gaps: at the start, whenever
/// children come, go or are hidden, and on request, also while it is hidden itself.
class ChildLayout : public Component {
    struct Description;

public:
    void Reposition();

protected:
    void Start() override;
    void LateUpdate() override;
    virtual void Arrange() = 0;
    template <class F>
    void EachShown(const F& f);

private:
    std::uint32_t Shown();
    std::uint32_t arranged = 0;
};

/// In cells of one size.
class Grid : public ChildLayout {
    struct Description;

public:
    Vec2 cell{200};   // then ask for Reposition()
    int columns = 0;  // 0: as many as there are

protected:
    void Arrange() override;

private:
    bool downwards = false;  // fills columns; `columns` are rows then
    bool centred = false;    // each row around the grid's position
};

/// Each as large as its widgets are.
class Table : public ChildLayout {
    struct Description;

public:
    int columns = 1;
    Vec2 gap{0};

protected:
    void Arrange() override;
};

}  // namespace engine
