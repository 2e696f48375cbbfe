/*
 * Keeps objects only for the visible part of a long list and fills the space before them with a
 * spacer. UpdateScrollElements turns the scrolled distance into a range of indices, resizes the
 * spacer and lets UpdateShownItems hide and show items until they match that range. Derived
 * classes supply the sizes, the pools and the binding of data. Prepare must run before anything is
 * measured, and MeasureLayout before the content size is set, since that includes gaps and
 * padding.
 */
#include "View/Widgets/Lists/PoolingScroll.h"

#include "Utilities/Pooling/GameObjectPooler.h"
#include "engine/canvas/SecondTap.h"
#include "engine/tweens/Tweens.h"

template struct reflect::Class<Tessarin::PoolingScroll, engine::Component, Tessarin::PoolingScrollFields>;

namespace Tessarin {
namespace {

const LinearLayout& GetLinearLayoutOf(const Rectangle& rectangle) {
  if (const auto* layout = rectangle.object().find<LinearLayout>()) return *layout;
  throw NotFoundError('"' + rectangle.object().name() + "\" of a pooling list has no LinearLayout");
}

}  // namespace

void PoolingScroll::Prepare() {
  if (_isInitialLayoutCompleted) return;
  if (!_scrollRect) _scrollRect = object().find<ScrollView>();
  // The grid and the scroll view must be known before MeasureItems, as MeasureTemplate takes the
  // cell size from the one and the axis from the other.
  _gridLayoutGroup = GetItemParent().find<GridLayout>();
  MeasureItems();
  // Is set last, so that after an exception in MeasureItems the next call prepares the list again.
  _isInitialLayoutCompleted = true;
}

void PoolingScroll::onStart() {
  _scrollRect->onValueChanged.add(this, [this](Vec2) { ScrollValueChanged(); });
}

// ---- Sizes

void PoolingScroll::MeasureLayout() {
  const bool isVertical = _scrollRect->vertical();
  if (const GridLayout* grid = _gridLayoutGroup.get()) {
    const Vec2 room = _itemParentTransform->size();
    const float cellsAcross = isVertical ? room.x / grid->cellSize.x : room.y / grid->cellSize.y;
    // May become 0, for which HasGeometry returns false, so that no item is placed and nothing is
    // divided by it. Without a grid the value stays 1.
    _itemsPerLine = std::max(
        grid->constraint == GridConstraint::Flexible ? toInt(cellsAcross) : grid->constraintCount, 0);
    _spacingBetweenItems = AlongAxis(grid->spacing);
  } else {
    _spacingBetweenItems = GetLinearLayoutOf(*_itemParentTransform).spacing();
  }
  const Padding padding = GetLinearLayoutOf(*_scrollRect->content()).padding();
  _frontPadding = static_cast<float>(isVertical ? padding.top : padding.left);
  _backPadding = static_cast<float>(isVertical ? padding.bottom : padding.right);
}

float PoolingScroll::MeasureTemplate(const SceneObject& itemTemplate) const {
  if (_gridLayoutGroup) return AlongAxis(_gridLayoutGroup->cellSize);
  const auto* rectangle = itemTemplate.find<Rectangle>();
  return rectangle ? AlongAxis(rectangle->size()) : 0;
}

float PoolingScroll::GetContentSize() const { return AlongAxis(_scrollRect->content()->size()); }
float PoolingScroll::GetScrollRectSize() const {
  return AlongAxis(Rectangle::of(_scrollRect->object()).size());
}
float PoolingScroll::GetScrollAmount() const { return -AlongAxis(_itemParentTransform->anchoredPosition()); }

// Replaces only the part along the scrolling axis. It serves for positions and distances as well
// as sizes.
Vec2 PoolingScroll::GetUpdatedAreaSize(Vec2 originalSize, float newSize) const {
  return _scrollRect->vertical() ? Vec2{originalSize.x, newSize} : Vec2{newSize, originalSize.y};
}

bool PoolingScroll::IsScrollWindowFull() const {
  return _totalItemsCount >=
         GetNumberOfLinesInSize(AlongAxis(_itemParentTransform->size()), 0) * _itemsPerLine;
}

int PoolingScroll::GetNumberOfLines(int items) const {
  // Rounds up, so that a partly filled line counts: 7 items with 3 on each line give (7 + 2) / 3 =
  // 3 lines.
  return _itemsPerLine > 0 ? (items + _itemsPerLine - 1) / _itemsPerLine : 0;
}

// Returns the gaps between full lines.
float PoolingScroll::GetGaps(int items) const {
  // For the spacer, 6 hidden items with 3 on each line give 6 / 3 - 1 = 1 gap. The lower limit
  // covers the case of no hidden line. Callers must make sure that _itemsPerLine isn't 0.
  return _spacingBetweenItems * static_cast<float>(std::max(items / _itemsPerLine - 1, 0));
}

void PoolingScroll::SetSizeAlongAxis(Rectangle& rectangle, float size) const {
  rectangle.setSize(GetUpdatedAreaSize(rectangle.size(), size));
}

void PoolingScroll::SetContentSize(float sizeOfAllLines) {
  // Three lines of 40 with gaps of 5 and paddings of 10 and 20 give 10 + 120 + 10 + 20 = 160.
  const float gaps =
      _spacingBetweenItems * static_cast<float>(std::max(GetNumberOfLines(_totalItemsCount) - 1, 0));
  SetSizeAlongAxis(*_scrollRect->content(), _frontPadding + sizeOfAllLines + gaps + _backPadding);
}

// Leaves out the last gap: the layout adds it after the spacer while that is active.
void PoolingScroll::SetSpacerSize(int numberOfHiddenItemsAbove, float sizeOfTheseItems) {
  // The given size is summed over items, not lines, hence the division: 6 items of 40 with 3 on
  // each line take 240 / 3 = 80, plus one gap.
  const float size = std::max(sizeOfTheseItems / static_cast<float>(_itemsPerLine), 0.0f) +
                     GetGaps(numberOfHiddenItemsAbove);
  SetSizeAlongAxis(*_spacerRectTransform, size);
  // An active spacer of size 0 would still make the layout add a gap before the first item.
  _spacerRectTransform->object().setActive(size != 0);
}

void PoolingScroll::SetGridAreaSize(int numberOfShownItems, float itemSize) {
  SetSizeAlongAxis(
      *_itemParentTransform,
      GetGaps(numberOfShownItems) + static_cast<float>(GetNumberOfLines(numberOfShownItems)) * itemSize);
}

// ---- Scrolling

float PoolingScroll::GetNormalizedPosition() const {
  const Vec2 position = _scrollRect->normalizedPosition();
  // The scroll view counts the vertical position from the bottom, so 1 is its top, which is 0
  // here.
  return _scrollRect->vertical() ? 1 - position.y : position.x;
}

void PoolingScroll::SetNormalizedPosition(float position) {
  _scrollRect->setNormalizedPosition(GetUpdatedAreaSize(_scrollRect->normalizedPosition(),
                                                        _scrollRect->vertical() ? 1 - position : position));
  UpdateScrollElements();
}

void PoolingScroll::SetScrolledDistance(float distance) {
  // Without this, the speed left from a swipe would carry the list on from the new position.
  _scrollRect->setVelocity({});
  _scrollRect->scrollTo(GetUpdatedAreaSize(_scrollRect->scrolled(), distance));
}

void PoolingScroll::ScrollTo(int index, bool shouldBeCentered) {
  const float amount = GetScrollAmountForIndex(index);
  // Centering puts the start of the item, not its middle, at the middle of the window. With a
  // window of 400, an item at 300 gives 100, and one at 150 gives 0 rather than -50.
  SetScrolledDistance(shouldBeCentered ? std::max(amount - GetScrollRectSize() / 2, 0.0f) : amount);
  UpdateScrollElements();
}

void PoolingScroll::TweenedScrollTo(int index, float tweenDuration) {
  // Two tweens at once would both set the scroll position. The target below is calculated once, so
  // later changes to the list don't move it.
  StopTweenedScroll();
  _scrollingTween = tweenValue<float>(
                        *this, [this] { return GetScrolledDistance(); },
                        [this](float present) { SetScrolledDistance(present); },
                        GetScrollAmountForIndex(index), tweenDuration)
                        .ease(Ease::InOutSine)
                        .onCompleted([this] { OnTweenEnd(); });
}

void PoolingScroll::UpdateAndResetScroll() {
  Prepare();
  MeasureLayout();
  UpdateContentSize();
  ScrollValueChanged();
  const bool wasScrolled = GetScrolledDistance() > 0;
  _scrollRect->setNormalizedPosition({0, 1});
  // The scroll view tells of no change when the list was scrolled away in this same frame.
  if (wasScrolled) ScrollValueChanged();
}

void PoolingScroll::ScrollValueChanged() {
  if (!HasGeometry()) return;
  UpdateScrollElements();
  OnScrollValueChanged();
}

// ---- Items

void PoolingScroll::UpdateScrollElements() {
  if (!HasGeometry()) return;
  const float window = GetScrollRectSize();
  // Pulling the list beyond its end counts as being at the end, so the last items stay. The limit
  // is negative when the content is shorter than the window; the next line turns that into 0.
  const float scrolled = std::min(GetScrolledDistance(), GetContentSize() - window);
  const float intoItems = std::max(scrolled - _frontPadding, 0.0f);
  const int firstLine = GetNumberOfLinesInSize(intoItems, 0);
  const int lastLine = GetNumberOfLinesInSize(intoItems + window, 0);
  const int hidden = firstLine * _itemsPerLine;
  const int shown =
      std::max(std::min((lastLine - firstLine + 1) * _itemsPerLine, _totalItemsCount - hidden), 0);
  UpdateSpacerSize(hidden);
  UpdateShownItems(hidden, shown);
  // Without a grid the items' parent is the content itself, whose size must stay that of the whole
  // list.
  if (_gridLayoutGroup) UpdateGridAreaSize(shown);
}

void PoolingScroll::UpdateShownItems(int numberOfHiddenItemsAbove, int numberOfShownItems) {
  // Trims both ends, then fills the holes, so that items in both ranges keep their objects. From
  // 5..9 to 3..7 it hides 9 and 8, then inserts 3 and 4 before 5.
  const int first = numberOfHiddenItemsAbove, end = first + numberOfShownItems;
  while (!_shownItems.empty() && _shownItems.front().Index < first) HideItem(0);
  while (!_shownItems.empty() && _shownItems.back().Index >= end)
    HideItem(static_cast<int>(_shownItems.size()) - 1);
  for (int position = 0; position < numberOfShownItems; ++position)
    if (position >= std::ssize(_shownItems) || _shownItems[position].Index != first + position)
      ShowItem(position, first + position);
}

void PoolingScroll::ShowItem(int position, int index) {
  GameObjectPooler& pool = GetPoolForIndex(index);
  const Ref<SceneObject> item = pool.SpawnFromPool(&GetItemParent(), true, {}, Vec3{1, 1, 1});
  // Without a grid the spacer is the first child, which shifts every item by one.
  if (position < std::ssize(_shownItems)) item->setIndex(_gridLayoutGroup ? position : position + 1);
  BindItem(*item, index);
  // The pool is kept with the item, so that the item returns to the right one even after the
  // entries have changed. The position is limited in case binding has shortened the list.
  _shownItems.insert(_shownItems.begin() + std::min<std::ptrdiff_t>(position, std::ssize(_shownItems)),
                     {index, item, &pool});
}

void PoolingScroll::HideItem(int position) {
  // A copy, as the entry is erased below. It is erased by index rather than position, because
  // unbinding may have changed the list.
  const ShownItem shown = _shownItems.at(position);
  if (shown.Item) UnbindItem(*shown.Item, shown.Index);
  if (shown.Item && shown.Pool) shown.Pool->ReturnToPool(*shown.Item);
  std::erase_if(_shownItems, [&](const ShownItem& each) { return each.Index == shown.Index; });
}

void PoolingScroll::HideAllItems() {
  if (!_shownItems.empty()) _replacedInFrame = Loop::frameNumber();
  while (!_shownItems.empty()) HideItem(0);
}

void PoolingScroll::ProtectFromSecondTap() const {
  // Acts only if items were replaced in this same frame and there are items again.
  if (_replacedInFrame == Loop::frameNumber() && !_shownItems.empty()) ignoreSecondTap(_scrollRect->object());
}

void PoolingScroll::RefreshShownItems() {
  if (!_shownItems.empty()) _replacedInFrame = Loop::frameNumber();
  for (int position = 0; position < std::ssize(_shownItems);) {
    const ShownItem shown = _shownItems[position];
    if (shown.Index < _totalItemsCount) {
      BindItem(*shown.Item, shown.Index);
      ++position;
    } else {
      // The position stays, since the next item moves into it. With items 3..7 and a new count of
      // 5, items 5, 6 and 7 are all hidden at position 2.
      HideItem(position);
    }
  }
}

}  // namespace Tessarin
