/*
 * Lays out the shop's offers as one scrolling list of headings, cards and dividers, with a row of
 * tabs that follows it. ShopOfferUtils fills _currentStoreItems, from which ArrangeItems builds
 * _categories and _sortedStoreItems. The scroll handlers refer to these two by index, so they must
 * be updated after each rearrangement. Cards that appear during a tweened scroll have no pictures
 * until EndScroll completes them. _requestedTabIndex and _requestedPosition keep a requested tab
 * selected while the list rests where the request took it.
 */
#include "View/Shop/ShopView.h"

#include "Core/Sprites/SpritesContainer.h"
#include "Core/VantorGameDefinitionDataController.h"
#include "Data/Player/UserDataController.h"
#include "Data/Rewards/RewardController.h"
#include "GameData/GameContent.h"
#include "Utilities/Collections/MergeSort.h"
#include "View/Shop/ShopSectionWidget.h"
#include "View/Shop/ShopTabPoolingScrollHandler.h"
#include "View/Widgets/Lists/MultiplePoolingScrollHandler.h"
#include "engine/canvas/Button.h"

template struct reflect::Class<Tessarin::ShopView, Tessarin::FTUEView, Tessarin::ShopViewFields>;

namespace Tessarin {

// Headings and dividers are items with sizes of their own, so the list chooses their elements in
// the same way as those of the cards.
static constexpr const char *kDefaultItemSize = "Medium", *kCategoryItemSize = "Category",
                            *kSubCategoryItemSize = "SubCategory";

void ShopView::onCreated() {
  FTUEView::onCreated();
  _backButton->onClicked.add(this, &ShopView::RequestBack);
  _shopTabPoolingScroll->OnShowShopTabWidget.add(this, &ShopView::ShowTab);
  _shopTabPoolingScroll->OnHideShopTabWidget.add(this,
                                                 [this](NavigationTabWidget& tab, int) { HideTab(tab); });
  MultiplePoolingScrollHandler& list = *_shopItemPoolingScroll;
  list.OnShowPoolingScrollElement.add(this, &ShopView::ShowItem);
  list.OnHidePoolingScrollElement.add(this, [this](SceneObject& item, int) { HideItem(item); });
  // A notifier is cleared when its card is fully in view, not already when the card is set up.
  list.OnFullyShownPoolingScrollElement.add(this, [](SceneObject& item, int) {
    if (const auto* card = item.find<BaseShopItemWidget>()) card->ClearNotifier();
  });
  list.OnTweenEnd.add(this, &ShopView::EndScroll);
  list.OnScrollValueChanged.add(this, &ShopView::UpdateCurrentTab);
}

void ShopView::Initialize(std::shared_ptr<WwwSpritesController> wwwSpritesController,
                          PaymentFeatures features) {
  _wwwSpritesController = std::move(wwwSpritesController);
  _features = features;
}

void ShopView::UpdateData(const Args& args) {
  const auto& [storeOffers, focusId] = args.Read<Parameters>();
  UpdateAllStoreOffers(storeOffers, /*populate=*/true);
  // The id is just kept here. OnEndOpening scrolls to it, when the list and the tabs are ready.
  _storeItemFocusId = focusId;
}

void ShopView::OnEndOpening() {
  FTUEView::OnEndOpening();
  // Forgets the tab of the previous visit, so the first one is derived from where the list stands.
  _currentTabIndex = kNoSelectionTabIndex;
  _shopTabPoolingScroll->FillScroll(static_cast<int>(_categories.size()));
  UpdateCurrentTab();
  _shopItemPoolingScroll->UpdateFullyShownItems();
  // Comes after UpdateCurrentTab, so that the tab of the focused item replaces the one derived
  // from the position.
  GoToStoreItemFromFocusId(_storeItemFocusId, /*tweened=*/false);
  HandleViewOpeningAnimationFinished();
}

// ---- The offers

bool ShopView::IsToBeShown(const IStoreOffer& storeOffer) const {
  return ShopOfferUtils::ShouldDisplayOfferInStore(storeOffer, &_currentOverrides, *GetUserDataController(),
                                                   GetGameDefinitionDataController()->GetGameContent(),
                                                   _features);
}

void ShopView::UpdateAllStoreOffers(const Offers& storeOffers, bool populate) {
  _allStoreOffers = noItems;
  _currentStoreItems = noItems;
  _currentOverrides = noItems;
  for (const auto& offer : storeOffers) _allStoreOffers[offer->GetId()] = offer;
  ShopOfferUtils::FillCurrentStoreItems(storeOffers, _currentStoreItems, _currentOverrides,
                                        *GetUserDataController(),
                                        GetGameDefinitionDataController()->GetGameContent(), _features);
  ArrangeItems();
  // Without populate the existing list is updated to the new sizes. Otherwise it is emptied and
  // set up afresh.
  if (!populate) return _shopItemPoolingScroll->UpdateScroll(GetItemSizes());
  _shopItemPoolingScroll->EmptyScroll();
  _shopItemPoolingScroll->SetupScroll(GetItemSizes());
}

// Brings a single offer up to date, for example after it has expired. An offer that is null or not
// in _allStoreOffers is ignored, and the stored object is used rather than the one passed in.
void ShopView::UpdateStoreOffer(const Offer& storeOffer) {
  const auto* known = storeOffer ? _allStoreOffers.find(storeOffer->GetId()) : nullptr;
  if (!known) return;
  // A copy of the pointer, because the containers change below while the offer is still needed.
  const std::shared_ptr<IStoreOffer> offer = *known;
  if (IsToBeShown(*offer)) {
    // The items and overrides are not cleared first, so this one offer is merged into what is
    // already there.
    ShopOfferUtils::FillCurrentStoreItems({offer}, _currentStoreItems, _currentOverrides,
                                          *GetUserDataController(),
                                          GetGameDefinitionDataController()->GetGameContent(), _features);
  } else {
    _currentStoreItems.erase(offer->GetId());
    // The one that it has replaced comes back.
    const std::shared_ptr<IStoreOffer> overridden = offer->GetOverridenOffer();
    auto* overriding = overridden ? _currentOverrides.find(overridden->GetId()) : nullptr;
    // The replaced offer returns if this one was really registered as replacing it and the rules
    // allow it to be shown. The erase has to come first, because IsToBeShown passes the overrides
    // on to the check.
    if (overriding && overriding->erase(std::string(offer->GetId().view())) > 0 && IsToBeShown(*overridden))
      _currentStoreItems[overridden->GetId()] = overridden;
  }
  ArrangeItems();
  _shopItemPoolingScroll->UpdateScroll(GetItemSizes());
}

int ShopView::GetPriority(const Text& category) const {
  const auto* known = GetGameDefinitionDataController()->GetGameContent().StoreCategories.find(category);
  // A category that the game content doesn't know gets the lowest priority and so moves to the
  // end.
  return known ? known->priority : std::numeric_limits<int>::min();
}

void ShopView::ArrangeItems() {
  // Remembers the selected category by name, since its index may change: if the first of three
  // categories disappears, the tab at index 2 moves to index 1. If the selected category itself
  // disappears, no tab is selected.
  const Text selected = _currentTabIndex >= 0 && _currentTabIndex < std::ssize(_categories)
                            ? _categories[_currentTabIndex]
                            : Text();
  _categories.clear();
  for (const auto& [id, item] : _currentStoreItems)
    if (std::ranges::count(_categories, item->GetCategory()) == 0) _categories.push_back(item->GetCategory());
  MergeSort(std::span(_categories),
            [this](const Text& a, const Text& b) { return GetPriority(a) > GetPriority(b); });

  _sortedStoreItems.clear();
  for (const Text& category : _categories) AddCategory(category);

  const auto place = std::ranges::find(_categories, selected);
  _currentTabIndex = selected && place != _categories.end() ? static_cast<int>(place - _categories.begin())
                                                            : kNoSelectionTabIndex;
  // The tabs are filled last, because ShowTab reads both _categories and _currentTabIndex.
  _shopTabPoolingScroll->FillScroll(static_cast<int>(_categories.size()));
}

// Adds a heading and the category's offers in their sections, the highest section number first.
void ShopView::AddCategory(const Text& category) {
  const auto heading = std::make_shared<StoreItem>();
  heading->Priority = GetPriority(category);
  heading->Category = category;
  heading->ItemSize = kCategoryItemSize;
  _sortedStoreItems.push_back(heading);

  std::vector<std::shared_ptr<const IStoreItem>> items;
  for (const auto& [id, item] : _currentStoreItems)
    if (item->GetCategory() == category) items.push_back(item);
  // Pairs compare their first part first, so the section outranks the priority: section 2 with
  // priority 1 comes before section 1 with priority 9, and that before section 1 with priority 3.
  const auto place = [](const IStoreItem& item) {
    return std::pair(item.GetSubCategory(), item.GetPriority());
  };
  MergeSort(std::span(items), [&](const auto& a, const auto& b) { return place(*a) > place(*b); });
  for (std::size_t i = 0; i < items.size(); ++i) {
    _sortedStoreItems.push_back(items[i]);
    // A divider stands between two sections and carries the number of the one above it. Sections
    // 2, 2, 1 give two cards, a divider and a card, and nothing follows the last card.
    if (i + 1 == items.size() || items[i + 1]->GetSubCategory() == items[i]->GetSubCategory()) continue;
    const auto divider = std::make_shared<StoreItem>();
    divider->Category = category;
    divider->SubCategory = items[i]->GetSubCategory();
    divider->ItemSize = kSubCategoryItemSize;
    _sortedStoreItems.push_back(divider);
  }
}

// Returns one size per item in the order of _sortedStoreItems, so that the indices of the scroll
// list fit both.
std::vector<Text> ShopView::GetItemSizes() const {
  std::vector<Text> sizes;
  for (const auto& item : _sortedStoreItems) {  // The content may have sizes that this version doesn't know.
    const Text size = item->GetItemSize();
    sizes.push_back(_shopItemPoolingScroll->HasType(size) ? size : Text(kDefaultItemSize));
  }
  return sizes;
}

// ---- The tabs

void ShopView::ShowTab(NavigationTabWidget& tab, int tabIndex) {
  HideTab(tab);  // A tab that stays in view is set up again.
  const Text& category = _categories.at(tabIndex);
  const bool hasNews = std::ranges::any_of(_currentStoreItems, [&](const auto& entry) {
    // The current items need not be offers, and those that aren't can't carry a notifier.
    const auto* offer = dynamic_cast<const IStoreOffer*>(entry.value.get());
    return offer && offer->GetCategory() == category && ShopOfferUtils::HasNotifier(*offer);
  });
  tab.Setup({.Index = tabIndex,
             .IsSelected = tabIndex == _currentTabIndex,
             .IsLast = tabIndex + 1 == std::ssize(_categories),
             .ShowNotifier = hasNews,
             .LocalizedText = ShopSectionWidget::GetCategoryName(category, *GetLocalizationProvider()),
             .Icon = ShopSectionWidget::GetCategoryIcon(category, *GetSessionSpritesContainer())});
  tab.OnTabButtonClicked.add(this, &ShopView::GoToTab);
}

void ShopView::HideTab(NavigationTabWidget& tab) {
  tab.OnTabButtonClicked.remove(this);
  tab.Teardown();
}

void ShopView::SelectTab(int tabIndex) {
  // Refreshes the tabs only on a change, as this is reached again with each scroll event.
  if (std::exchange(_currentTabIndex, tabIndex) != tabIndex) _shopTabPoolingScroll->RefreshShownItems();
}

void ShopView::GoToTab(int tabIndex) {
  // The first item of a category is its heading, because AddCategory puts that in front of the
  // offers.
  const auto heading = std::ranges::find(_sortedStoreItems, _categories.at(tabIndex),
                                         [](const auto& item) { return item->GetCategory(); });
  if (heading == _sortedStoreItems.end()) return;
  _requestedTabIndex = tabIndex;
  // The position where the list will come to rest isn't known yet. UpdateCurrentTab records it
  // after the tween.
  _requestedPosition.reset();
  _shopItemPoolingScroll->TweenedScrollTo(static_cast<int>(heading - _sortedStoreItems.begin()));
  UpdateCurrentTab();  // The list may stand there already.
}

// Chooses the tab from the first item that is fully in view, unless a tab was requested and the
// list hasn't moved since. If no item qualifies, the selection stays as it is.
void ShopView::UpdateCurrentTab() {
  if (_sortedStoreItems.empty()) return;
  const int first = _shopItemPoolingScroll->GetFirstFullyShownItemIndex();
  if (first < 0 || first >= std::ssize(_sortedStoreItems)) return;
  const auto category = std::ranges::find(_categories, _sortedStoreItems[first]->GetCategory());
  if (category == _categories.end()) return;
  const int tab = static_cast<int>(category - _categories.begin());
  const float position = _shopItemPoolingScroll->GetNormalizedPosition();
  constexpr float rounding = 0.001f;
  // While the list glides, the tabs follow the categories passing by, and the request is kept for
  // the end.
  if (_shopItemPoolingScroll->IsTweenScrolling()) return SelectTab(tab);
  // With no recorded position, the current one is compared with itself, so the request holds and
  // the position is recorded. After 0.400 has been recorded, 0.4005 still keeps the requested tab,
  // while 0.42 counts as scrolling away.
  if (_requestedTabIndex && std::abs(position - _requestedPosition.value_or(position)) < rounding) {
    _requestedPosition = position;
    return SelectTab(*_requestedTabIndex);
  }
  // From here on the position alone decides. With five categories, a position of 0.9995 selects
  // the last tab, index 4.
  _requestedTabIndex.reset();
  // At the end of the list the last categories are all in view, and none of them can come first.
  SelectTab(position > 1 - rounding ? static_cast<int>(_categories.size()) - 1 : tab);
}

// ---- Scrolling to an offer

void ShopView::GoToStoreItemFromFocusId(const Text& focusId, bool tweened) {
  if (focusId.empty()) return;
  // The id may be an item's focus or an offer's id. A focus is preferred, and an id that matches
  // neither leaves the list where it is.
  auto found =
      std::ranges::find(_sortedStoreItems, focusId, [](const auto& item) { return item->GetFocus(); });
  if (found == _sortedStoreItems.end())
    found = std::ranges::find_if(_sortedStoreItems, [&](const auto& item) {
      const auto* offer = dynamic_cast<const IStoreOffer*>(item.get());
      return offer && offer->GetId() == focusId;
    });
  if (found == _sortedStoreItems.end()) return;
  // The category is certain to be found, because ArrangeItems builds _categories and
  // _sortedStoreItems from the same items.
  _requestedTabIndex =
      static_cast<int>(std::ranges::find(_categories, (*found)->GetCategory()) - _categories.begin());
  _requestedPosition.reset();
  const int index = static_cast<int>(found - _sortedStoreItems.begin());
  if (tweened) return _shopItemPoolingScroll->TweenedScrollTo(index);
  _shopItemPoolingScroll->ScrollTo(index, /*shouldBeCentered=*/false);
  // The jump may raise a scroll event, through which UpdateCurrentTab records a position. Clearing
  // it again lets the call below record the final one.
  _requestedPosition.reset();
  UpdateCurrentTab();
}

// Returns null while the offer has no card in view or its card still lacks its pictures.
Ref<const Transform> ShopView::GetOfferTransform(const IStoreOffer& storeOffer) const {
  for (const ShownCard& shown : _shownCards)
    if (shown.IsComplete && shown.Card && shown.Card->GetStoreOffer()->GetId() == storeOffer.GetId())
      return &shown.Card->transform();
  return nullptr;
}

// ---- The cards

void ShopView::ShowItem(SceneObject& item, int index) {
  // Cards that appear in a tweened scroll are set up without pictures, and CompleteCards does the
  // rest. An element with neither widget needs no filling.
  if (auto* card = item.find<BaseShopItemWidget>())
    InitializeCard(*card, index, /*withPictures=*/!_shopItemPoolingScroll->IsTweenScrolling());
  else if (auto* section = item.find<ShopSectionWidget>())
    section->Initialize(*_sortedStoreItems.at(index), *GetSessionSpritesContainer(),
                        *GetLocalizationProvider());
}

void ShopView::HideItem(SceneObject& item) {
  if (auto* card = item.find<BaseShopItemWidget>()) {
    card->Clear();
    ForgetCard(*card);
  }
}

// Takes back what InitializeCard has connected and recorded. InitializeCard calls it first, so a
// card that is set up twice has neither double listeners nor two entries.
void ShopView::ForgetCard(BaseShopItemWidget& card) {
  card.OnInfosClicked.remove(this);
  card.OnPurchaseRequested.remove(this);
  card.OnOfferExpired.remove(this);
  std::erase_if(_shownCards, [&card](const ShownCard& shown) { return shown.Card == &card; });
}

void ShopView::InitializeCard(BaseShopItemWidget& card, int index, bool withPictures) {
  ForgetCard(card);
  _shownCards.push_back({index, &card, withPictures});
  card.OnInfosClicked.add(this,
                          [this](const Offer& offer, const BaseShopItemWidget::PurchaseRequest& purchase) {
                            OnInfosClicked(offer, purchase);
                          });
  card.OnPurchaseRequested.add(this, [this](const Offer& offer) { OnPurchaseRequested(offer); });
  // An expired offer goes to UpdateStoreOffer, which may take it out of the list and bring back
  // the one it replaced.
  card.OnOfferExpired.add(this, &ShopView::UpdateStoreOffer);
  ShopItemServices services = ShopItemServicesOf(*this, withPictures ? _wwwSpritesController : nullptr);
  // Both sources of pictures are withheld. Without this container ShopItemWidget also skips its
  // reward widgets, which then appear when the card is completed.
  if (!withPictures) services.spritesContainer = nullptr;
  card.Initialize(std::dynamic_pointer_cast<const IStoreOffer>(_sortedStoreItems.at(index)),
                  std::move(services),
                  /*forcePurchaseButton=*/false);
}

void ShopView::EndScroll() {
  // The cards come first, then the tab is settled for the place where the list has stopped.
  CompleteCards();
  UpdateCurrentTab();
}

void ShopView::CompleteCards() {
  // Loops over a copy, because InitializeCard removes and adds entries of _shownCards and would
  // invalidate the iteration.
  for (const ShownCard& shown : std::vector(_shownCards))
    if (!shown.IsComplete && shown.Card) InitializeCard(*shown.Card, shown.Index, /*withPictures=*/true);
  _shopItemPoolingScroll->UpdateFullyShownItems();
}

}  // namespace Tessarin
