/*
 * Loads the clips of an animation template, puts the movement clips into an animator and then
 * drives it with a simulated speed. In each frame the direction from the keys or the angle becomes
 * an acceleration, friction works against the present speed, and the state limits the result. The
 * limited speed goes to the animator as blend values and, if wanted, moves the object. The
 * simulation doesn't wait for the clips, which are loaded one after another in the background.
 */
#include "TechnicalArt/MovementPreviewer.h"

#include "Utilities/Animation/CharacterAnimationUtils.h"
#include "engine/animation/Animator.h"
#include "engine/assets/AssetSystem.h"
#include "engine/input/Input.h"
#include "engine/reflection/Class.h"
#include "engine/reflection/Enumeration.h"
#include "engine/tasks/Task.h"

template struct reflect::Class<Tessarin::MovementPreviewer, engine::Component,
                               Tessarin::MovementPreviewerFields>;

namespace Tessarin {

void MovementPreviewer::validate() {
  if (!_animator) _animator = object().findBelow<Animator>(Search::All);
  // onCreated() and onUpdate() use the animator without a check, so an object without one is
  // refused here.
  if (!_animator) throw FormatError("a MovementPreviewer needs an animator");
}

void MovementPreviewer::onCreated() {
  _animator->setGraph(_animatorController);
  _animator->clipEvents = false;
  forget(InitializeAsync());
}

Task<> MovementPreviewer::InitializeAsync() {
  if (!_animationTemplate) co_return;
  for (const AssetReferenceToLoad<AnimationClip>& asset : _animationTemplate->GetAssetReferencesToLoad()) {
    const auto locations =
        AssetSystem::locations<AnimationClip>({asset.Reference.runtimeKey()}, MergeMode::UseFirst);
    co_await locations.ended();
    // A clip that can't be found or loaded is skipped, and the others still get their turn.
    if (locations.status() == OperationStatus::Failed || locations.result().empty()) continue;
    const auto load = AssetSystem::load<AnimationClip>(locations.result().front());
    _assetLoadOperations.push_back(load);
    co_await load.ended();
    if (load.status() == OperationStatus::Failed) continue;
    asset.OnLoad(load.result());
    // Stored only after OnLoad() was called, so onDestroyed() releases just the clips that were
    // handed over.
    _releaseActions.push_back(asset.OnRelease);
  }
  // Comes after the loop because ApplyClips() asks the template for clips, and they are handed
  // over by OnLoad() above.
  ApplyClips();
}

void MovementPreviewer::ApplyClips() const {
  for (const AnimationClipType type : GetAllAnimationClipTypes()) {
    const std::string_view name = reflect::nameOf(type);
    const auto contains = [&](const char* word) { return name.find(word) != name.npos; };
    // "Idle" has to be the whole name, while the other words may stand anywhere in it. "IdleBreak"
    // would be left out, but "WalkLeft" would be taken.
    const bool isMovement = name == "Idle" || contains("Walk") || contains("Run") || contains("Sprint");
    if (!isMovement) continue;
    const AnimationClipInfo* clip = _animationTemplate->GetRandomClipInfo(
        type, CharacterStance::Combat, AnimationClipSelector::Default, AnimationClipPhase::None);
    if (clip) _animator->setOverride(GetAnimationClipKeyName(CharacterStance::Combat, type), clip->Clip);
  }
}

Vec2 MovementPreviewer::GetDirection() const {
  if (!_isMovementGivenByKeyboard) {
    const float radians = _degAngle * std::numbers::pi_v<float> / 180;
    return {std::cos(radians), std::sin(radians)};
  }
  const auto held = [](Key key) { return Input::isHeld(key) ? 1.0f : 0.0f; };
  // Opposite keys cancel each other. W and D together give (1, 1), which is shortened to about
  // (0.71, 0.71), so that a diagonal doesn't accelerate faster than a single key.
  return Vec2{held(Key::D) - held(Key::A), held(Key::W) - held(Key::S)}.normalized();
}

void MovementPreviewer::onUpdate() {
  const Vec2 direction = GetDirection();
  // Only who walks can go sideways or backwards.
  const Vec2 steering = _state == State::Walk ? direction : Vec2{0, std::max(direction.y, 0.0f)};
  const Vec2 acceleration = steering * _moveAcceleration;
  // Friction has a fixed strength and points along the present speed. With the default values, a
  // character driven straight ahead gains 15 - 8 = 7 metres per second in a second.
  const Vec2 friction = _moveSpeed.normalized() * _moveFrictionDeceleration;
  _moveSpeed += (acceleration - friction) * Loop::delta();
  // Friction stops the character instead of turning it back.
  const bool isDriven = acceleration.squaredLength() > 0;
  // Friction was computed from the old speed, so a product below zero means that the speed has
  // changed its direction. At 0.1 m/s, a frame of 0.02 s takes away 0.16 and leaves -0.06, which
  // becomes 0.
  if (!isDriven && dot(_moveSpeed, friction) <= 0) _moveSpeed = {};

  struct Limits {
    float speed, blend;
  };
  const Limits limits = [&]() -> Limits {
    switch (_state) {
      case State::Sprint: return {_sprintMaxSpeed, 1.5f};
      case State::Run: return {_runMaxSpeed, 1};
      case State::Walk: return {_walkMaxSpeed, 0.5f};
      case State::Idle: break;
    }
    return {0, 0};
  }();
  // A change to a slower state cuts the speed at once, without braking, and Idle stops the
  // character in the same frame.
  if (_moveSpeed.length() > limits.speed) _moveSpeed = _moveSpeed.normalized() * limits.speed;
  // Walking at 1.4 of 2.8 m/s gives 1.4 * (0.5 / 2.8) = 0.25, half of the blend value for walking.
  // Idle has a limit of 0 and must not be divided by.
  _normalizedSpeed = limits.speed > 0 ? _moveSpeed * (limits.blend / limits.speed) : Vec2{};

  _animator->setFloat(CharacterAnimationUtils::FloatParameter::NormalizedMovementSpeedX, _normalizedSpeed.x);
  _animator->setFloat(CharacterAnimationUtils::FloatParameter::NormalizedMovementSpeedY, _normalizedSpeed.y);
  if (_isCharacterMoving)
    transform().setPosition(transform().position() +
                            (transform().right() * _moveSpeed.x + transform().forward() * _moveSpeed.y) *
                                Loop::delta());
}

void MovementPreviewer::onDestroyed() {
  for (const auto& release : std::exchange(_releaseActions, {})) release();
  _assetLoadOperations.clear();
}

}  // namespace Tessarin
