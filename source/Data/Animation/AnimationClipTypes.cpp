#include "Data/Animation/AnimationClipTypes.h"

#include "Utilities/Animation/CharacterAnimationUtils.h"
#include "engine/text/Format.h"

namespace Tessarin {

using enum AnimationClipType;

std::string GetAnimationClipKeyName(CharacterStance characterStance, AnimationClipType animationClipType) {
  return format("{0}-{1}", characterStance, animationClipType);
}

std::span<const AnimationClipType> GetAnimationClipTypes(std::int32_t stateId) {
  // Most states are called like the one type that they play.
  static constexpr AnimationClipType single[] = {Ability, IdleBreak, Interact,       KnockedOut, KneeDown,
                                                 Revive,  Spawn,     OptionalAction, Damaged,    Interrupted};
  static constexpr AnimationClipType move[] = {Idle,           RotateLeft,       RotateRight,
                                               RunForward,     RunForwardLeft,   RunForwardRight,
                                               WalkBackward,   WalkBackwardLeft, WalkBackwardRight,
                                               WalkForward,    WalkForwardLeft,  WalkForwardRight,
                                               WalkStrafeLeft, WalkStrafeRight,  Sprint};
  if (stateId == CharacterAnimationUtils::State::Move) return move;
  for (const AnimationClipType& type : single)
    if (stateId == nameHash(reflect::nameOf(type))) return {&type, 1};
  return {};
}

}  // namespace Tessarin
