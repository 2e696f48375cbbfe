#pragma once
#include "Game/Presentation/Widgets/Trackable.h"
#include "engine/navigation/NavPath.h"

namespace engine {
class CanvasGroup;
}

namespace Tessarin {

// Distances are in metres on the ground.
struct TrackingUnderfootWidgetFields {
  Ref<CanvasGroup> _canvasGroup;      // If null, the one on the same object.
  float _rotationDegreeOffset = -90;  // With this value its upper side points in the direction.
  float _pathRecalculationDelayInSeconds = 0.5f;
  float _distanceToStopUsingPath = 15;  // Below this distance it points directly at the target.
  float _secondsToRotateTowardsNewDirection = 1;
  float _hiddenRemainingDistanceThreshold = 5;  // It fades between these two distances.
  float _visibleRemainingDistanceThreshold = 10;
  // For the path's corners after its start.
  List<std::int32_t> _weightOfCornersToEvaluate = {6, 8, 10, 6, 4, 2, 1};
};

// A pointer at the hero's feet that shows the way to a distant target. It rotates around its own z axis, so
// its parent has to lie flat on the floor. It is visible depending on the distance and on its parents.
class TrackingUnderfootWidget : public Component, public ITrackingObject, TrackingUnderfootWidgetFields {
 public:
  Ref<Transform> TrackedTransform;  // If null, it fades out.

  void SetObjectToFollow(Ref<SceneObject> objectToFollow) override;
  void UpdatePosition() override {}
  void UpdateVisibility() override {}
  void SetVisibility(bool) override {}

 protected:
  void validate() override;
  void onUpdate() override;

 private:
  void ChooseHeading(Vec2 straightWay);
  std::optional<Vec2> FindDirectionAlongPath();
  void Turn();
  float GetAngle() const { return transform().localRotation().eulerAngles().z; }

  NavPath _navMeshPath;
  float _nextPathCalculationTime = 0;
  float _targetedDegAngleZ = 0;
  float _rotationSpeed = 0;  // In degrees per second.
};

}  // namespace Tessarin
