#pragma once
#include "Data/Configurations/WorldMapConfigurations.h"
#include "engine/maths/Bounds.h"
#include "engine/maths/Plane.h"
#include "engine/scene/Component.h"

namespace engine {
class Camera;
class Collider;
class RigCamera;
}  // namespace engine

namespace Tessarin {

class WorldMapInputProcessor;
struct IInputFrameData;

struct WorldMapCameraControllerFields {
  Ref<Collider> _xzAlignedMap;  // As large as the map, around the world's origin.
  Ref<WorldMapCameraConfiguration> _configuration;
  Ref<RigCamera> _virtualCamera;  // What is moved.
  Ref<Camera> _camera;            // What follows it.
};

// The camera above the world map. The player drags the map with a finger: the point under it stays there, and a map
// that is let go quickly glides on. Others have it look at a place, zoomed in or out, at once or in a while.
class WorldMapCameraController final : public Component, WorldMapCameraControllerFields {
 public:
  void Setup(Ref<WorldMapInputProcessor> inputProcessor);
  void Teardown();

  // The finger moves the map while there is no block. Blocks are counted.
  void RequestDisableInput() { ++_disableInputRequestCount; }
  void RequestEnableInput() { _disableInputRequestCount = std::max(_disableInputRequestCount - 1, 0); }

  void LookAtZoomedIn(Vec3 positionOnMap);
  void LookAtZoomedOut(Vec3 positionOnMap);

  // These end when the camera has arrived, when another movement takes their place, or with the camera. The last one
  // pans at the height of the zoomed-out camera.
  Task<> LookAtZoomInAnimationAsync(Vec3 positionOnMap);
  Task<> LookAtZoomOutAnimationAsync(Vec3 positionOnMap);
  Task<> LookAtAnimationAsync(Vec3 positionOnMap);
  Task<> LookAtZoomInAnimationAsync(Vec3 positionOnMap, Curve animationCurve, float duration);
  Task<> LookAtZoomOutAnimationAsync(Vec3 positionOnMap, Curve animationCurve, float duration);
  Task<> LookAtAnimationAsync(Vec3 positionOnMap, Curve animationCurve, float duration);

  // From the first step of a drag until the next finger comes down.
  bool IsCameraPanningInProgress() const { return _isCameraPanningInProgress; }
  const Ref<Camera>& GetCamera() const { return _camera; }

 protected:
  void onUpdate() override;

 private:
  struct CurveAnimation {
    Curve AnimationCurve;
    float Duration = 0;
    Vec3 InitialPosition, DistanceToTravel;
    float Time = 0;
  };

  bool IsMapInteractable() const { return _disableInputRequestCount == 0; }
  void HandlePanStarted();
  void HandlePanPerformed(const IInputFrameData& previousFrame, const IInputFrameData& currentFrame);
  void HandlePanEnded(const IInputFrameData& previousFrame, const IInputFrameData& currentFrame);
  std::optional<Vec3> GetWorldDelta(const IInputFrameData& previousFrame,
                                    const IInputFrameData& currentFrame) const;

  Task<> DoCurveBasedAnimationAsync(Vec3 finalPosition, Curve animationCurve, float duration);
  void CancelCameraAnimations();
  void Glide();
  void FollowCurve();
  Vec3 GetPosition() const;
  Vec3 GetZoomedInPosition(Vec3 positionOnMap) const;
  void TranslateTo(Vec3 position);

  Ref<WorldMapInputProcessor> _inputProcessor;
  Bounds _cameraBounds;
  Plane _hitPlane;
  int _disableInputRequestCount = 0;
  Vec3 _easingVelocity;      // Metres per second.
  Vec3 _easingDeceleration;  // Kept from one glide to the next.
  bool _isEaseOutAnimationInProgress = false;
  std::shared_ptr<CurveAnimation> _curveAnimation;
  bool _isCameraPanningInProgress = false;
};

}  // namespace Tessarin
