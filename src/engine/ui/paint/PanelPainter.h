#pragma once
#include <vector>
#include "engine/base/Object.h"
#include "engine/draw/frame/UiPass.h"
#include "engine/ui/paint/Canvas.h"
#include "engine/ui/paint/PaintList.h"

namespace engine {

class UiRoot;

/// Draws the widgets, with models between them. Widgets keep their quads until they change, the graphics card keeps all of them, and a
/// panel that moves or fades writes only its place.
class PanelPainter final : public UiPainter {
public:
    static PanelPainter& Get();
    void Paint(UiPass& pass) override;

    int Draws() const { return canvas.draws; }
    const PaintList& List() const { return list; }

private:
    /// What a model stands on: the nearest widget above it, or else its panel.
    struct Ground {
        Widget* widget;
        UiPanel* panel;
    };
    void FindGrounds(const UiPass& pass);
    void SortModels(UiPass& pass) const;
    void UpdatePlaces(const Mat4& view, Vec2 pixels);
    void DrawModels(UiPass& pass, std::size_t& next, int batch, Vec2 pixels) const;
    void DrawAll(UiPass& pass, Vec2 pixels);

    Canvas canvas;
    PaintList list;
    Ref<UiRoot> root;
    std::vector<PanelPlace> places, written;
    std::vector<Ground> grounds;  // of the models in the pass
    std::vector<Widget*> holders;
};

}  // namespace engine
