/*
 * Calculates the geometry of a list whose items share one size, so positions follow from a line
 * number instead of a sum. The count must be set before the content size and the shown items are
 * updated, as both depend on it.
 */
#include "View/Widgets/Lists/PoolingScrollHandler.h"

#include "Utilities/Pooling/GameObjectPoolerComponent.h"

template struct reflect::Class<Tessarin::UniformPoolingScroll, Tessarin::PoolingScroll,
                               Tessarin::UniformPoolingScrollFields>;

namespace Tessarin {

void UniformPoolingScroll::MeasureItems() {
  _itemPool->Initialize();
  _itemSize = MeasureTemplate(*_poolableItemTemplate);
}

void UniformPoolingScroll::SetCount(int count) {
  _totalItemsCount = count;
  UpdateAndResetScroll();
  ProtectFromSecondTap();
}

void UniformPoolingScroll::UpdateScroll(int count) {
  if (!IsPrepared()) return;
  _totalItemsCount = count;
  // Binds the items that stay before new ones appear, so that ScrollValueChanged binds only the
  // newly visible ones and none twice.
  RefreshShownItems();
  UpdateContentSize();
  ScrollValueChanged();
  ProtectFromSecondTap();
}

void UniformPoolingScroll::EmptyScroll() {
  if (!IsPrepared()) return;
  HideAllItems();
  SetCount(0);
}

float UniformPoolingScroll::GetScrollAmountForIndex(int index) const {
  if (_itemsPerLine == 0) return 0;
  const int line = index / _itemsPerLine;
  return (_itemSize + _spacingBetweenItems) * static_cast<float>(line);
}

int UniformPoolingScroll::GetNumberOfLinesInSize(float size, int) const {
  // The last line needs no gap after it, so one is added to the size: 140 gives (140 + 10) / 50 =
  // 3 lines.
  const float pitch = _itemSize + _spacingBetweenItems;
  return pitch > 0 ? toInt(std::max(size + _spacingBetweenItems, 0.0f) / pitch) : 0;
}

void UniformPoolingScroll::UpdateContentSize() {
  SetContentSize(_itemSize * static_cast<float>(GetNumberOfLines(_totalItemsCount)));
}

void UniformPoolingScroll::UpdateSpacerSize(int numberOfHiddenItemsAbove) {
  SetSpacerSize(numberOfHiddenItemsAbove, _itemSize * static_cast<float>(numberOfHiddenItemsAbove));
}

GameObjectPooler& UniformPoolingScroll::GetPoolForIndex(int) { return _itemPool->GetGameObjectPooler(); }

}  // namespace Tessarin
