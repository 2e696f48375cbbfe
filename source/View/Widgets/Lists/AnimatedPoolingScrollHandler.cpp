/*
 * Moves a widget from one place in a pooled list to another. The list jumps to the old index,
 * waits and scrolls on; then the widget flies to the destination item, which stays hidden until
 * the end. _indexToMoveTo is set during the whole move and marks it as running. PutEverythingBack
 * ends a finished move as well as one cut short by onDisabled.
 */
#include "View/Widgets/Lists/AnimatedPoolingScrollHandler.h"

#include "engine/animation/ClipPlayer.h"

template struct reflect::Class<Tessarin::AnimatedPoolingScroll, Tessarin::UniformPoolingScroll,
                               Tessarin::AnimatedPoolingScrollFields>;

namespace Tessarin {

void AnimatedPoolingScroll::AnimateMovingWidgetFromPreviousToNewIndex(int previousIndex, int newIndex) {
  // During a move the widget is not at its own place.
  if (!_indexToMoveTo) _initialMovingWidgetPosition = _movingWidget->transform().position();
  StopMove();
  _indexToMoveTo = newIndex;
  ScrollTo(previousIndex, false);
  _movingWidget->setActive(true);
  OnTweenEnd.add(this, &AnimatedPoolingScroll::HandleScrollEnd);
  TryPlayClip(_initialAnimationClip);
  // Covers the items that are already shown, so the destination is found even if no scrolling is
  // needed.
  for (const ShownItem& shown : GetShownItems()) HideIfDestination(*shown.Item, shown.Index);
  startRoutine(ScrollToNewIndex());
}

// Also stops the scroll of an earlier move, whose end would count as the end of the next one.
void AnimatedPoolingScroll::StopMove() {
  stopRoutines();
  StopTweenedScroll();
  OnTweenEnd.remove(this, &AnimatedPoolingScroll::HandleScrollEnd);
}

void AnimatedPoolingScroll::onDisabled() {
  // Outside a move the saved position is unset or out of date, so it must not be restored.
  if (!_indexToMoveTo) return;
  StopMove();
  PutEverythingBack();
}

void AnimatedPoolingScroll::HideIfDestination(SceneObject& item, int index) {
  const bool isDestination = index == _indexToMoveTo;
  if (isDestination)
    _destinationWidgetInScroll = &item;
  else
    ForgetIfDestination(item);
  // Also set for the other items, since a pooled item that was hidden as the destination can come
  // back with another index.
  Ref(item.find<IHideable>())->SetVisibility(!isDestination);
}

void AnimatedPoolingScroll::ForgetIfDestination(const SceneObject& item) {
  if (_destinationWidgetInScroll == &item) _destinationWidgetInScroll = nullptr;
}

Steps AnimatedPoolingScroll::ScrollToNewIndex() {
  co_yield seconds(_initialWaitingDuration);
  // For a new index of 4, the scroll goes to the place of 5. If the list is already there, the
  // next step is called directly, without a tween.
  const int nextIndex = *_indexToMoveTo + 1;
  if (nearlyEqual(GetScrolledDistance(), GetScrollAmountForIndex(nextIndex)))
    HandleScrollEnd();
  else
    TweenedScrollTo(nextIndex, _tweenScrollDuration);
}

void AnimatedPoolingScroll::HandleScrollEnd() {
  OnTweenEnd.remove(this, &AnimatedPoolingScroll::HandleScrollEnd);
  UpdateScrollElements();  // The scroll view tells of the last step only later in the frame.
  startRoutine(FlyToDestination());
}

Steps AnimatedPoolingScroll::FlyToDestination() {
  const Vec3 start = _movingWidget->transform().position();
  const float startTime = Loop::gameTime();
  for (float elapsed = 0; _destinationWidgetInScroll && elapsed < _tweenMoveDuration;
       elapsed = Loop::gameTime() - startTime) {
    // Read again in each frame, so the flight follows an item that still moves.
    const Vec3 way = _destinationWidgetInScroll->transform().position() - start;
    _movingWidget->transform().setPosition(start + way * _tweenMoveCurve.at(elapsed / _tweenMoveDuration));
    co_yield frame;
  }
  if (TryPlayClip(_finalAnimationClip)) co_yield seconds(_finalAnimationClip->length());
  // Comes before the event, so that a listener can start the next move.
  PutEverythingBack();
  OnMovingAnimationEnd();
}

bool AnimatedPoolingScroll::TryPlayClip(const Ref<AnimationClip>& clip) const {
  auto* player = _movingWidget->find<ClipPlayer>();
  if (!clip || !player || player->playing()) return false;
  player->play(clip->name());
  return true;
}

void AnimatedPoolingScroll::PutEverythingBack() {
  if (const Ref<SceneObject> destination = std::exchange(_destinationWidgetInScroll, nullptr))
    destination->find<IHideable>()->SetVisibility(true);
  _indexToMoveTo.reset();
  if (!_movingWidget) return;  // It may be destroyed before the list.
  _movingWidget->setActive(false);
  _movingWidget->transform().setPosition(_initialMovingWidgetPosition);
}

}  // namespace Tessarin
