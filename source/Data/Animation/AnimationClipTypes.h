#pragma once

namespace Tessarin {

// What a character does during a clip.
enum class AnimationClipType {
  Ability = 0,
  Damaged = 1,
  Idle = 2,
  IdleBreak = 3,
  Interact = 4,
  KneeDown = 5,
  KnockedOut = 6,
  RunForward = 7,
  Revive = 10,
  Interrupted = 11,
  Spawn = 12,
  RunForwardLeft = 19,
  RunForwardRight = 20,
  OptionalAction = 21,
  WalkForward = 22,
  WalkBackward = 23,
  WalkStrafeLeft = 24,
  WalkStrafeRight = 25,
  WalkBackwardLeft = 26,
  WalkBackwardRight = 27,
  WalkForwardLeft = 28,
  WalkForwardRight = 29,
  RotateLeft = 30,
  RotateRight = 31,
  Sprint = 33
};

// The ability or special action to which the clip belongs.
enum class AnimationClipSelector {
  Default = 0,
  BaseAttack = 1,
  Ability1 = 2,
  Ability2 = 3,
  Ability3 = 4,
  Ability4 = 7,
  Ability5 = 8,
  Ability6 = 9,
  Ability7 = 10,
  Ability8 = 11,
  Ability9 = 12,
  Ability10 = 13,
  Stun = 14,
  PushedBackward = 15,
  OpenDoor = 16,
  JumpFromCover = 17,
  SpawnRunningIn = 18,
  SpawnFromAbove = 19,
  Climb = 20,
  Victory = 21,
  Summon = 22,
  Standing = 23,
  CritReactForward = 24,
  CritReactBackward = 25,
  PushedForward = 26,
  Dash = 27,
  AliveToKnockedOut = 28,
  KneeDownToKnockedOut = 29,
  LoopedKnockedOut = 30,
  Ability11 = 31,
  Ability12 = 32,
  Ability13 = 33,
  Ability14 = 34,
  Ability15 = 35,
  Ability16 = 36,
  Ability17 = 37,
  Ability18 = 38,
  Ability19 = 39,
  Ability20 = 40,
  Fear = 41
};

enum class CharacterStance { Combat, Relaxed };
inline constexpr CharacterStance kCharacterStances[] = {CharacterStance::Combat, CharacterStance::Relaxed};
enum class AnimationClipStance { Both, Combat, Relaxed };  // The stances in which a clip is played.

// The phase of an ability; None stands for the whole ability.
enum class AnimationClipPhase { None, In, Perform, Out };

enum class AnimationLayer {
  CombatBase,
  RelaxedSync,
  CombatBaseMoveOverride,
  RelaxedSyncMoveOverride,
  CombatBaseDamagedAdditive,
  RelaxedSyncDamagedAdditive
};

// Returns the name of the clip in the shared animator that a character's own clip replaces: "Combat-Ability".
std::string GetAnimationClipKeyName(CharacterStance characterStance, AnimationClipType animationClipType);

std::span<const AnimationClipType> GetAllAnimationClipTypes();
// Returns the types of clips that can be played in a state of that animator, by the state's hash. Empty for
// an unknown state.
std::span<const AnimationClipType> GetAnimationClipTypes(std::int32_t stateId);

}  // namespace Tessarin
