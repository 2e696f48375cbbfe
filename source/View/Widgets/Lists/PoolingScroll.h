#pragma once
#include "engine/canvas/GridLayout.h"
#include "engine/canvas/ScrollView.h"
#include "engine/tweens/Tween.h"

namespace Tessarin {

class GameObjectPooler;

struct PoolingScrollFields {
  Ref<Rectangle> _itemParentTransform;
  Ref<Rectangle> _spacerRectTransform;
  Ref<ScrollView> _scrollRect;  // If null, the one on the same object.
  float _tweenLength = 0.5f;    // Seconds.
};

// Base of long lists that have objects only for the visible lines, which they take from pools. A spacer
// replaces the lines before them. The list doesn't know the data: it reports which object shows which index.
//
// The scroll view's content has a LinearLayout, whose padding is that of the list. Without a grid, the items
// are children of the content, whose first child is the spacer. With a grid, the content contains the spacer
// and the parent of the items, which has the GridLayout; both layouts need the same spacing. The kit has
// templates for both.
//
// Sizes and scroll amounts are in canvas units along the scrolling axis, which is the vertical one if the
// scroll view can scroll vertically.
class PoolingScroll : public Component, PoolingScrollFields {
 public:
  struct ShownItem {
    int Index = 0;
    Ref<SceneObject> Item;
    Ref<GameObjectPooler> Pool;
  };

  Event<> OnScrollValueChanged;  // Raised when the shown items have been updated after a scroll.
  Event<> OnTweenEnd;            // Not raised for a tweened scroll that another one has replaced.

  // Returns a value from 0, the start, to 1, the end.
  float GetNormalizedPosition() const;
  void SetNormalizedPosition(float position);

  virtual void ScrollTo(int index, bool shouldBeCentered);
  virtual void TweenedScrollTo(int index) { TweenedScrollTo(index, _tweenLength); }
  virtual void TweenedScrollTo(int index, float tweenDuration);
  bool IsTweenScrolling() const { return _scrollingTween.active(); }

  void UpdateScrollElements();  // Shows exactly the visible items.
  void UpdateAndResetScroll();  // Measures the layout again and scrolls back to the start.
  virtual bool IsScrollWindowFull() const;

  // Returns them in the order of their indices, without gaps. An item that stays visible is bound only once.
  const std::vector<ShownItem>& GetShownItems() const { return _shownItems; }
  void RefreshShownItems();     // Binds each item again, and hides those beyond the count.
  void HideItem(int position);  // The position is that among the shown items.
  void HideAllItems();

  float GetContentSize() const;
  float GetScrollRectSize() const;
  float GetScrollAmount() const;  // Returns the negative anchored position of the items' parent.
  Vec2 GetUpdatedAreaSize(Vec2 originalSize, float newSize) const;

 protected:
  void onCreated() override { Prepare(); }
  void onStart() override;
  void onDestroyed() override { StopTweenedScroll(); }

  void SetScrolledDistance(float distance);
  void StopTweenedScroll() const { _scrollingTween.kill(); }  // Doesn't raise OnTweenEnd.

  // Finds the list's parts and measures the templates. Called once, as a list may be filled before it is
  // created.
  void Prepare();
  bool IsPrepared() const { return _isInitialLayoutCompleted; }
  virtual void MeasureItems() = 0;

  // The sizes and positions, which derived classes calculate for items of one or several sizes.
  virtual bool HasGeometry() const { return _itemsPerLine > 0; }
  virtual float GetScrollAmountForIndex(int index) const = 0;
  virtual int GetNumberOfLinesInSize(float size, int startIndex) const = 0;
  virtual void UpdateContentSize() = 0;
  virtual void UpdateSpacerSize(int numberOfHiddenItemsAbove) = 0;
  virtual void UpdateGridAreaSize(int numberOfShownItems) = 0;
  // For the last three functions above. These add the gaps, and the content's padding.
  void SetContentSize(float sizeOfAllLines);
  void SetSpacerSize(int numberOfHiddenItemsAbove, float sizeOfTheseItems);
  void SetGridAreaSize(int numberOfShownItems, float itemSize);

  // Call it after new data: where items have been replaced, the second tap of a double tap does nothing.
  void ProtectFromSecondTap() const;
  virtual void ScrollValueChanged();
  virtual void UpdateShownItems(int numberOfHiddenItemsAbove, int numberOfShownItems);
  virtual GameObjectPooler& GetPoolForIndex(int index) = 0;
  virtual void BindItem(SceneObject& item, int index) = 0;
  virtual void UnbindItem(SceneObject& item, int index) = 0;

  // In a grid every item has the size of a cell.
  float MeasureTemplate(const SceneObject& itemTemplate) const;
  float AlongAxis(Vec2 size) const { return _scrollRect->vertical() ? size.y : size.x; }
  float GetScrolledDistance() const { return AlongAxis(_scrollRect->scrolled()); }
  const ScrollView& GetScrollRect() const { return *_scrollRect; }
  SceneObject& GetItemParent() const { return _itemParentTransform->object(); }
  bool HasGrid() const { return static_cast<bool>(_gridLayoutGroup); }
  int GetNumberOfLines(int items) const;

  int _totalItemsCount = 0;
  int _itemsPerLine = 1;
  float _spacingBetweenItems = 0;
  float _frontPadding = 0, _backPadding = 0;

 private:
  void MeasureLayout();
  void SetSizeAlongAxis(Rectangle& rectangle, float size) const;
  float GetGaps(int items) const;
  void ShowItem(int position, int index);

  Ref<GridLayout> _gridLayoutGroup;
  std::vector<ShownItem> _shownItems;
  Tween _scrollingTween;
  bool _isInitialLayoutCompleted = false;
  int _replacedInFrame = -1;  // When shown items were last hidden or bound again.
};

}  // namespace Tessarin
