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
  // Its types are the sizes of the offers, and "Category" and "SubCategory" for the headings.
  Ref<MultiplePoolingScrollHandler> _shopItemPoolingScroll;
};

// The shop: one long list of all offers that the player can buy, with a tab for each category. Each category
// is divided into sections, the highest section number first.
//
// The view's state handles purchases, and shows the contents of offers.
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

  // Call it before each opening.
  void Initialize(std::shared_ptr<WwwSpritesController> wwwSpritesController, PaymentFeatures features);

  // Replaces all offers. With `populate` the list also scrolls back to the start.
  void UpdateAllStoreOffers(const Offers& storeOffers, bool populate);
  void UpdateStoreOffer(const Offer& storeOffer);  // Adds, updates or removes this offer.

  // Scrolls to the first offer with that focus, or else to the offer with that id. Does nothing if there is none.
  void GoToStoreItemFromFocusId(const Text& focusId, bool tweened);
  // Returns null while the offer's card is out of view.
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

  // The visible cards. During a scroll they are shown without pictures, which are loaded at its end.
  struct ShownCard {
    int Index = 0;
    Ref<BaseShopItemWidget> Card;
    bool IsComplete = false;
  };

  bool IsToBeShown(const IStoreOffer& storeOffer) const;
  void ArrangeItems();  // Sorts the present offers and adds the headings.
  void AddCategory(const Text& category);
  std::vector<Text> GetItemSizes() const;
  int GetPriority(const Text& category) const;

  void ShowTab(NavigationTabWidget& tab, int tabIndex);
  void HideTab(NavigationTabWidget& tab);
  void UpdateCurrentTab();
  void EndScroll();

  void ShowItem(SceneObject& item, int index);
  void HideItem(SceneObject& item);
  void InitializeCard(BaseShopItemWidget& card, int index, bool withPictures);
  void ForgetCard(BaseShopItemWidget& card);
  void CompleteCards();

  std::shared_ptr<WwwSpritesController> _wwwSpritesController;
  PaymentFeatures _features;
  Map<std::shared_ptr<IStoreOffer>> _allStoreOffers;    // The offers of the last full update, by id.
  Map<std::shared_ptr<IStoreItem>> _currentStoreItems;  // The items that are shown.
  OfferOverrides _currentOverrides;
  std::vector<Text> _categories;  // In the order of their tabs.
  std::vector<std::shared_ptr<const IStoreItem>> _sortedStoreItems;
  std::vector<ShownCard> _shownCards;
  int _currentTabIndex = kNoSelectionTabIndex;
  // The one that the player has tapped or come for, until he scrolls away from the place to which that has led.
  std::optional<int> _requestedTabIndex;
  std::optional<float> _requestedPosition;
  Text _storeItemFocusId;
};

}  // namespace Tessarin
