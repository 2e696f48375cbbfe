/*
 * Connects a clip's entry with the loading of its asset, and resets settings that a type of
 * animation doesn't use.
 */
#include "Data/Animation/AnimationClipInfo.h"

namespace Tessarin {

AssetReferenceToLoad<AnimationClip> BaseAnimationClipInfo::GetAssetReferenceToLoad(Ref<const Asset> owner) {
  const auto set = [this, owner = std::move(owner)](Ref<AnimationClip> clip) {
    // The lambda keeps the address of this entry, so the owner is checked before anything is
    // written. The entry must not move in the meantime.
    if (owner) Clip = std::move(clip);
  };
  return {Value, set, [set] { set(nullptr); }};
}

void AnimationClipInfo::Normalise(AnimationClipType clipsType) {
  using enum AnimationClipType;
  const auto isOneOf = [clipsType](auto... types) { return ((clipsType == types) || ...); };
  const bool isPartOfAction = isOneOf(Ability, Interact, Interrupted);
  if (isPartOfAction || isOneOf(Damaged, KneeDown, Revive, KnockedOut, Spawn))
    Stance = AnimationClipStance::Both;
  if (isPartOfAction) return;

  // A Spawn clip with SpawnFromAbove and the phase In keeps its selector, loses its phase and
  // takes control of the lower body.
  Phase = AnimationClipPhase::None;
  PlayMode = PlayClipMode::PlayOnce;
  if (!isOneOf(KnockedOut, Spawn, OptionalAction)) Selector = AnimationClipSelector::Default;
  if (isOneOf(KneeDown, Revive, KnockedOut, Spawn, IdleBreak)) IsTakingControlOfLowerBody = true;
  if (clipsType == Damaged) IsTakingControlOfLowerBody = false;
}

}  // namespace Tessarin
