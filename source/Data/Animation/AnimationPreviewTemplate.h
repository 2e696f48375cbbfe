#pragma once
#include "Data/Animation/AnimationClipInfo.h"
#include "Data/Templates/Template.h"
#include "Utilities/Assets/IEntityWithAssetReferencesToLoad.h"

namespace Tessarin {

struct AnimationPreviewClip : BaseAnimationClipInfo {
  bool IsPlayedFirst = false;
  using Fields = reflect::Derived<BaseAnimationClipInfo, &AnimationPreviewClip::IsPlayedFirst>;
};

struct AnimationPreviewTemplateFields {
  AssetReference PoseAnimationClip;
  List<AnimationPreviewClip> PoseBreakClips;
  float MinWaitingTimeForPoseBreak = 1;  // Seconds.
  float MaxWaitingTimeForPoseBreak = 8;
};

// The poses of a character in the screens outside missions.
class AnimationPreviewTemplate : public Template,
                                 public IEntityWithAssetReferencesToLoad<AnimationClip>,
                                 public AnimationPreviewTemplateFields {
 public:
  const Ref<AnimationClip>& GetPoseClip() const { return _poseClip; }  // Null unless the clip is loaded.

  // Events with effects in a pose break are sent to PlayFXData when it is loaded. The others are ignored.
  std::vector<AssetReferenceToLoad<AnimationClip>> GetAssetReferencesToLoad() override;
  bool AreAssetsLoaded() const override;

 private:
  Ref<AnimationClip> _poseClip;
};

}  // namespace Tessarin
