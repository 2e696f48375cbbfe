#pragma once
#include "View/Widgets/Lists/PoolingScrollHandler.h"

namespace engine {
class AnimationClip;
}

namespace Tessarin {

// An item that can be made invisible while it keeps its place in the list.
class IHideable {
 public:
  virtual ~IHideable() = default;
  virtual void SetVisibility(bool isVisible) = 0;
};

// Durations are seconds of game time.
struct AnimatedPoolingScrollFields {
  Ref<SceneObject> _movingWidget;  // One more item, outside the list, which plays the one that moves.
  float _initialWaitingDuration = 0.25f;
  // Both are played by the moving widget's ClipPlayer, and may be null.
  Ref<AnimationClip> _initialAnimationClip;
  Ref<AnimationClip> _finalAnimationClip;
  float _tweenScrollDuration = 1;
  float _tweenMoveDuration = 1;
  Curve _tweenMoveCurve;  // The fraction of the way over the fraction of the time.
};

// A pooling list that shows one item moving to another index, as when the player's rank changes. Derive from
// AnimatedPoolingScrollHandler.
class AnimatedPoolingScroll : public UniformPoolingScroll, AnimatedPoolingScrollFields {
 public:
  Event<> OnMovingAnimationEnd;

  // Jumps to the previous index, scrolls to the new one, and flies the moving widget onto the item there, which is
  // hidden until then. Without such an item in view there is no flight. A new call replaces a running move.
  // Switching the list off ends the move without OnMovingAnimationEnd.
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
  std::optional<int> _indexToMoveTo;  // Empty while nothing moves.
  Vec3 _initialMovingWidgetPosition;
};

// Registered with AnimatedPoolingScroll as its base; otherwise see PoolingScrollHandler.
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
