#pragma once
#include "Data/Animation/AnimationTemplate.h"
#include "engine/assets/Operation.h"
#include "engine/maths/Vec2.h"
#include "engine/scene/Component.h"

namespace engine {
class Animator;
class AnimatorGraph;
}  // namespace engine

namespace Tessarin {

struct MovementPreviewerFields {
  enum class State { Idle, Walk, Run, Sprint };

  Ref<Animator> _animator;  // When it is null, the first one on or below the object is used.
  Ref<AnimatorGraph> _animatorController;
  Ref<AnimationTemplate> _animationTemplate;
  State _state = State::Idle;
  bool _isMovementGivenByKeyboard = false;  // The keys W, A, S and D are used instead of the angle.
  float _degAngle = 0;                      // 0 is to the right, 90 forward.
  bool _isCharacterMoving = true;           // When false, it walks on the spot.
  float _moveAcceleration = 15;             // Metres per second squared, like the next one.
  float _moveFrictionDeceleration = 8;
  float _sprintMaxSpeed = 5.95f;  // Metres per second.
  float _runMaxSpeed = 3.5f;
  float _walkMaxSpeed = 2.8f;
};

// A tool for animators. It moves a character as the game does, to check how standing, walking, running and
// sprinting fit together. The game doesn't use it.
class MovementPreviewer final : public Component, public MovementPreviewerFields {
 public:
  using State = MovementPreviewerFields::State;

  Vec2 GetMoveSpeed() const { return _moveSpeed; }  // x sideways, y forward.
  Vec2 GetNormalizedSpeed() const { return _normalizedSpeed; }

 protected:
  void validate() override;
  void onCreated() override;
  void onUpdate() override;
  void onDestroyed() override;

 private:
  Task<> InitializeAsync();
  void ApplyClips() const;
  Vec2 GetDirection() const;

  Vec2 _moveSpeed, _normalizedSpeed;
  std::vector<Operation<Ref<AnimationClip>>> _assetLoadOperations;
  std::vector<std::function<void()>> _releaseActions;
};

}  // namespace Tessarin
