/*
 * Loads a model for an id, places it in a panel and plays a looping animation on it. Subclasses
 * supply the path of the model, and the views of the player's own character and pet also swap the
 * model when an event reports a change. At most one model exists at a time: creating one first
 * destroys the one before.
 */
#include "ui/views/Base3DView.h"
#include "core/G.h"
#include "core/events/EventDispatcher.h"
#include "data/bundles/AssetBundleSettings.h"
#include "data/looks/MaterialColorManager.h"
#include "data/resources/PrefabUtil.h"
#include "data/resources/ResourceAssetService.h"
#include "engine/motion/Animation.h"
#include "engine/scene/World.h"
#include "engine/template/Describe.h"
#include "net/records/people/DUserMe.h"

namespace pimlo {

using engine::Frames;
using engine::SceneObject;
using engine::Vec3;

DESCRIBE(Base3DView) { FIELDS(parent, loading); }
DESCRIBE(Character3DView) {}
DESCRIBE(Pet3DView) {}
DESCRIBE(MyCharacter3DView) {}
DESCRIBE(MyPet3DView) {}

// Show returns to this position, so a subclass that overrides Awake has to call this one.
void Base3DView::Awake() { originLocalPos = Owner().LocalPosition(); }

void Base3DView::OnEnable() {
    // The view is passed as a parameter because a coroutine keeps its parameters in its own frame,
    // which outlives this call.
    static constexpr auto later = [](engine::Ref<Base3DView> view) -> engine::Routine {
        co_await Frames{1};
        // Switches the model on again and restarts the remembered animation, one frame after the
        // view was enabled.
        view->SetActive(true);
    };
    StartRoutine(later(this));
}

// ---- model

void Base3DView::CreateModel(int id, bool isGrey) {
    // Has to come before grey is overwritten, because the old model's colours are reverted
    // according to the old value.
    DestroyModel();
    if (loading) loading->SetActive(true);
    grey = isGrey;
    mid = id;
    const std::string name = GetModelPath(mid);
    model = ResourceAssetService::CreateGameObject(nullptr, name, AssetBundleSettings::GetUnitBundleName(name));
    if (model) {
        // Read while the model has no parent, because placing it under one resets its transform. A
        // model made at scale 1.2 thus gets the local scale 1.2 below the parent. The x value
        // serves for all three axes.
        float scale = model->WorldScale().x;
        model->SetParent(parent.Get(), engine::Placing::Reset);
        model->SetLocalScale(Vec3(scale));
        model->SetLayerOfAll(parent->Layer());
        anim = model->GetBelow<engine::Animation>(true);
        if (grey) MaterialColorManager::instance().ChangeIntoGrey(*model);
    }
    if (loading) loading->SetActive(false);
}

void Base3DView::ShowModel(int id) {
    DestroyModel();
    // The overload with one argument passes on to the virtual one with grey off, so a swapped
    // model appears in colour.
    Base3DView::CreateModel(id);
}

void Base3DView::DestroyModel() {
    if (!model) return;
    // Needs the model, so it comes before the destruction.
    RevertColor();
    engine::world.Destroy(*model);
    model = nullptr;
}

void Base3DView::RevertColor() {
    if (grey && model) MaterialColorManager::instance().RevertMaterial(*model);
    grey = false;
}

// ---- visibility and animation

void Base3DView::Show() { Owner().SetLocalPosition(originLocalPos); }
// Moves the view far to the side in its parent's coordinates; the model stays active.
void Base3DView::Hide() { Owner().SetLocalPosition({10000, 0, 0}); }

void Base3DView::SetActive(bool enabled) {
    if (model) model->SetActive(enabled);
    // Starts the clip over, also when the view had been playing it already.
    if (!aniName.empty()) SetAnimation(aniName);
}

void Base3DView::SetAnimation(const std::string& name) {
    if (!model) return engine::Log::Error("not loaded");
    engine::AnimationState* state = anim ? anim->Find(name) : nullptr;
    if (!state) engine::Log::Error("There in no {} in animation", name);
    // Remembered even if this model lacks the clip, so SetActive tries it again, perhaps on
    // another model. Without any model the name is not kept.
    aniName = name;
    if (!state) return;
    state->wrap = engine::Wrap::loop;  // loops every clip, also those that play once during a run
    anim->Play(name);
}

// ---- characters and pets

std::string Character3DView::GetModelPath(int id) { return PrefabUtil::GetCarModel(id, TYPE_CP_MODEL::panel); }
std::string Pet3DView::GetModelPath(int id) { return PrefabUtil::GetPetModel(id, TYPE_CP_MODEL::panel); }

void MyCharacter3DView::Init() {
    CreateModel(G::ME->car->mid, false);
    if (G::ED) G::ED->AddEventListener(PimloEventType::CHANGE_MY_PIMLO_ON_UI, this, &MyCharacter3DView::OnEvent_ChangeMyPimlo);
}

void MyCharacter3DView::OnEvent_ChangeMyPimlo(EUIEvent&) { ShowModel(G::ME->car->mid); }

void MyPet3DView::Init() {
    if (G::ME->pet) CreateModel(G::ME->pet->mid, false);  // null for new players
    if (G::ED) G::ED->AddEventListener(PimloEventType::CHANGE_MY_PET_ON_UI, this, &MyPet3DView::OnEvent_ChangeMyPet);
}

void MyPet3DView::OnEvent_ChangeMyPet(EUIEvent&) {
    if (G::ME->pet) ShowModel(G::ME->pet->mid);
}

}  // namespace pimlo
