#pragma once
#include <memory>
#include <string>
#include <utility>
#include <vector>
#include "engine/scene/SceneObject.h"

namespace engine {
class Button;
class Grid;
class Label;
}  // namespace engine

namespace pimlo {

/// Component on the template of a page's cells, which shows one record. Most cells derive from `CellOf`.
class PageViewItemBase : public engine::Component {
public:
    struct DataBase {
        virtual ~DataBase() = default;
    };
    virtual void SetData(DataBase& data) = 0;
    void Fill(std::shared_ptr<DataBase> with) {
        data = std::move(with);
        SetData(*data);
    }

    std::shared_ptr<DataBase> data;  // the record shown last; kept while the cell is hidden
};

/// Cell for records of type R.
template <class R>
class CellOf : public PageViewItemBase {
public:
    struct Data : DataBase {
        explicit Data(R record) : record(std::move(record)) {}
        R record;
    };
    R& Record() const { return static_cast<Data&>(*data).record; }

protected:
    virtual void Show(R& record) = 0;

private:
    void SetData(DataBase& data) final { Show(static_cast<Data&>(data).record); }
};

/// Shows records in a grid, one page at a time, with buttons to turn the pages: `pages->Show<ItemInvitationView>(friends)`.
class PageViewBase : public engine::Component {
protected:
    struct Description;

public:
    using DataList = std::vector<std::shared_ptr<PageViewItemBase::DataBase>>;

    /// `Cell` is a CellOf<R>. Its template in Scene/PanelItems has the same name as the class.
    template <class Cell, class R>
    void Show(std::vector<R> records) {
        DataList list;
        list.reserve(records.size());
        for (R& record : records) list.push_back(std::make_shared<typename Cell::Data>(std::move(record)));
        Init(std::string("Scene/PanelItems/") + NameOf(*engine::ClassOf<Cell>()), std::move(list));
    }

    void Init(const std::string& itemPrefabPath, DataList itemDataList);
    void RemoveItem(int dataIndex);
    void UpdateCurPage() { MovePage(curPage); }  // call after changing records
    void MovePage(int page);                     // counted from 1

    DataList itemDataList;
    std::vector<engine::Ref<PageViewItemBase>> itemList;  // the cells
    int curPage = 1, totalPage = 1;

protected:
    virtual void CheckField();
    virtual void UpdatePageButtons();

private:
    static const char* NameOf(const engine::ClassInfo& cell);
    void CreateItems(const std::string& itemPrefabPath);
    void OnClick_First() { MovePage(1); }
    void OnClick_Last() { MovePage(totalPage); }
    void OnClick_Prev() { MovePage(curPage - 1); }
    void OnClick_Next() { MovePage(curPage + 1); }

    engine::Ref<engine::Button> btnFirstPage, btnLastPage, btnPrevPage, btnNextPage;
    engine::Ref<engine::Label> lbPageInfo;
    engine::Ref<engine::Grid> grid;
    int itemMaxNumPerPage = 0;
};

}  // namespace pimlo
