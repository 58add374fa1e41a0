#pragma once
#include <functional>
#include <memory>
#include "core/events/PimloEventType.h"
#include "ui/lists/ScrollViewBase.h"

namespace engine {
class Button;
}

namespace pimlo {

class Base3DView;
struct EUIEvent;
struct RowUnit;

/// A character or a pet, whether the player has it or not.
struct ShopCard {
    std::shared_ptr<RowUnit> card;
    bool has = false;
};

/// All characters, or all pets, side by side. The one in the middle is focused; those that the player does not own are greyed out.
class ShopListBase : public ScrollViewBase {
protected:
    struct Description;

public:
    using OnFocus = std::function<void(int pid)>;
    /// `cards` as the server lists them: [{"pid", "has", "price"}].
    void Init(const engine::JsonValue& cards, int centerPid, OnFocus onFocus);
    /// Marks a newly drawn card as owned. Returns false if it is not in the list.
    bool UpdateByGatcha(const engine::JsonValue& card);
    bool CenterOnByPid(int pid);
    int GetCurCount() const;
    int GetTotalCount() const { return int(itemDataList.size()); }

    /// What differs between characters and pets.
    struct Kind {
        ShopCard (*read)(const engine::JsonValue& card, bool has);
        int (*chosen)();  // pid of the player's selection, or 0
        PimloEventType clicked, focused;
        EUIEvent& (*click)(int dataID);
        EUIEvent& (*focus)(int pid);
        const char *stands, *drives;  // animation clips: in the middle, elsewhere
        float turn;                   // degrees a second
    };
    virtual const Kind& TheKind() const = 0;

protected:
    void Awake() override;
    virtual void ShowCards(std::vector<ShopCard> cards, int centred) = 0;

private:
    int DataIDOf(int pid) const;
    void OnClicked(EUIEvent& e);
};

/// A character or pet in the list.
class ItemShopBase : public RowOf<ShopCard> {
protected:
    struct Description;

public:
    void SetScale(float factor) override;
    engine::SceneObject& GetScaleTarget() override { return *objHolder; }
    void OnClick_Center();

protected:
    void Awake() override;
    void Update() override;

private:
    void Show(ShopCard& shown) override;
    void OnFocused(EUIEvent& e);
    void SetFocus(bool isFocused);

    engine::Ref<engine::SceneObject> objHolder, selectMarkRoot, sprSelected, turntable;
    engine::Ref<Base3DView> model;
    const ShopListBase::Kind* kind = nullptr;  // of the list; null until the first Show()
    bool focused = false, isSilhouette = false;
    float selectMarkOriginHeight = 0;
    engine::Quat way{};  // of the turntable at rest
};

class PimloShopList : public ShopListBase {
    struct Description;
    const Kind& TheKind() const override;
    void ShowCards(std::vector<ShopCard> cards, int centred) override;
};
class PetShopList : public ShopListBase {
    struct Description;
    const Kind& TheKind() const override;
    void ShowCards(std::vector<ShopCard> cards, int centred) override;
};
class ItemShopCar : public ItemShopBase {
    struct Description;
};
class ItemShopPet : public ItemShopBase {
    struct Description;
};

/// Opens the collection of the player's character or pet.
class PimloShopLinkButton : public engine::Component {
    struct Description;
    void Awake() override;
    void OnClick_Pimlo();
    engine::Ref<engine::Button> btnPimlo;
};
class PetShopLinkButton : public engine::Component {
    struct Description;
    void Awake() override;
    void OnClick_Pet();
    engine::Ref<engine::Button> btnPet;
};

}  // namespace pimlo
