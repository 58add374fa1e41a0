/*
 * Shows one tab's page at a time. Awake() gives each button a handler that knows its tab's index,
 * and Click_Tab() switches to that tab and then reports the index through onClickTab.
 */
#include "ui/lists/TabView.h"
#include "engine/template/Describe.h"
#include "engine/ui/Button.h"

namespace pimlo {

DESCRIBE_RECORD(TabView::TabInfo) {
    Field("tabButton", &TabInfo::tabButton);
    Field("pressedTabObject", &TabInfo::pressedTabObject);
    Field("tabView", &TabInfo::tabView);
}
DESCRIBE(TabView) { FIELDS(tabInfoList); }

void TabView::Awake() {
    for (const TabInfo& tab : tabInfoList) {
        // Each handler is allocated on its own, so the address given to the button stays valid
        // while the vector grows.
        clicks.push_back(std::make_unique<Click>(*this, int(clicks.size())));
        tab.tabButton->onClick.Set({clicks.back().get(), &Click::OnClick});
    }
}

void TabView::Click_Tab(int index) {
    assert(index >= 0 && index < int(tabInfoList.size()));
    const auto show = [](const TabInfo& tab, bool chosen) {
        tab.tabButton->Owner().SetActive(!chosen);
        tab.pressedTabObject->SetActive(chosen);
        tab.tabView->SetActive(chosen);
    };
    for (const TabInfo& tab : tabInfoList) show(tab, false);
    show(tabInfoList[std::size_t(index)], true);
    if (onClickTab) onClickTab(index);
}

}  // namespace pimlo
