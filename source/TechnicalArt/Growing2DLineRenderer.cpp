/*
 * Draws a line of two points whose end moves from the start to the target. Setup() must come
 * before StartGrowAnimation(), which uses its positions, and onUpdate() advances the time and
 * raises the event at the end.
 */
#include "TechnicalArt/Growing2DLineRenderer.h"

#include "engine/canvas/Rectangle.h"
#include "engine/maths/Scalar.h"
#include "engine/rendering/LineRenderer.h"

template struct reflect::Class<Tessarin::Growing2DLineRenderer, engine::Component,
                               Tessarin::Growing2DLineRendererFields>;

namespace Tessarin {
namespace {

Vec3 GetAnchoredPosition3D(const Rectangle& rectangle) {
  const Vec2 anchored = rectangle.anchoredPosition();
  return {anchored.x, anchored.y, rectangle.transform().localPosition().z};
}

}  // namespace

void Growing2DLineRenderer::onStart() {
  // Brings the line to exactly two points, whatever it was authored with.
  List<Vec3>& points = _lineRenderer->points;
  while (points.size() < 2) points.push_back({});
  points = {points[0], points[1]};
}

void Growing2DLineRenderer::Setup(const Rectangle& fromTransform, const Rectangle& toTransform, Color color,
                                  float width) {
  _startPosition = GetAnchoredPosition3D(fromTransform);
  _targetEndPosition = GetAnchoredPosition3D(toTransform);
  _lineRenderer->startColor = _lineRenderer->endColor = color;
  _lineRenderer->worldSpace = false;
  _lineRenderer->widthMultiplier = width;
}

void Growing2DLineRenderer::StartGrowAnimation(Curve curve, float durationInSeconds) {
  _animationCurve = std::move(curve);
  _animationDuration = durationInSeconds;
  _currentAnimationTime = 0;
  _isAnimating = true;
  // With a duration of 0 the full line shows at once, and the next onUpdate() raises the event.
  DrawUpTo(durationInSeconds > 0 ? _startPosition : _targetEndPosition);
}

void Growing2DLineRenderer::onUpdate() {
  if (!_isAnimating) return;
  // Draws the time before this frame's step. With a duration of 1 and steps of 0.25, the updates
  // show 0, 0.25, 0.5 and then the end.
  const float shownTime = std::exchange(_currentAnimationTime, _currentAnimationTime + Loop::delta());
  if (_currentAnimationTime < _animationDuration) {
    const float fraction = clamp01(_animationCurve.at(shownTime / _animationDuration));
    DrawUpTo(_startPosition + (_targetEndPosition - _startPosition) * fraction);
    return;
  }
  DrawUpTo(_targetEndPosition);
  // Cleared before the event, so that a handler can start another animation.
  _isAnimating = false;
  OnAnimationCompleted();
}

void Growing2DLineRenderer::DrawUpTo(Vec3 end) { _lineRenderer->points = {_startPosition, end}; }

}  // namespace Tessarin
