// Clips that control the characters in a scripted sequence. Only timelines name these classes.
#include "Game/AI/Behaviours/AnimationBehaviour.h"
#include "Game/AI/Behaviours/MovementBehaviour.h"
#include "Game/Characters/CharacterBase.h"
#include "Game/Combat/Abilities/CharacterAbilityBehaviour.h"
#include "Game/Combat/AbilitiesController.h"
#include "State/Sequences/Clips/PausePlayableBehaviour.h"
#include "Utilities/Scene/MathUtils.h"
#include "engine/animation/Animator.h"
#include "engine/camera/CameraRig.h"
#include "engine/camera/RigCamera.h"
#include "engine/navigation/NavAgent.h"
#include "engine/scene/Scenes.h"

namespace Tessarin {

class CharacterTrack : public TrackOf<ScriptedPlayableBehaviour> {};

struct MoveToPlayableFields {
  CastMember Destination;
};

// Walks to a place. When the timeline doesn't wait for the walk, it may continue until the sequence releases
// the character.
class MoveToPlayableBehaviour : public PausePlayableBehaviour, MoveToPlayableFields {
  Task<> ProcessingAsync() override {
    constexpr float kPatience =
        2;  // Seconds without coming nearer, after which whoever is in the way has won.
    const Ref<CharacterBase> character = _character;
    const Ref<NavAgent> agent = character->GetMovementBehaviour()->GetAgent();
    agent->stopped = false;  // The character's tree may have told it to stand still.
    agent->setDestination(Destination->position());

    float nearest = std::numeric_limits<float>::max(), lastStep = Loop::gameTime();
    const auto isOnTheWay = [&] {
      const float distance = agent->remainingDistance();
      if (distance < nearest) {
        nearest = distance;
        lastStep = Loop::gameTime();
      }
      return distance > agent->stoppingDistance && Loop::gameTime() < lastStep + kPatience;
    };
    while (character &&
           ((character->IsControlledByScriptedSequence() && !ShouldPauseAndResume) || isOnTheWay()))
      co_await nextFrame();
    if (character) character->GetMovementBehaviour()->StopMovement();
  }
};

struct RotateTowardsPlayableFields {
  CastMember Target;
  float RotationSpeed = 180;  // Degrees a second.
};

class RotateTowardsPlayableBehaviour : public PausePlayableBehaviour, RotateTowardsPlayableFields {
  Task<> ProcessingAsync() override {
    const Ref<Transform> turned = &_character->transform();
    const Quaternion goal = Quaternion::lookAlong(MathUtils::X0Z(Target->position() - turned->position()));
    // It takes no longer than this, even if something else turns the character back.
    float degreesLeft = angleBetween(turned->rotation(), goal);
    while (turned && degreesLeft > 0 && RotationSpeed > 0) {
      const float step = RotationSpeed * Loop::delta();
      turned->setRotation(turnTowards(turned->rotation(), goal, step));
      degreesLeft -= step;
      co_await nextFrame();
    }
  }
};

struct PlayAnimationPlayableFields {
  AnimationClipSelector AnimationClip = AnimationClipSelector::Victory;
  AnimationClipType AnimationType = AnimationClipType::OptionalAction;
  AnimationClipPhase AnimationPhase = AnimationClipPhase::None;
  bool RemoveMovementLayer = true;  // The legs take part in the animation.
  bool OverrideDuration = false;
  float OverridenDuration = 0;  // Seconds.
};

class PlayAnimationPlayableBehaviour : public PausePlayableBehaviour, PlayAnimationPlayableFields {
  Task<> ProcessingAsync() override {
    const Ref<AnimationBehaviour> animation = _character->GetAnimationBehaviour();
    const AnimationClipInfo* clip = animation->TriggerAnimation(AnimationType, AnimationClip, AnimationPhase,
                                                                OverrideDuration ? OverridenDuration : 0);
    const float duration = OverrideDuration ? OverridenDuration : clip ? clip->GetDefaultDuration() : 0;
    for (const float end = Loop::gameTime() + duration; animation && Loop::gameTime() <= end;) {
      // The character itself gives the layer its weight back in the next frame.
      if (RemoveMovementLayer)
        animation->GetAnimator()->setLayerWeight(static_cast<int>(AnimationLayer::CombatBaseMoveOverride), 0);
      co_await nextFrame();
    }
  }
};

struct UseAbilityPlayableFields {
  Text AbilityId;  // Nothing happens unless it is an active ability that is ready.
};

class UseAbilityPlayableBehaviour : public PausePlayableBehaviour, UseAbilityPlayableFields {
  Task<> ProcessingAsync() override {
    const AbilityDataPtr ability = _character->GetAbilitiesController()->GetActiveAbilityById(AbilityId);
    if (ability)
      co_await _character->GetAbilityBehaviour()->ActivateAbilityAsync(ability,
                                                                       {.IsCheckingForRange = false});
  }
};

struct InteractAnimationPlayableFields {
  AnimationClipSelector ClipSelector = AnimationClipSelector::Standing;
};

// The character plays an animation of using something for as long as the clip lasts.
class InteractAnimationPlayableBehaviour : public ScriptedPlayableBehaviour, InteractAnimationPlayableFields {
  void FirstFrame(SceneObject& playerData) override {
    ScriptedPlayableBehaviour::FirstFrame(playerData);
    if (_character) _character->GetAnimationBehaviour()->SetIsInteracting(true, ClipSelector);
  }

  void onClipPaused() override {
    if (!_character) return;
    AnimationBehaviour& animation = *_character->GetAnimationBehaviour();
    animation.SetIsInteracting(false, ClipSelector);
    for (const auto layer : {AnimationLayer::CombatBaseMoveOverride, AnimationLayer::RelaxedSyncMoveOverride})
      animation.GetAnimator()->setLayerWeight(static_cast<int>(layer), 0);
  }
};

struct TeleportToPlayableFields {
  CastMember Destination;
};

class TeleportToPlayableBehaviour : public ScriptedPlayableBehaviour, TeleportToPlayableFields {
  void FirstFrame(SceneObject& playerData) override {
    ScriptedPlayableBehaviour::FirstFrame(playerData);
    if (!_character) return;
    const Vec3 start = _character->transform().position(), destination = Destination->position();
    MovementBehaviour& movement = *_character->GetMovementBehaviour();
    movement.setEnabled(false);  // It puts the character on the navigation mesh when it is enabled.
    _character->transform().setPosition(destination);
    movement.setEnabled(true);
    if (distanceBetween(start, destination) > kFarthestPan) CutTo(*_character);
  }

  // On the way there, nobody would see the character.
  static void CutTo(const CharacterBase& character) {
    for (RigCamera* camera : Scenes::findAll<RigCamera>())
      if (camera->follow && camera->follow->object().findAbove<CharacterBase>() == &character) camera->cut();
    for (CameraRig* rig : Scenes::findAll<CameraRig>()) rig->cut();
  }

  static constexpr float kFarthestPan = 5;
};

}  // namespace Tessarin

template struct reflect::Class<Tessarin::CharacterTrack, engine::Track>;
template struct reflect::Class<Tessarin::MoveToPlayableBehaviour, Tessarin::PausePlayableBehaviour,
                               Tessarin::MoveToPlayableFields>;
template struct reflect::Class<Tessarin::RotateTowardsPlayableBehaviour, Tessarin::PausePlayableBehaviour,
                               Tessarin::RotateTowardsPlayableFields>;
template struct reflect::Class<Tessarin::PlayAnimationPlayableBehaviour, Tessarin::PausePlayableBehaviour,
                               Tessarin::PlayAnimationPlayableFields>;
template struct reflect::Class<Tessarin::UseAbilityPlayableBehaviour, Tessarin::PausePlayableBehaviour,
                               Tessarin::UseAbilityPlayableFields>;
template struct reflect::Class<Tessarin::InteractAnimationPlayableBehaviour, engine::ClipBehaviour,
                               Tessarin::InteractAnimationPlayableFields>;
template struct reflect::Class<Tessarin::TeleportToPlayableBehaviour, engine::ClipBehaviour,
                               Tessarin::TeleportToPlayableFields>;
