/*
 * Draws the user interface around a camera as batches of quads with models between them. A pass
 * first finds what holds each model, then lets the list rebuild its quads if something in the tree
 * or the set of holders has changed, and uploads them to the canvas only when needed. Panel places
 * are computed in every pass but written only when they differ. At the end models and batches are
 * walked side by side in one drawing order. The steps build on each other: sorting needs the
 * updated list, and drawing needs the sorted models and the new places.
 */
#include "engine/ui/paint/PanelPainter.h"
#include <algorithm>
#include <utility>
#include "engine/draw/Camera.h"
#include "engine/draw/Material.h"
#include "engine/draw/MeshRenderer.h"
#include "engine/draw/pictures/Texture.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/UiChanges.h"
#include "engine/ui/UiPanel.h"
#include "engine/ui/UiRoot.h"
#include "engine/ui/Widget.h"

namespace engine {

PanelPainter& PanelPainter::Get() {
    static PanelPainter painter;
    return painter;
}

void PanelPainter::Paint(UiPass& pass) {
    UiRoot* from = UiRoot::Above(pass.camera.Owner());
    if (!from) return;
    Vec2 pixels = pass.camera.PictureSize();

    // The holders of the last pass are kept aside, because FindGrounds() fills the member anew and
    // the two must be compared to notice a model that came, went or changed its holder.
    std::vector<Widget*> standing = std::move(holders);
    FindGrounds(pass);
    bool moved = !UiChanges::moved.IsEmpty();
    UiChanges::moved.Take([](Follower&) {});
    bool looks = std::exchange(UiChanges::looks, false), changed = false;
    if (moved || looks || root != from || standing != holders) changed = list.Update(*from, holders);
    bool isNew = canvas.Begin(pixels);
    // New places must be written to a new canvas even if they equal the old ones, so the copy that
    // UpdatePlaces() compares with is emptied.
    if (isNew) written.clear();
    if (changed || isNew || root != from) canvas.SetQuads(list.Quads());
    // Set only now, because both conditions above still compare with the root of the last pass.
    root = from;
    UpdatePlaces(pass.camera.Projection() * pass.camera.View(), pixels);
    SortModels(pass);
    DrawAll(pass, pixels);
}

void PanelPainter::FindGrounds(const UiPass& pass) {
    grounds.clear();
    holders.clear();
    const SceneObject* parent = nullptr;
    for (const UiPass::Model& model : pass.models) {
        SceneObject* object = &model.renderer->Owner();
        // `parent` is null for the first model, so grounds.back() is never read from an empty
        // vector. Each model still adds one entry, as SortModels() uses the same index for both
        // vectors.
        if (parent && object->Parent() == parent) {  // the parts of one model have a common parent
            grounds.push_back(grounds.back());
            continue;
        }
        parent = object->Parent();
        Ground ground{nullptr, nullptr};
        // The search starts at the model's own object and stops at the first one with a widget or
        // a panel. If one object has both, both are stored and SortModels() prefers the widget.
        for (; object && !ground.widget && !ground.panel; object = object->Parent()) {
            ground.widget = object->Get<Widget>();
            ground.panel = object->Get<UiPanel>();
        }
        grounds.push_back(ground);
        if (ground.widget) holders.push_back(ground.widget);
    }
    // PaintList::Update() needs the holders sorted by address, and the comparison in Paint() needs
    // a form that does not depend on the order of the models.
    std::sort(holders.begin(), holders.end());
    holders.erase(std::unique(holders.begin(), holders.end()), holders.end());
}

// A model's key is batch * PLACES + panel, so batch 3 and panel 5 give 3 * PLACES + 5; division
// returns the 3 and the remainder the 5. This needs panel numbers below PLACES.
constexpr int PLACES = Canvas::MOST_PLACES, HIDDEN = -1;

void PanelPainter::SortModels(UiPass& pass) const {
    for (std::size_t i = 0; i < pass.models.size(); ++i) {
        UiPass::Model& model = pass.models[i];
        PaintList::Spot spot = grounds[i].widget ? list.On(*grounds[i].widget) : list.InFrontOf(grounds[i].panel);
        // Decided before a material's order can replace the batch, so that such an order does not
        // bring back a model whose holder is invisible.
        const bool isSeen = spot.batch >= 0;
        if (int order = model.renderer->SharedMaterial().order; order > 1000) spot.batch = list.BatchAt(order);
        model.key = isSeen ? spot.batch * PLACES + spot.panel : HIDDEN;
        model.alpha = isSeen ? spot.alpha * list.Panels()[spot.panel].alpha : 0;
    }
    // Equal keys and alphas end up side by side, which lets DrawModels() draw them as one group.
    // From here on the indices of `grounds` no longer match the models.
    std::sort(pass.models.begin(), pass.models.end(),
              [](auto& a, auto& b) { return std::pair(a.key, a.alpha) < std::pair(b.key, b.alpha); });
}

void PanelPainter::UpdatePlaces(const Mat4& view, Vec2 pixels) {
    places.clear();
    Vec2 half = pixels * 0.5f;
    for (const PaintList::Panel& panel : list.Panels()) {
        // With 0 as the last component a direction ignores the camera's position, with 1 a point
        // includes it. The result is not divided by w, so the projection must leave w at 1. On a
        // screen 800 pixels wide, x = 0.5 becomes 200 pixels right of the centre.
        auto onScreen = [&](Vec2 v, float point) { return Vec2(view * Vec4(v, 0, point)) * half; };
        places.push_back(
            {onScreen(panel.world.right, 0), onScreen(panel.world.up, 0), panel.clip, onScreen(panel.world.at, 1), panel.alpha});
    }
    if (places == written) return;
    canvas.SetPlaces(places);
    written = places;
}

void PanelPainter::DrawModels(UiPass& pass, std::size_t& next, int batch, Vec2 pixels) const {
    // `next` moves on through the sorted models across calls, so each model is drawn once, before
    // the batch with this number.
    while (next < pass.models.size() && pass.models[next].key / PLACES <= batch) {
        std::size_t first = next;
        const int key = pass.models[first].key;
        const float alpha = pass.models[first].alpha;
        while (next < pass.models.size() && pass.models[next].key == key && pass.models[next].alpha == alpha) ++next;
        const PanelPlace& place = places[key % PLACES];
        auto group = std::span<const UiPass::Model>(pass.models).subspan(first, next - first);
        if (!list.Panels()[key % PLACES].clips) {
            pass.Draw(group, nullptr, alpha);
            continue;
        }
        auto corner = [&](float x, float y) { return place.right * x + place.up * y + place.at + pixels * 0.5f; };
        // In a turned or mirrored panel the left bottom corner may land right of or above the
        // other one, so the box is put in order again.
        Vec2 a = corner(place.clip.x, place.clip.y), b = corner(place.clip.z, place.clip.w), low = glm::min(a, b), high = glm::max(a, b);
        ScreenBox clip{low.x, low.y, high.x, high.y};
        pass.Draw(group, &clip, alpha);
    }
}

/// Consecutive batches of one program are drawn in one call, unless there is a model between them.
void PanelPainter::DrawAll(UiPass& pass, Vec2 pixels) {
    const std::vector<PaintList::Batch>& batches = list.Batches();
    // Hidden models have the lowest key and stand first. They must be skipped here, because -1 /
    // PLACES is rounded to 0 and DrawModels() would take them for models of batch 0.
    std::size_t model = std::size_t(std::ranges::count(pass.models, HIDDEN, &UiPass::Model::key));
    int count = int(batches.size());
    for (int i = 0; i < count;) {
        DrawModels(pass, model, i, pixels);
        PaintList::Batch all = batches[i++];
        auto joins = [&](const PaintList::Batch& next) {
            // `i` is the batch that would join. A model of batch 2 lets batches 0 and 1 join but
            // stops at 2, since it must be drawn before that one. Photos stay alone, as each needs
            // its own texture.
            return next.program == all.program && !all.photo && (model == pass.models.size() || pass.models[model].key / PLACES > i);
        };
        // Adding up the counts relies on the quads of successive batches lying directly behind one
        // another.
        for (; i < count && joins(batches[i]); ++i) all.count += batches[i].count;
        Texture* photo = all.photo ? all.photo->Photo() : nullptr;
        if (all.photo && !photo) continue;
        canvas.Draw(all.program, photo ? photo->Handle() : 0, std::size_t(all.first), std::size_t(all.count));
    }
    // Models in front of the last batch have a batch number equal to `count`, which the loop does
    // not reach.
    DrawModels(pass, model, count, pixels);
}

}  // namespace engine
