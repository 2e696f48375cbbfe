#pragma once
#include "Game/AI/Behaviours/LockableBehaviour.h"

namespace Tessarin {

class CharacterBase;
class MovementBehaviour;

// What a character faces. Forward keeps the current direction, and so does any other mode whose data is
// missing.
enum class LookAtMode { MovementInputs, Position, Transform, Forward, Direction };

// If null, those on the same object.
struct OrientationBehaviourFields {
  Ref<MovementBehaviour> _movementBehaviour;
  Ref<CharacterBase> _character;
  bool _isActive = true;
  float _baseMaxRotationSpeed = 100;  // Degrees per second.
  float _maxRotationSpeedMultiplier = 1;
  float _lookAtOffsetInDegrees = 0;  // Around the vertical axis.
  LookAtMode _lookAtMode = LookAtMode::MovementInputs;
};

// Rotates a character around the vertical axis, unless it is stunned or critically hit. The setters do
// nothing while the behaviour is locked.
class OrientationBehaviour : public LockableBehaviour, OrientationBehaviourFields {
 public:
  float MaxRotationSpeed = 0;  // Calculated in each frame.

  bool IsActive() const { return _isActive; }
  void SetIsActive(bool isActive) { SetUnlessLocked(_isActive, isActive); }

  // These two setters also ignore values of 0 and below.
  float GetBaseMaxRotationSpeed() const { return _baseMaxRotationSpeed; }
  void SetBaseMaxRotationSpeed(float degreesPerSecond);
  float GetMaxRotationSpeedMultiplier() const { return _maxRotationSpeedMultiplier; }
  void SetMaxRotationSpeedMultiplier(float multiplier);

  LookAtMode GetLookAtMode() const { return _lookAtMode; }
  void SetLookAtMode(LookAtMode mode) { SetUnlessLocked(_lookAtMode, mode); }
  float GetLookAtOffsetInDegrees() const { return _lookAtOffsetInDegrees; }
  void SetLookAtOffsetInDegrees(float degrees) { SetUnlessLocked(_lookAtOffsetInDegrees, degrees); }
  const Ref<Transform>& GetLookAtTransform() const { return _lookAtTransform; }
  void SetLookAtTransform(Ref<Transform> transform) {
    SetUnlessLocked(_lookAtTransform, std::move(transform));
  }
  Vec2 GetLookAtDirection() const { return _lookAtDirection; }
  void SetLookAtDirection(Vec2 direction) { SetUnlessLocked(_lookAtDirection, direction); }

  Vec3 GetLookAtPosition() const;  // Returns the point that the character faces, in any mode.
  void SetLookAtPosition(Vec3 position) { SetUnlessLocked(_lookAtPosition, {position.x, position.z}); }

 protected:
  void validate() override;
  void onUpdate() override;

 private:
  std::optional<Vec3> TryGetPointOfMode() const;

  Ref<Transform> _lookAtTransform;
  Vec2 _lookAtDirection, _lookAtPosition;
};

}  // namespace Tessarin
