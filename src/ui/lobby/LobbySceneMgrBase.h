#pragma once
#include <functional>
#include <string_view>
#include <vector>
#include "engine/math/Math.h"
#include "engine/scene/SceneObject.h"

namespace engine {
class Button;
class Camera;
}  // namespace engine

namespace pimlo {

class ObjectButton;

/// Rules one of the lobby's five layers: four small 3D worlds and what lies over all of them.
class LobbySceneMgrBase : public engine::Component {
protected:
    struct Description;

public:
    using SceneObject = engine::SceneObject;
    using Action = std::function<void()>;

    virtual void SetActive(bool enabled) = 0;  // the part that one stands before
    virtual void ShowModel(bool isDummy);      // isDummy: as a neighbour of that part
    /// Its models are what stands directly below an object. What was built while something covered the lobby comes into sight with the rest
    /// of the part.
    void SetSceneModel(SceneObject& parent);
    void HideAllModel();

private:
    std::vector<engine::Ref<SceneObject>> sceneModelList;
    bool isHidden = false;
};

/// What the four 3D parts share: their place in the ring, and things that are buttons. The manager stands on the part's object.
class LobbyPartMgr : public LobbySceneMgrBase {
protected:
    struct Description;

public:
    /// The middle of the part, beside its object. The camera looks from here towards the middle of the ring.
    SceneObject* GetCenter() const;
    virtual void OnPress(engine::Vec2 screenPos, bool isDown);
    virtual void OnClick(engine::Vec2 screenPos);
    /// What is too small to be seen from another part: whatever is called "Details", and those that were added. The part's own interface
    /// goes with them.
    void ShowDetails(bool isNear);

protected:
    void InitCenter();
    void GatherDetails();  // again whenever the part has been built anew
    void AddDetail(SceneObject& object);
    /// The signs and things of the part count, or do not.
    void SetObjectButtons(bool enabled);
    /// Makes a thing below `from` a button, and what stands at a path of the part's interface its sign. Where that may not be, or there is
    /// no such thing, the sign goes. Either way it is the next of `objectButtons`.
    template <class T>
    T* InitObjectBtn(SceneObject& from, std::string_view objectPath, std::string_view btn2DPath, engine::Vec2 offset, Action onClick,
                     bool enabled) {
        SceneObject* object = from.Child(objectPath);
        T* button = object && enabled ? &object->Add<T>() : nullptr;
        AddObjectBtn(object, button, btn2DPath, offset, std::move(onClick));
        return button;
    }
    void ForgetObjectButtons() { objectButtons.clear(); }
    void SetCurrent(bool current);

    engine::Ref<SceneObject> uiRoot;  // the part's own interface
    engine::Ref<engine::Camera> cam;
    bool isCurrent = false;  // the part that one stands before

private:
    void AddObjectBtn(SceneObject* object, ObjectButton* button, std::string_view btn2DPath, engine::Vec2 offset, Action onClick);

    std::vector<engine::Ref<ObjectButton>> objectButtons;
    engine::Ref<ObjectButton> pressed;
    std::vector<engine::Ref<SceneObject>> details;
    bool isNear = true;
};

}  // namespace pimlo
