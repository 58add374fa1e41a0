#pragma once
#include <string>
#include "engine/math/Math.h"
#include "engine/scene/Component.h"

namespace engine {
class Animation;
}

namespace pimlo {

struct EUIEvent;

/// Shows the 3D model of a character or pet in a panel. The view owns the model.
class Base3DView : public engine::Component {
protected:
    struct Description;

public:
    virtual std::string GetModelPath(int mid) = 0;
    void CreateModel(int mid) { CreateModel(mid, false); }
    virtual void CreateModel(int mid, bool grey);

    void RevertColor();
    /// Show() and Hide() move the view into and out of sight without deactivating it, so its animation runs on.
    void Show();
    void Hide();
    void SetActive(bool enabled);
    void SetAnimation(const std::string& name);
    int GetMID() const { return mid; }

protected:
    void Awake() override;
    void OnEnable() override;
    void OnDestroy() override { DestroyModel(); }
    void ShowModel(int mid);
    void DestroyModel();

private:
    engine::Ref<engine::SceneObject> parent;
    engine::Ref<engine::SceneObject> loading;  // optional; shown while the model is loading
    int mid = 0;
    engine::Ref<engine::SceneObject> model;
    engine::Ref<engine::Animation> anim;
    std::string aniName;
    engine::Vec3 originLocalPos{0};
    bool grey = false;
};

class Character3DView : public Base3DView {
protected:
    struct Description;

public:
    std::string GetModelPath(int mid) override;
};

class Pet3DView : public Base3DView {
protected:
    struct Description;

public:
    std::string GetModelPath(int mid) override;
};

/// Shows the player's current character and follows changes.
class MyCharacter3DView : public Character3DView {
    struct Description;

public:
    void Init();

private:
    void OnEvent_ChangeMyPimlo(EUIEvent&);
};

/// Shows the player's current pet, if any, and follows changes.
class MyPet3DView : public Pet3DView {
    struct Description;

public:
    void Init();

private:
    void OnEvent_ChangeMyPet(EUIEvent&);
};

}  // namespace pimlo
