#pragma once
#include "Data/Animation/AnimationClipTypes.h"
#include "Utilities/Assets/AssetReferenceToLoad.h"
#include "Utilities/Collections/Weighted.h"
#include "engine/animation/AnimationClip.h"
#include "engine/reflection/Members.h"

namespace Tessarin {

// One of the clips that a character can play in the same situation.
struct BaseAnimationClipInfo : Weighted<AssetReference> {
  Ref<AnimationClip> Clip;  // Set while the clip is loaded; never authored.
  using Fields = reflect::Derived<Weighted<AssetReference>, &BaseAnimationClipInfo::Clip>;

  // The owner reads null when it has been destroyed.
  AssetReferenceToLoad<AnimationClip> GetAssetReferenceToLoad(Ref<const Asset> owner);
};

struct AnimationClipInfo : BaseAnimationClipInfo {
  enum class PlayClipMode { PlayOnce, LoopedUntilManuallyStopped };

  float SpeedMultiplier = 1;
  AnimationClipStance Stance = AnimationClipStance::Both;
  AnimationClipSelector Selector = AnimationClipSelector::Default;
  AnimationClipPhase Phase = AnimationClipPhase::None;
  bool IsTakingControlOfLowerBody = false;
  PlayClipMode PlayMode = PlayClipMode::PlayOnce;
  bool IsPlayedOnAbilityCooldown = false;
  using Fields =
      reflect::Derived<BaseAnimationClipInfo, &AnimationClipInfo::SpeedMultiplier, &AnimationClipInfo::Stance,
                       &AnimationClipInfo::Selector, &AnimationClipInfo::Phase,
                       &AnimationClipInfo::IsTakingControlOfLowerBody, &AnimationClipInfo::PlayMode,
                       &AnimationClipInfo::IsPlayedOnAbilityCooldown>;

  float GetDefaultDuration() const { return Clip ? Clip->length() / SpeedMultiplier : 0; }  // Seconds.

  // Resets the fields that clips of this type don't use.
  void Normalise(AnimationClipType clipsType);
};

}  // namespace Tessarin
