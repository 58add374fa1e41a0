#include "engine/ui/UiRoot.h"
#include <algorithm>
#include <utility>
#include <vector>
#include "engine/draw/frame/UiPass.h"
#include "engine/files/Files.h"
#include "engine/platform/Screen.h"
#include "engine/scene/World.h"
#include "engine/template/Describe.h"
#include "engine/template/Template.h"
#include "engine/ui/Layout.h"
#include "engine/ui/UiChanges.h"
#include "engine/ui/atlas/Atlas.h"
#include "engine/ui/paint/PanelPainter.h"

namespace engine {

DESCRIBE(UiRoot) {}

static std::vector<Ref<UiRoot>> roots;

static void LayOutAll() {
    for (auto& root : roots)
        if (root) root->FitScreen();
    Layout::FollowAnchors();
    if (!std::exchange(UiChanges::layout, false)) return;
    for (auto& root : roots)
        if (root) root->UpdateLayout();
}

static FrameStep layoutStep{Phase::Draw, &LayOutAll, -100};

/// The root's Animate() is called before that of all objects below it: what this frame has created gets its place before it is animated.
void UiRoot::Animate() { LayOutAll(); }

const std::vector<Ref<UiRoot>>& UiRoot::Active() { return roots; }
UiRoot* UiRoot::Above(SceneObject& object) { return object.GetAbove<UiRoot>(); }

SceneObject& UiRoot::AddChild(SceneObject& parent, const Template& source) {
    SceneObject& child = source.Instantiate(&parent);
    child.SetLayerOfAll(parent.Layer());
    child.SetLocalPosition(zero3);
    child.SetLocalRotation(noRotation);
    child.SetLocalScale(one3);
    return child;
}

/// Loads the letters and stickers that the content build has drawn. Without them, each is drawn when it is first used.
static void NeedAtlas() {
    static bool isLoaded = Atlas::Load(Files::ShippedFolder() + "/atlas.bin");
    (void)isLoaded;
}

void UiRoot::Awake() {
    NeedAtlas();
    FitScreen();
    UiRoots::Add(Owner());
    UiPainter::Use(&PanelPainter::Get());
}

void UiRoot::OnEnable() { roots.push_back(this); }
void UiRoot::OnDisable() {
    std::erase_if(roots, [this](auto& root) { return !root || root == this; });
}
void UiRoot::OnDestroy() { UiRoots::Remove(Owner()); }

void UiRoot::FitScreen() {
    Vec2 now(std::max(Screen::width, 1), std::max(Screen::height, 1));
    if (now == screen) return;
    screen = now;
    float aspect = now.x / now.y;
    size = aspect < NARROWEST / HEIGHT ? Vec2(NARROWEST, NARROWEST / aspect) : Vec2(HEIGHT * aspect, HEIGHT);
    // Phones with such long screens have a camera at one end, whichever way they are held, and a bar for gestures at the bottom.
    bool isLong = size.x >= 2 * size.y;
    insets = isLong ? Vec4(56, 16, 56, 0) : Vec4(0);
    Owner().SetLocalScale(Vec3(2 / size.y));
    UiChanges::layout = true;
}

void UiRoot::UpdateLayout() { Layout::Update(*this); }

}  // namespace engine
