/*
 * Chooses a character's clips by type, stance, selector and phase, and completes the lists with
 * clips from the templates on which this one is based. Validation copies what is missing into this
 * template, so lookups and loading search its own lists and don't follow BasedOn. Loading fills
 * the entries through callbacks that keep their addresses; the lists must therefore not change
 * while those callbacks are in use.
 */
#include "Data/Animation/AnimationTemplate.h"

#include <ranges>
#include <set>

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
  // When None is requested, a clip of any phase matches.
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
                             // For Perform, a clip of the phase None is compared as if None had
                             // been requested, so it passes. Clips of In and Out still fail.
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

void AnimationTemplate::AdoptMissingClips(const AnimationClipsByState& offered) {
  // The new entry has to be added first, because that can move the others; only then is the
  // reference to the list taken.
  if (!TryGetStateClips(offered.ClipsType)) ClipsByState.push_back({offered.Name, offered.ClipsType});
  List<AnimationClipInfo>& clips =
      std::ranges::find(ClipsByState, offered.ClipsType, &AnimationClipsByState::ClipsType)->All;
  // Selectors are compared with the list as it was before. If the base offers three clips for
  // Ability1 and there is none here, all three are taken; in the growing list, the second would
  // count as present. Stance and phase don't matter: one own clip for Combat also keeps out
  // Relaxed ones with its selector.
  const List<AnimationClipInfo> own = clips;
  for (AnimationClipInfo clip : offered.All) {
    if (std::ranges::count(own, clip.Selector, &AnimationClipInfo::Selector) > 0) continue;
    clip.Clip = nullptr;  // Each template loads and releases its clips by itself.
    clips.push_back(std::move(clip));
  }
}

// Follows the whole chain of bases, because a base may not have taken over the clips of its own base yet.
void AnimationTemplate::validate() {
  // Bases are visited from the nearest to the farthest, so a nearer one's clips take precedence.
  // The set ends a circle: with A based on B and B on A, the walk stops when it returns to A. That
  // also keeps a template from reading the list that it is extending.
  std::set<const AnimationTemplate*> seen{this};
  for (const AnimationTemplate* base = BasedOn.get(); base && seen.insert(base).second;
       base = base->BasedOn.get())
    for (const AnimationClipsByState& clips : base->ClipsByState) AdoptMissingClips(clips);

  // This comes last so that adopted clips are normalised, too.
  for (AnimationClipsByState& clips : ClipsByState)
    for (AnimationClipInfo& clip : clips.All) clip.Normalise(clips.ClipsType);
}

}  // namespace Tessarin
