#pragma once
#include "engine/maths/Color.h"
#include "engine/maths/Curve.h"
#include "engine/scene/Component.h"

namespace engine {
class LineRenderer;
class Rectangle;
}  // namespace engine

namespace Tessarin {

struct Growing2DLineRendererFields {
  Ref<LineRenderer> _lineRenderer;
};

// A straight line that grows from one rectangle to another, as a path on the world map does when it is unlocked.
class Growing2DLineRenderer : public Component, Growing2DLineRendererFields {
 public:
  Event<> OnAnimationCompleted;  // Never raised inside StartGrowAnimation(), even when the duration is 0.

  // Uses the anchored positions of the two rectangles as points in the line's own space.
  void Setup(const Rectangle& fromTransform, const Rectangle& toTransform, Color color, float width);
  // The curve maps the fraction of the time to the fraction of the way.
  void StartGrowAnimation(Curve curve, float durationInSeconds);

 protected:
  void onStart() override;
  void onUpdate() override;

 private:
  void DrawUpTo(Vec3 end);

  Vec3 _startPosition, _targetEndPosition;
  bool _isAnimating = false;
  float _currentAnimationTime = 0, _animationDuration = 0;
  Curve _animationCurve;
};

}  // namespace Tessarin
