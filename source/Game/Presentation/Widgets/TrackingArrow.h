#pragma once
#include "Game/Combat/CombatTypes.h"
#include "Game/Presentation/Widgets/Trackable.h"

namespace engine {
class Camera;
}

namespace Tessarin {

class GameScreenCanvasController;

struct TrackingArrowFields {
  Ref<SceneObject> _arrowObject;  // A child whose upper side points at the tracked object.
  // The distances from the edges, as shares of the screen.
  float _leftOffsetPercent = 0.02f, _rightOffsetPercent = 0.02f;
  float _topOffsetPercent = 0.02f, _bottomOffsetPercent = 0.02f;
};

// An arrow at the edge of the screen that points at an object outside the screen. It appears by itself. When the object
// becomes visible, it only raises OnShouldHideTrackingObject.
class TrackingArrow : public Component, public ITrackingObject, protected TrackingArrowFields {
 public:
  void Initialize(Ref<const GameScreenCanvasController> canvasController, Ref<const Camera> mainCamera,
                  CharacterDataPtr heroData);

  void SetObjectToFollow(Ref<SceneObject> objectToFollow) override {
    _objectToFollow = std::move(objectToFollow);
  }
  void UpdatePosition() override;
  void UpdateVisibility() override;
  void SetVisibility(bool isVisible) override { _arrowObject->setActive(isVisible); }

 protected:
  virtual bool ArrowShouldBeVisible(const SceneObject& objectToFollow, const Camera& camera) const;
  bool ShouldShow() const {
    return _objectToFollow && _camera && ArrowShouldBeVisible(*_objectToFollow, *_camera);
  }
  void onLateUpdate() override;

  Ref<SceneObject> _objectToFollow;
  Ref<const Camera> _camera;
  CharacterDataPtr _heroData;

 private:
  Ref<const GameScreenCanvasController> _canvasController;
  Vec3 _lastCameraPosition, _lastTrackedObjectPosition;
};

// An arrow that points at an enemy. It also hides by itself, and ignores an inactive enemy.
class TrackingArrowMob : public TrackingArrow {
 public:
  void UpdateVisibility() override { _arrowObject->setActive(ShouldShow()); }
  void SetVisibility(bool isVisible) override;  // If hidden by this function, it stays hidden.

 protected:
  bool ArrowShouldBeVisible(const SceneObject& objectToFollow, const Camera& camera) const override;
};

}  // namespace Tessarin
