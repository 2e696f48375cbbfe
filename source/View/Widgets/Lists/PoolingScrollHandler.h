#pragma once
#include "View/Widgets/Lists/PoolingScroll.h"

namespace Tessarin {

class GameObjectPoolerComponent;

struct UniformPoolingScrollFields {
  Ref<SceneObject> _poolableItemTemplate;  // Only its size is used.
  Ref<GameObjectPoolerComponent> _itemPool;
};

// A pooling list whose items all have the same template. Derive from PoolingScrollHandler, which adds the
// items' type. The list is empty while the template has no size.
class UniformPoolingScroll : public PoolingScroll, UniformPoolingScrollFields {
 public:
  // Also scrolls back to the start. Items that are shown already are not bound again: call EmptyScroll()
  // first for new data.
  void SetCount(int count);
  // These functions do nothing before the list is created or filled.
  void UpdateScroll(int count);  // For changed data. Binds the shown items again and keeps the position.
  void EmptyScroll();

 protected:
  void MeasureItems() override;
  bool HasGeometry() const override { return PoolingScroll::HasGeometry() && _itemSize > 0; }
  float GetScrollAmountForIndex(int index) const override;  // Without the padding at the start.
  // Counts a line that ends exactly at that size.
  int GetNumberOfLinesInSize(float size, int startIndex) const override;
  void UpdateContentSize() override;
  void UpdateSpacerSize(int numberOfHiddenItemsAbove) override;
  void UpdateGridAreaSize(int numberOfShownItems) override { SetGridAreaSize(numberOfShownItems, _itemSize); }
  GameObjectPooler& GetPoolForIndex(int) override;

 private:
  float _itemSize = 0;
};

// A pooling list whose items have the component T:
//
//   class RankList : public PoolingScrollHandler<RankWidget> {
//     void UpdateShownItem(RankWidget& item, int index) override { item.Show(_ranks[index]); }
//     void UpdateHiddenItem(RankWidget& item, int) override { item.Teardown(); }
//   };
//   template struct reflect::Class<Tessarin::RankList, Tessarin::UniformPoolingScroll>;
template <class T, class Base = UniformPoolingScroll>
class PoolingScrollHandler : public Base {
 protected:
  virtual void UpdateShownItem(T& item, int index) = 0;
  virtual void UpdateHiddenItem(T& item, int index) = 0;

  void BindItem(SceneObject& item, int index) override { UpdateShownItem(*Ref<T>(item.find<T>()), index); }
  void UnbindItem(SceneObject& item, int index) override { UpdateHiddenItem(*Ref<T>(item.find<T>()), index); }
};

}  // namespace Tessarin
