/*
 * Lists the clips of a preview for loading and tells whether they have all arrived. A loaded pose
 * break has its events named before the clip is stored in its entry, whereas the pose clip goes
 * straight to a private field.
 */
#include "Data/Animation/AnimationPreviewTemplate.h"

#include "Data/Animation/AnimationEventData.h"
#include "engine/reflection/Class.h"

template struct reflect::Class<Tessarin::AnimationPreviewTemplate, Tessarin::Template,
                               Tessarin::AnimationPreviewTemplateFields>;

namespace Tessarin {

std::vector<AssetReferenceToLoad<AnimationClip>> AnimationPreviewTemplate::GetAssetReferencesToLoad() {
  std::vector<AssetReferenceToLoad<AnimationClip>> references;
  for (AnimationPreviewClip& each : PoseBreakClips) {
    auto& reference = references.emplace_back(each.GetAssetReferenceToLoad(this));
    // The clip must not be null here. Clearing an entry doesn't come this way, since that function
    // calls the original setter directly.
    reference.OnLoad = [onLoad = std::move(reference.OnLoad)](const Ref<AnimationClip>& clip) {
      NameUnnamedEvents(*clip);
      onLoad(clip);
    };
  }
  if (PoseAnimationClip.valid()) {
    const auto set = [self = Ref(this)](Ref<AnimationClip> clip) {
      if (self) self->_poseClip = std::move(clip);
    };
    references.push_back({PoseAnimationClip, set, [set] { set(nullptr); }});
  }
  return references;
}

bool AnimationPreviewTemplate::AreAssetsLoaded() const {
  // The pose clip is required, while an empty list of pose breaks counts as loaded.
  return _poseClip && std::ranges::all_of(PoseBreakClips, [](auto& each) { return bool(each.Clip); });
}

}  // namespace Tessarin
