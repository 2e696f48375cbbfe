/*
 * Puts a character's clips into its animator by overriding the placeholder clip of each slot.
 * Attach has to come first, because it finds the placeholders by their names.
 */
#include "Game/AI/Behaviours/EquippedClips.h"

#include "Data/Animation/AnimationClipInfo.h"
#include "engine/animation/Animator.h"

namespace Tessarin {

void EquippedClips::Attach(Animator& animator) {
  // The table from name to slot is the same for all characters, so it is built once, at the first
  // call.
  static const auto slotsByName = [] {
    std::map<std::string, std::size_t, std::less<>> slots;
    for (const CharacterStance stance : kCharacterStances)
      for (const AnimationClipType type : GetAllAnimationClipTypes())
        slots[GetAnimationClipKeyName(stance, type)] = IndexOf(stance, type);
    return slots;
  }();
  _animator = &animator;
  for (const Animator::ClipOverride& pair : animator.overrides())
    if (const auto found = slotsByName.find(pair.original->name()); found != slotsByName.end())
      _slots[found->second].Placeholder = pair.original;
}

void EquippedClips::Equip(CharacterStance stance, AnimationClipType type, const AnimationClipInfo* info) {
  // The info is stored even if the graph has no placeholder for this slot, so Get still returns
  // it.
  _slots[IndexOf(stance, type)].Info = info;
  Substitute(stance, type, info);
}

void EquippedClips::Substitute(CharacterStance stance, AnimationClipType type,
                               const AnimationClipInfo* info) {
  const Animator::ClipOverride pair{At(stance, type).Placeholder, info ? info->Clip : nullptr};
  // A slot that the graph doesn't have keeps a null placeholder and is skipped.
  if (pair.original) _animator->setOverrides({&pair, 1});
}

}  // namespace Tessarin
