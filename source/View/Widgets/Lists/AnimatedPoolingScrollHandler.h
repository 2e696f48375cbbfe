#pragma once
#include "View/Widgets/Lists/PoolingScrollHandler.h"

namespace engine {
class AnimationClip;
}

namespace Tessarin {

// An item that can become invisible without losing its place in the list.
class IHideable {
 public:
  virtual ~IHideable() = default;
  virtual void SetVisibility(bool isVisible) = 0;
};

// Durations are in seconds of game time.
struct AnimatedPoolingScrollFields {
  // An additional item outside the list, which is shown in place of the moving one.
  Ref<SceneObject> _movingWidget;
  float _initialWaitingDuration = 0.25f;
  // Played by the moving widget's ClipPlayer. Both may be null.
  Ref<AnimationClip> _initialAnimationClip;
  Ref<AnimationClip> _finalAnimationClip;
  float _tweenScrollDuration = 1;
  float _tweenMoveDuration = 1;
  Curve _tweenMoveCurve;  // The share of the distance over the share of the time.
};

// A pooling list that can animate the move of an item to another index, for example after a change of the
// player's rank. Derive from AnimatedPoolingScrollHandler.
class AnimatedPoolingScroll : public UniformPoolingScroll, AnimatedPoolingScrollFields {
 public:
  Event<> OnMovingAnimationEnd;

  // Jumps to the previous index, scrolls to the one after the new index, and moves the additional widget onto
  // the item at the new index, which is hidden until then. The list's front padding needs room for one more
  // item, or this one is not visible and there is no animation. A new call replaces a
  // running move. Deactivating the list ends the move without raising OnMovingAnimationEnd.
  void AnimateMovingWidgetFromPreviousToNewIndex(int previousIndex, int newIndex);

 protected:
  void onDisabled() override;

  SceneObject& GetMovingObject() const { return *_movingWidget; }
  void HideIfDestination(SceneObject& item, int index);
  void ForgetIfDestination(const SceneObject& item);

 private:
  Steps ScrollToNewIndex();
  void HandleScrollEnd();
  Steps FlyToDestination();
  bool TryPlayClip(const Ref<AnimationClip>& clip) const;
  void StopMove();
  void PutEverythingBack();

  Ref<SceneObject> _destinationWidgetInScroll;
  std::optional<int> _indexToMoveTo;  // Nullopt while nothing moves.
  Vec3 _initialMovingWidgetPosition;
};

// Register it with AnimatedPoolingScroll as its base. For the rest see PoolingScrollHandler.
template <std::derived_from<IHideable> T>
class AnimatedPoolingScrollHandler : public PoolingScrollHandler<T, AnimatedPoolingScroll> {
 public:
  T& GetMovingWidget() const { return *Ref<T>(this->GetMovingObject().template find<T>()); }

 protected:
  void BindItem(SceneObject& item, int index) override {
    this->HideIfDestination(item, index);
    PoolingScrollHandler<T, AnimatedPoolingScroll>::BindItem(item, index);
  }
  void UnbindItem(SceneObject& item, int index) override {
    this->ForgetIfDestination(item);
    PoolingScrollHandler<T, AnimatedPoolingScroll>::UnbindItem(item, index);
  }
};

}  // namespace Tessarin
