#pragma once
#include "Data/Store/ShopOfferUtils.h"
#include "View/FTUEView.h"
#include "View/Shop/BaseShopItemWidget.h"
#include "View/ViewNeeds.h"

namespace Tessarin {

class MultiplePoolingScrollHandler;
class NavigationTabWidget;
class ShopTabPoolingScrollHandler;

struct ShopViewFields {
  Ref<Button> _backButton;
  Ref<ShopTabPoolingScrollHandler> _shopTabPoolingScroll;
  // Its types are the sizes of offers, and "Category" and "SubCategory" for what stands between them.
  Ref<MultiplePoolingScrollHandler> _shopItemPoolingScroll;
};

// The shop: one long list of all offers that the player can have, with a tab for each category. Within a category the
// offers stand in sections, those of the highest number first.
//
// It asks its state for everything: to buy an offer, and to show what is in one.
class ShopView final : public FTUEView,
                       public ILocalizedView,
                       public IUserDataView,
                       public IGameContentView,
                       public ISessionSpriteView,
                       public ITimeView,
                       public IRewardView,
                       ShopViewFields {
 public:
  using Offer = BaseShopItemWidget::Offer;
  using Offers = std::vector<std::shared_ptr<IStoreOffer>>;
  struct Parameters {
    Offers StoreOffers;
    Text FocusId;  // See GoToStoreItemFromFocusId(); may be empty.
  };

  Event<const Offer&> OnPurchaseRequested;
  Event<const Offer&, const BaseShopItemWidget::PurchaseRequest&> OnInfosClicked;

  // Before each opening.
  void Initialize(std::shared_ptr<WwwSpritesController> wwwSpritesController, PaymentFeatures features);

  // All offers anew. With `populate` the list returns to its start, otherwise it keeps its place.
  void UpdateAllStoreOffers(const Offers& storeOffers, bool populate);
  void UpdateStoreOffer(const Offer& storeOffer);  // Shows, updates or removes this one.

  // Scrolls to the first offer with that focus, or else to the one with that id or in its place. Any other id leads nowhere.
  void GoToStoreItemFromFocusId(const Text& focusId, bool tweened);
  // Null while its card is out of view.
  Ref<const Transform> GetOfferTransform(const IStoreOffer& storeOffer) const;

  void SelectTab(int tabIndex);
  void GoToTab(int tabIndex);

 protected:
  void onCreated() override;
  void UpdateData(const Args& args) override;
  void OnEndOpening() override;

 private:
  using FTUEView::Initialize;
  static constexpr int kNoSelectionTabIndex = -1;

  // The cards that are in view. Those that fly by during a scroll get their pictures at its end.
  struct ShownCard {
    int Index = 0;
    Ref<BaseShopItemWidget> Card;
    bool IsComplete = false;
  };

  bool IsToBeShown(const IStoreOffer& storeOffer) const;
  void ArrangeItems();  // Puts the present offers in order, with their headings.
  void AddCategory(const Text& category);
  std::vector<Text> GetItemSizes() const;
  int GetPriority(const Text& category) const;

  void ShowTab(NavigationTabWidget& tab, int tabIndex);
  void HideTab(NavigationTabWidget& tab);
  void UpdateCurrentTab();

  void ShowItem(SceneObject& item, int index);
  void HideItem(SceneObject& item);
  void InitializeCard(BaseShopItemWidget& card, int index, bool withPictures);
  void ForgetCard(BaseShopItemWidget& card);
  void CompleteCards();

  std::shared_ptr<WwwSpritesController> _wwwSpritesController;
  PaymentFeatures _features;
  Map<std::shared_ptr<IStoreOffer>> _allStoreOffers;    // The offers of the last full update, keyed by id.
  Map<std::shared_ptr<IStoreItem>> _currentStoreItems;  // The items that are shown.
  OfferOverrides _currentOverrides;
  std::vector<Text> _categories;  // Sorted like their tabs.
  std::vector<std::shared_ptr<const IStoreItem>> _sortedStoreItems;
  std::vector<ShownCard> _shownCards;
  int _currentTabIndex = kNoSelectionTabIndex;
  Text _storeItemFocusId;
};

}  // namespace Tessarin
