#include "Data/Animation/AnimationTemplate.h"

#include <ranges>

#include "Utilities/Collections/RandomUtils.h"
#include "engine/reflection/Class.h"

template struct reflect::Class<Tessarin::AnimationTemplate, Tessarin::Template,
                               Tessarin::AnimationTemplateFields>;

namespace Tessarin {
namespace {

bool Matches(const AnimationClipInfo& clip, CharacterStance stance, AnimationClipSelector selector,
             AnimationClipPhase phase) {
  const auto clipStance =
      stance == CharacterStance::Combat ? AnimationClipStance::Combat : AnimationClipStance::Relaxed;
  return (clip.Stance == AnimationClipStance::Both || clip.Stance == clipStance) &&
         clip.Selector == selector && (phase == AnimationClipPhase::None || clip.Phase == phase);
}

}  // namespace

const AnimationClipsByState* AnimationTemplate::TryGetStateClips(AnimationClipType animationClipType) const {
  const auto found = std::ranges::find(ClipsByState, animationClipType, &AnimationClipsByState::ClipsType);
  return found == ClipsByState.end() ? nullptr : found;
}

const AnimationClipInfo* AnimationTemplate::GetRandomClipInfo(AnimationClipType animationClipType,
                                                              CharacterStance characterStance,
                                                              AnimationClipSelector clipSelector,
                                                              AnimationClipPhase clipPhase) const {
  const AnimationClipsByState* clips = TryGetStateClips(animationClipType);
  if (!clips) return nullptr;
  return RandomUtils::Pick(clips->All | std::views::filter([&](const AnimationClipInfo& clip) {
                             const bool isWhole = clipPhase == AnimationClipPhase::Perform &&
                                                  clip.Phase == AnimationClipPhase::None;
                             return Matches(clip, characterStance, clipSelector,
                                            isWhole ? AnimationClipPhase::None : clipPhase);
                           }));
}

bool AnimationTemplate::HasAnimationClip(AnimationClipType animationClipType, CharacterStance characterStance,
                                         AnimationClipSelector clipSelector,
                                         AnimationClipPhase clipPhase) const {
  const AnimationClipsByState* clips = TryGetStateClips(animationClipType);
  return clips && std::ranges::any_of(clips->All, [&](auto& clip) {
           return Matches(clip, characterStance, clipSelector, clipPhase);
         });
}

std::vector<AssetReferenceToLoad<AnimationClip>> AnimationTemplate::GetAssetReferencesToLoad() {
  std::vector<AssetReferenceToLoad<AnimationClip>> references;
  for (AnimationClipsByState& clips : ClipsByState)
    for (AnimationClipInfo& clip : clips.All) references.push_back(clip.GetAssetReferenceToLoad(this));
  return references;
}

bool AnimationTemplate::AreAssetsLoaded() const {
  return std::ranges::all_of(ClipsByState, [](auto& clips) {
    return std::ranges::all_of(clips.All, [](auto& clip) { return bool(clip.Clip); });
  });
}

void AnimationTemplate::validate() {
  for (AnimationClipsByState& clips : ClipsByState)
    for (AnimationClipInfo& clip : clips.All) clip.Normalise(clips.ClipsType);
}

}  // namespace Tessarin
