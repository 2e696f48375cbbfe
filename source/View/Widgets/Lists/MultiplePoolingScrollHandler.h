#pragma once
#include <set>

#include "Utilities/Pooling/GameObjectPooler.h"
#include "View/Widgets/Lists/PoolingScroll.h"

namespace engine {
class CanvasGroup;
}

namespace Tessarin {

struct PoolingScrollElement {
  Ref<SceneObject> Template;
  Text Type;  // Unique in its list.
};

struct MultiplePoolingScrollHandlerFields {
  List<PoolingScrollElement> _poolableItemTemplates;
  Ref<CanvasGroup> _canvasGroup;
};

// A pooling list with entries of several types, such as headers and cards, and one entry on each line. Each
// type has its own template, pool and size.
//
//   list.OnShowPoolingScrollElement.add(this, &ShopView::BindOffer);
//   list.EmptyScroll();
//   list.SetupScroll({"Header", "Card", "Card"});
class MultiplePoolingScrollHandler : public PoolingScroll, MultiplePoolingScrollHandlerFields {
 public:
  // These pass the item's object and its index.
  Event<SceneObject&, int> OnShowPoolingScrollElement, OnHidePoolingScrollElement;
  // Raised once for each entry that becomes fully visible, but not during a tweened scroll.
  Event<SceneObject&, int> OnFullyShownPoolingScrollElement;

  // These take the type of each entry. A type without a template throws NotFoundError when it is shown.
  void SetupScroll(std::vector<Text> elementTypes);   // Also scrolls back to the start.
  void UpdateScroll(std::vector<Text> elementTypes);  // Keeps the scroll position.
  void EmptyScroll();
  void RefreshScrollElements() { RefreshShownItems(); }
  void SetInteractive(bool isInteractable);
  bool HasType(const Text& type) const;  // Returns whether there is a template for the type.

  void UpdateFullyShownItems();
  int GetFirstFullyShownItemIndex();  // Returns -1 when nothing is shown.
  void UpdateMinMaxFirstItemScrollAmounts();

  virtual float GetItemSize(int index) const;  // Returns 0 for a type without a template.
  // Without the gaps between them. The end index is exclusive.
  float GetItemSizeInRange(int startIndex, int endIndex) const;
  float GetTotalItemSize() const;

  void ReturnItemToProperPool(SceneObject& item, const Text& type) { GetPool(type).ReturnToPool(item); }

 protected:
  virtual void UpdateShownItem(SceneObject& item, int index) { OnShowPoolingScrollElement(item, index); }
  virtual void UpdateHiddenItem(SceneObject& item, int index) { OnHidePoolingScrollElement(item, index); }
  virtual bool IsItemFullyShown(const Rectangle& item) const;

  void MeasureItems() override;
  bool HasGeometry() const override { return PoolingScroll::HasGeometry() && _itemTypes; }
  float GetScrollAmountForIndex(int index) const override;  // Includes the padding at the start.
  // Doesn't count an entry that ends exactly at that size.
  int GetNumberOfLinesInSize(float size, int startIndex) const override;
  void UpdateContentSize() override;
  void UpdateSpacerSize(int numberOfHiddenItemsAbove) override;
  void UpdateGridAreaSize(int numberOfShownItems) override;
  void ScrollValueChanged() override;

  GameObjectPooler& GetPoolForIndex(int index) override { return GetPool(_itemTypes->at(index)); }
  void BindItem(SceneObject& item, int index) override { UpdateShownItem(item, index); }
  void UnbindItem(SceneObject& item, int index) override;

 private:
  struct ItemKind {
    std::unique_ptr<GameObjectPooler> Pool;
    float Size = 0;
  };
  GameObjectPooler& GetPool(const Text& type) const;
  int GetNumberOfTypes() const { return _itemTypes ? static_cast<int>(_itemTypes->size()) : 0; }

  std::map<Text, ItemKind> _itemKinds;
  std::optional<std::vector<Text>> _itemTypes;  // Nullopt before the list is first filled.
  std::set<int> _fullyShownItemIndexes;

  // Cached for as long as the scroll amount stays between the two values.
  int _firstFullyShownItemIndex = -1;
  float _minFirstItemScrollAmount = 0, _maxFirstItemScrollAmount = 0;
};

}  // namespace Tessarin
