/*
 * Looks up a pair by the name of its original clip, to read or replace the clip that overrides it.
 */
#include "Data/Animation/AnimationClipOverrides.h"

namespace Tessarin {
namespace {

auto IsCalled(std::string_view keyName) {
  return [keyName](const AnimationClipOverrides::Pair& pair) {
    // Pairs whose original clip is null never match.
    return pair.Original && pair.Original->name() == keyName;
  };
}

}  // namespace

const AnimationClipOverrides::Pair* AnimationClipOverrides::Find(std::string_view keyName) const {
  const auto found = std::ranges::find_if(_pairs, IsCalled(keyName));
  return found == _pairs.end() ? nullptr : &*found;
}

void AnimationClipOverrides::Set(std::string_view keyName, Ref<AnimationClip> clip) {
  const auto found = std::ranges::find_if(_pairs, IsCalled(keyName));
  // The pair stays in its place, so pointers that Find returned stay valid.
  if (found != _pairs.end()) found->Override = std::move(clip);
}

}  // namespace Tessarin
