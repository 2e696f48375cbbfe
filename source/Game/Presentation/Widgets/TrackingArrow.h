#pragma once
#include "Game/Combat/CombatTypes.h"
#include "Game/Presentation/Widgets/Trackable.h"

namespace engine {
class Camera;
}

namespace Tessarin {

class GameScreenCanvasController;

struct TrackingArrowFields {
  Ref<SceneObject> _arrowObject;  // A child whose up direction points at the tracked object.
  // The margins to the borders, as fractions of the screen.
  float _leftOffsetPercent = 0.02f, _rightOffsetPercent = 0.02f;
  float _topOffsetPercent = 0.02f, _bottomOffsetPercent = 0.02f;
};

// An arrow at the border of the screen, towards an object that is outside it. It shows itself, but when the object
// comes into view it only raises OnShouldHideTrackingObject.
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

// The arrow towards an enemy, which hides itself, and doesn't point at one who is switched off.
class TrackingArrowMob : public TrackingArrow {
 public:
  void UpdateVisibility() override { _arrowObject->setActive(ShouldShow()); }
  void SetVisibility(bool isVisible) override;  // Hidden this way, it stays hidden.

 protected:
  bool ArrowShouldBeVisible(const SceneObject& objectToFollow, const Camera& camera) const override;
};

}  // namespace Tessarin
