/*
 * Translates between types of clips and the names and states of the shared animator. The lists
 * that need reflection are built once, on first use, and the spans point into static storage, so
 * callers may keep them.
 */
#include "Data/Animation/AnimationClipTypes.h"

#include "Utilities/Animation/CharacterAnimationUtils.h"
#include "engine/text/Format.h"

namespace Tessarin {

std::string GetAnimationClipKeyName(CharacterStance characterStance, AnimationClipType animationClipType) {
  return format("{0}-{1}", characterStance, animationClipType);
}

std::span<const AnimationClipType> GetAllAnimationClipTypes() {
  static const auto all = [] {
    std::vector<AnimationClipType> types;
    // The numbers have gaps, such as 8, 9 and 32, which have no name and are skipped. Sprint must
    // remain the highest number, or later types would be missing.
    for (int number = 0; number <= static_cast<int>(AnimationClipType::Sprint); ++number)
      if (const auto type = static_cast<AnimationClipType>(number); !reflect::nameOf(type).empty())
        types.push_back(type);
    return types;
  }();
  return all;
}

std::span<const AnimationClipType> GetAnimationClipTypes(std::int32_t stateId) {
  using enum AnimationClipType;
  // Most states are called like the one type that they play.
  static constexpr AnimationClipType single[] = {Ability, IdleBreak, Interact,       KnockedOut, KneeDown,
                                                 Revive,  Spawn,     OptionalAction, Damaged,    Interrupted};
  static constexpr AnimationClipType move[] = {Idle,           RotateLeft,       RotateRight,
                                               RunForward,     RunForwardLeft,   RunForwardRight,
                                               WalkBackward,   WalkBackwardLeft, WalkBackwardRight,
                                               WalkForward,    WalkForwardLeft,  WalkForwardRight,
                                               WalkStrafeLeft, WalkStrafeRight,  Sprint};
  if (stateId == CharacterAnimationUtils::State::Move) return move;
  // Runs parallel to the array of types: stateIds[i] is the hash of the name of single[i]. The
  // hash of "Spawn", for example, is found at index 6 and gives a span of that one type.
  static const auto stateIds = [] {
    std::array<std::int32_t, std::size(single)> ids{};
    std::ranges::transform(single, ids.begin(), [](auto type) { return nameHash(reflect::nameOf(type)); });
    return ids;
  }();
  for (std::size_t i = 0; i < stateIds.size(); ++i)
    if (stateId == stateIds[i]) return {&single[i], 1};
  return {};
}

}  // namespace Tessarin
