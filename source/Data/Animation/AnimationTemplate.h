#pragma once
#include "Data/Animation/AnimationClipInfo.h"
#include "Data/Templates/Template.h"
#include "Utilities/Assets/IEntityWithAssetReferencesToLoad.h"

namespace Tessarin {

struct AnimationClipsByState {
  Text Name;  // Only a label for the authors.
  AnimationClipType ClipsType = AnimationClipType::Ability;
  List<AnimationClipInfo> All;
};

struct AnimationTemplate;

struct AnimationTemplateFields {
  // Where it has no clip of a type and selector, it gets those of this template.
  Ref<AnimationTemplate> BasedOn;
  float MinIdleBreakWaitingInSeconds = 0;
  float MaxIdleBreakWaitingInSeconds = 5;
  List<AnimationClipsByState> ClipsByState;  // One entry for each type of animation.
};

// The clips of a character.
struct AnimationTemplate : Template,
                           IEntityWithAssetReferencesToLoad<AnimationClip>,
                           AnimationTemplateFields {
  // Null when there is none. For the phase Perform, clips that cover a whole ability may be chosen, too.
  const AnimationClipInfo* GetRandomClipInfo(AnimationClipType animationClipType,
                                             CharacterStance characterStance,
                                             AnimationClipSelector clipSelector,
                                             AnimationClipPhase clipPhase) const;
  // Here they don't count as Perform: ask again for None.
  bool HasAnimationClip(AnimationClipType animationClipType, CharacterStance characterStance,
                        AnimationClipSelector clipSelector, AnimationClipPhase clipPhase) const;
  const AnimationClipsByState* TryGetStateClips(AnimationClipType animationClipType) const;

  std::vector<AssetReferenceToLoad<AnimationClip>> GetAssetReferencesToLoad() override;
  bool AreAssetsLoaded() const override;

 protected:
  void validate() override;

 private:
  void AdoptMissingClips(const AnimationClipsByState& offered);
};

}  // namespace Tessarin
