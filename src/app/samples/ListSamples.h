/*
 * Declares the sample panels, the records that they show, and the rows, cards and cells that draw
 * one record each. A panel keeps references to its lists, and the lists take the item type as a
 * template argument, so an item needs to know only its record and not the panel.
 */
#pragma once
#include <string>
#include "ui/BasePanel.h"
#include "ui/lists/PageViewBase.h"
#include "ui/lists/ScrollViewBase.h"

namespace engine {
class Label;
class ModelPhoto;
class ProgressBar;
}  // namespace engine

namespace pimlo {

class TabView;

// The greeted flag lives in the record and not in the row, so it can be shown again whenever the
// list is given its records anew.
struct SamplePerson {
    std::string name;
    int place = 0, stars = 0;
    bool greeted = false;
};

/// Lists of rows, and pages of cells: ./play --show Samples/RowSample
class RowSample : public BasePanel {
    struct Description;

public:
    void InitPanel() override;
    void Close() override { DestroyWithTween(); }

private:
    void OnClick_Greet(SamplePerson& person);

    engine::Ref<TabView> tabs;
    // Lists with 10,000 rows, two rows and no row.
    engine::Ref<ScrollViewBase> many, few, none;
    engine::Ref<PageViewBase> pages;
};

// Shows the place and name, the greeting, and the stars of one person.
class ItemSampleRow : public RowOf<SamplePerson> {
    struct Description;
    void Show(SamplePerson& person) override;

    engine::Ref<engine::Label> name, second, value;
};

// Used by both cards and cells. The number also selects the model, and level is a share from 0 to
// 1.
struct SamplePet {
    std::string name;
    int number = 0;
    float level = 0;
};

/// A list of cards: ./play --show Samples/CardSample
class CardSample : public BasePanel {
    struct Description;

public:
    void InitPanel() override;
    void Close() override { DestroyWithTween(); }

private:
    engine::Ref<ScrollViewBase> cards;
    engine::Ref<engine::Label> name;
};

/// The shop's list with all characters, or all pets: ./play --player middle --show PimloShop, or PetShop
class ShopSample : public BasePanel {
    struct Description;

public:
    void InitPanel() override;
    void Close() override { DestroyWithTween(); }

private:
    engine::Ref<class ShopListBase> cards;
    engine::Ref<engine::Label> name;
};

class ItemSampleCard : public RowOf<SamplePet> {
    struct Description;
    void Show(SamplePet& pet) override;

    engine::Ref<engine::Label> name;
    engine::Ref<engine::ModelPhoto> photo;
    engine::Ref<engine::ProgressBar> level;
};

// Shows the same record as ItemSampleCard, but leaves out its level.
class ItemSampleCell : public CellOf<SamplePet> {
    struct Description;
    void Show(SamplePet& pet) override;

    engine::Ref<engine::Label> name;
    engine::Ref<engine::ModelPhoto> photo;
};

}  // namespace pimlo
