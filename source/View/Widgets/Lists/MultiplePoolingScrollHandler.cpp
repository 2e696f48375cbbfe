/*
 * Shows a list whose entries have different types and sizes, with one pool for each type. A fill
 * stores the type of every entry; sizes, scroll amounts and line counts are then summed from those
 * types, and the base class uses them to choose which entries get an object. ScrollValueChanged
 * shows the items first, then reports the newly fully visible ones, then tells the listeners.
 * UpdateScroll doesn't measure spacing and padding itself, so the first fill belongs to
 * SetupScroll.
 */
#include "View/Widgets/Lists/MultiplePoolingScrollHandler.h"

#include "engine/canvas/CanvasGroup.h"

template struct reflect::Class<Tessarin::MultiplePoolingScrollHandler, Tessarin::PoolingScroll,
                               Tessarin::MultiplePoolingScrollHandlerFields>;

namespace Tessarin {

void MultiplePoolingScrollHandler::MeasureItems() {
  for (const PoolingScrollElement& element : _poolableItemTemplates) {
    ItemKind& kind = _itemKinds[element.Type];
    kind.Pool = std::make_unique<GameObjectPooler>(*element.Template,
                                                   GameObjectPooler::Options{.PoolStorageParent = &object()});
    kind.Size = MeasureTemplate(*element.Template);
  }
}

bool MultiplePoolingScrollHandler::HasType(const Text& type) const {
  return std::ranges::count(_poolableItemTemplates, type, &PoolingScrollElement::Type) > 0;
}

GameObjectPooler& MultiplePoolingScrollHandler::GetPool(const Text& type) const {
  const auto kind = _itemKinds.find(type);
  if (kind == _itemKinds.end())
    throw NotFoundError("the list \"" + object().name() + "\" has no template of the type \"" + type + '"');
  return *kind->second.Pool;
}

// The reset still works with the old entries. It measures the layout and returns to the start, so
// that UpdateScroll then builds the new entries at that position.
void MultiplePoolingScrollHandler::SetupScroll(std::vector<Text> elementTypes) {
  UpdateAndResetScroll();
  UpdateScroll(std::move(elementTypes));
}

void MultiplePoolingScrollHandler::UpdateScroll(std::vector<Text> elementTypes) {
  Prepare();
  // Hides the items while the old types are still in place, so that each is unbound with its old
  // index and leaves _fullyShownItemIndexes. An entry that stayed would keep the object of its
  // former type.
  HideAllItems();
  _itemTypes = std::move(elementTypes);
  _totalItemsCount = GetNumberOfTypes();
  // Drops the cached index, as new types can move every entry even if their number is the same.
  _firstFullyShownItemIndex = -1;
  UpdateContentSize();
  ScrollValueChanged();
  ProtectFromSecondTap();
}

void MultiplePoolingScrollHandler::EmptyScroll() {
  HideAllItems();
  _totalItemsCount = 0;
  UpdateAndResetScroll();
}

void MultiplePoolingScrollHandler::SetInteractive(bool isInteractable) {
  _canvasGroup->interactable = _canvasGroup->blocksTouches = isInteractable;
}

void MultiplePoolingScrollHandler::UnbindItem(SceneObject& item, int index) {
  UpdateHiddenItem(item, index);
  // Lets the entry be reported as fully shown again when it next comes into view.
  _fullyShownItemIndexes.erase(index);
}

void MultiplePoolingScrollHandler::ScrollValueChanged() {
  if (!HasGeometry()) return;
  UpdateScrollElements();
  UpdateFullyShownItems();
  OnScrollValueChanged();
}

// ---- Geometry

float MultiplePoolingScrollHandler::GetItemSize(int index) const {
  if (index < 0 || index >= GetNumberOfTypes()) return 0;
  const auto kind = _itemKinds.find((*_itemTypes)[index]);
  return kind == _itemKinds.end() ? 0 : kind->second.Size;
}

float MultiplePoolingScrollHandler::GetItemSizeInRange(int startIndex, int endIndex) const {
  float size = 0;
  for (int index = startIndex; index < std::min(endIndex, GetNumberOfTypes()); ++index)
    size += GetItemSize(index);
  return size;
}

float MultiplePoolingScrollHandler::GetTotalItemSize() const {
  return GetItemSizeInRange(0, GetNumberOfTypes());
}

float MultiplePoolingScrollHandler::GetScrollAmountForIndex(int index) const {
  if (!HasGeometry()) return 0;
  // With a front padding of 10, gaps of 5 and sizes 40 and 100 before it, index 2 starts at 10 + 5
  // * 2 + 140 = 160.
  const float before = _spacingBetweenItems * static_cast<float>(index) + GetItemSizeInRange(0, index);
  return _frontPadding + before / static_cast<float>(_itemsPerLine);
}

int MultiplePoolingScrollHandler::GetNumberOfLinesInSize(float size, int startIndex) const {
  int index = startIndex;
  for (float length = 0; index < GetNumberOfTypes(); ++index) {
    const float itemSize = GetItemSize(index);
    // Stops at the first entry that reaches the given size. With entries of 40, 100 and 100 and
    // gaps of 5, a size of 150 gives 2: the second ends at 145, the third at 250. A size of 40
    // gives 0.
    if (length + itemSize >= size) break;
    length += itemSize + _spacingBetweenItems;
  }
  return index - startIndex;
}

void MultiplePoolingScrollHandler::UpdateContentSize() {
  const auto lines = static_cast<float>(GetNumberOfLines(_totalItemsCount));
  SetContentSize(HasGrid() ? GetItemSizeInRange(0, 1) * lines : GetTotalItemSize());
}

void MultiplePoolingScrollHandler::UpdateSpacerSize(int numberOfHiddenItemsAbove) {
  SetSpacerSize(numberOfHiddenItemsAbove, GetItemSizeInRange(0, numberOfHiddenItemsAbove));
}

void MultiplePoolingScrollHandler::UpdateGridAreaSize(int numberOfShownItems) {
  // A grid's cells are all alike, so entry 0 gives the size of every line. The qualified name
  // bypasses overrides of GetItemSize in derived classes.
  SetGridAreaSize(numberOfShownItems, MultiplePoolingScrollHandler::GetItemSize(0));
}

// ---- Fully visible entries

void MultiplePoolingScrollHandler::UpdateFullyShownItems() {
  if (IsTweenScrolling()) return;
  Layout::rebuild(GetItemParent());  // New items have no place yet.
  // Goes through a copy, because a listener may refill or hide the list and so change the vector
  // during the loop.
  for (const ShownItem& shown : std::vector(GetShownItems())) {
    if (_fullyShownItemIndexes.contains(shown.Index) || !IsItemFullyShown(Rectangle::of(*shown.Item)))
      continue;
    // Is noted before the event, so that a listener which causes another update doesn't get the
    // same entry twice.
    _fullyShownItemIndexes.insert(shown.Index);
    OnFullyShownPoolingScrollElement(*shown.Item, shown.Index);
  }
}

bool MultiplePoolingScrollHandler::IsItemFullyShown(const Rectangle& item) const {
  constexpr float rounding = 0.1f;  // Pixels.
  const Rect window = Rectangle::of(GetScrollRect().object()).screenRect(), own = item.screenRect();
  return AlongAxis(own.min() - window.min()) > -rounding && AlongAxis(own.max() - window.max()) < rounding;
}

int MultiplePoolingScrollHandler::GetFirstFullyShownItemIndex() {
  int& first = _firstFullyShownItemIndex;
  if (GetShownItems().empty()) return first = -1;
  const float amount = GetScrolledDistance();
  // The cached entry holds while the scroll amount lies strictly between the starts of the
  // previous entry and its own. The first entry has no lower limit and the last has no upper one.
  if (first >= 0 && (first == 0 || amount > _minFirstItemScrollAmount) &&
      (first >= _totalItemsCount - 1 || amount < _maxFirstItemScrollAmount))
    return first;

  // Compares only where an entry starts. If entries 1 and 2 start at 55 and 160, an amount of 60
  // gives 2, which then stays cached between 55 and 160.
  const auto found = std::ranges::find_if(GetShownItems(), [&](const ShownItem& shown) {
    return GetScrollAmountForIndex(shown.Index) >= amount;
  });
  first = found == GetShownItems().end() ? 0 : found->Index;
  UpdateMinMaxFirstItemScrollAmounts();
  return first;
}

void MultiplePoolingScrollHandler::UpdateMinMaxFirstItemScrollAmounts() {
  _minFirstItemScrollAmount = GetScrollAmountForIndex(_firstFullyShownItemIndex - 1);
  _maxFirstItemScrollAmount = GetScrollAmountForIndex(_firstFullyShownItemIndex);
}

}  // namespace Tessarin
