#pragma once
#include <functional>
#include <string_view>
#include <vector>
#include "engine/math/Math.h"
#include "engine/scene/SceneObject.h"

namespace engine {
class Camera;
}  // namespace engine

namespace pimlo {

class ObjectButton;

/// Base of the managers of the lobby's five layers: four small 3D worlds ("parts") in a ring, and the UI above them.
class LobbySceneMgrBase : public engine::Component {
protected:
    struct Description;

public:
    using SceneObject = engine::SceneObject;
    using Action = std::function<void()>;

    virtual void SetActive(bool enabled) = 0;  // enabled: this part is the selected one
    virtual void ShowModel(bool isDummy);      // isDummy: visible, but another part is selected
    /// Makes the direct children of `parent` the layer's models. They stay hidden if the models are hidden at the moment.
    void SetSceneModel(SceneObject& parent);
    void HideAllModel();

private:
    std::vector<engine::Ref<SceneObject>> sceneModelList;
    bool isHidden = false;
};

/// Base of the four 3D parts: their place in the ring, and 3D objects that act as buttons. Sits on the part's own object.
class LobbyPartMgr : public LobbySceneMgrBase {
protected:
    struct Description;

public:
    /// The "Center" object next to the part's own. The lobby camera looks from there towards the middle of the ring.
    SceneObject* GetCenter() const;
    virtual void OnPress(engine::Vec2 screenPos, bool isDown);
    virtual void OnClick(engine::Vec2 screenPos);
    /// Shows or hides what is too small to be seen from another part: objects called "Details", those added with AddDetail(), and the
    /// part's UI.
    void ShowDetails(bool isNear);

protected:
    void InitCenter();
    void GatherDetails();  // call again after rebuilding the part
    void AddDetail(SceneObject& object);
    /// Enables or disables the part's 3D buttons and their 2D signs.
    void SetObjectButtons(bool enabled);
    /// Makes the object at `objectPath` below `from` a button, with the 2D button at `btn2DPath` of the part's UI as its sign. If `enabled`
    /// is false or the object is missing, the sign is hidden and the result is null. Adds one entry to `objectButtons` in any case.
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

    engine::Ref<SceneObject> uiRoot;  // the part's UI
    engine::Ref<engine::Camera> cam;
    bool isCurrent = false;  // this part is the selected one

private:
    void AddObjectBtn(SceneObject* object, ObjectButton* button, std::string_view btn2DPath, engine::Vec2 offset, Action onClick);

    std::vector<engine::Ref<ObjectButton>> objectButtons;
    engine::Ref<ObjectButton> pressed;
    std::vector<engine::Ref<SceneObject>> details;
    bool isNear = true;
};

}  // namespace pimlo
