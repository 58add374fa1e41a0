#pragma once
#include <string>
#include "engine/math/Math.h"
#include "engine/scene/Component.h"

namespace engine {
class Animation;
}

namespace pimlo {

struct EUIEvent;

/// Shows the model of a character or a pet in a screen. The model belongs to the view.
class Base3DView : public engine::Component {
protected:
    struct Description;

public:
    virtual std::string GetModelPath(int mid) = 0;
    void CreateModel(int mid) { CreateModel(mid, false); }
    virtual void CreateModel(int mid, bool grey);

    void RevertColor();
    /// Moves it aside and back: nothing of it stops meanwhile.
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
    engine::Ref<engine::SceneObject> loading;  // shown while the model is being made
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

/// The player's own, whichever that is.
class MyCharacter3DView : public Character3DView {
    struct Description;

public:
    void Init();

private:
    void OnEvent_ChangeMyPimlo(EUIEvent&);
};

class MyPet3DView : public Pet3DView {
    struct Description;

public:
    void Init();

private:
    void OnEvent_ChangeMyPet(EUIEvent&);
};

}  // namespace pimlo
