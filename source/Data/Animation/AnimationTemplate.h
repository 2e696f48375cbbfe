#pragma once
#include "Data/Animation/AnimationClipInfo.h"
#include "Data/Templates/Template.h"
#include "Utilities/Assets/IEntityWithAssetReferencesToLoad.h"

namespace Tessarin {

struct AnimationClipsByState {
  Text Name;  // A label for designers.
  AnimationClipType ClipsType = AnimationClipType::Ability;
  List<AnimationClipInfo> All;
};

struct AnimationTemplate;

struct AnimationTemplateFields {
  // The clips of this template are used for each type and selector that has no clips here.
  Ref<AnimationTemplate> BasedOn;
  float MinIdleBreakWaitingInSeconds = 0;
  float MaxIdleBreakWaitingInSeconds = 5;
  List<AnimationClipsByState> ClipsByState;  // One entry for each type of animation.
};

// The clips of a character.
struct AnimationTemplate : Template,
                           IEntityWithAssetReferencesToLoad<AnimationClip>,
                           AnimationTemplateFields {
  // Returns null when there is none. For the phase Perform, clips for the whole ability may be chosen, too.
  const AnimationClipInfo* GetRandomClipInfo(AnimationClipType animationClipType,
                                             CharacterStance characterStance,
                                             AnimationClipSelector clipSelector,
                                             AnimationClipPhase clipPhase) const;
  // Clips for the whole ability don't count as Perform here. To include them, also ask for None.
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
