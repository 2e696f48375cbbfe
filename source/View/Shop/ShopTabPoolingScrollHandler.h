#pragma once
#include "View/Widgets/Lists/PoolingScrollHandler.h"
#include "View/Widgets/NavigationTabWidget.h"

namespace Tessarin {

// The row of the shop's tabs.
class ShopTabPoolingScrollHandler final : public PoolingScrollHandler<NavigationTabWidget> {
 public:
  // Passes the item and its index.
  Event<NavigationTabWidget&, int> OnShowShopTabWidget, OnHideShopTabWidget;

  void FillScroll(int count);

 protected:
  void UpdateShownItem(NavigationTabWidget& tab, int index) override { OnShowShopTabWidget(tab, index); }
  void UpdateHiddenItem(NavigationTabWidget& tab, int index) override { OnHideShopTabWidget(tab, index); }

 private:
  bool _isFilled = false;
};

}  // namespace Tessarin
