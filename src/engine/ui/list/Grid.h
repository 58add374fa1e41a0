#pragma once
#include "engine/math/Math.h"
#include "engine/scene/Component.h"

namespace engine {

/// Places its visible children in order, to the right and downwards from its own position, without gaps for hidden ones. It does so in
/// Start(), whenever the visible children change, and when Reposition() is called, even while it is hidden.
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
    std::uint32_t arranged = 0;  // Shown() at the last arrangement
};

/// Places its children in cells of one size.
class Grid : public ChildLayout {
    struct Description;

public:
    Vec2 cell{200};   // call Reposition() after a change
    int columns = 0;  // 0 = all in one row

protected:
    void Arrange() override;

private:
    bool centred = false;  // centres each row on the grid's position
};

}  // namespace engine
