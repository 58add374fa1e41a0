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

/// All that there are, side by side. Whoever rests in the middle shows what they can do; those who are missing are grey.
class ShopListBase : public ScrollViewBase {
protected:
    struct Description;

public:
    using OnFocus = std::function<void(int pid)>;
    /// `cards` as the server lists them: [{"pid", "has", "price"}].
    void Init(const engine::JsonValue& cards, int centerPid, OnFocus onFocus);
    /// Whoever was just drawn is there from now on. False for somebody unknown.
    bool UpdateByGatcha(const engine::JsonValue& card);
    bool CenterOnByPid(int pid);
    int GetCurCount() const;
    int GetTotalCount() const { return int(itemDataList.size()); }

    /// What characters and pets have each of their own.
    struct Kind {
        ShopCard (*read)(const engine::JsonValue& card, bool has);
        int (*chosen)();  // the player's own, or 0
        PimloEventType clicked, focused;
        EUIEvent& (*click)(int dataID);
        EUIEvent& (*focus)(int pid);
        const char *stands, *drives;  // clips of who is in the middle, and of the others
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
    const ShopListBase::Kind* kind = nullptr;  // the list's, from the first record on
    bool focused = false, isSilhouette = false;
    float selectMarkOriginHeight = 0;
    engine::Quat way{};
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

/// To the player's own character or pet, in its collection.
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
