#include "Data/Animation/AnimationPreviewTemplate.h"

#include "Data/Animation/AnimationEventData.h"
#include "engine/reflection/Class.h"
#include "engine/text/Unicode.h"

template struct reflect::Class<Tessarin::AnimationPreviewTemplate, Tessarin::Template,
                               Tessarin::AnimationPreviewTemplateFields>;
template struct reflect::Class<Tessarin::AnimationEventData, engine::Asset>;
template struct reflect::Class<Tessarin::FireProjectileEventData, Tessarin::AnimationEventData>;
template struct reflect::Class<Tessarin::FXEventData, Tessarin::AnimationEventData,
                               Tessarin::FXEventDataFields>;

namespace Tessarin {
namespace {

void RouteEvents(AnimationClip& clip) {
  List<AnimationEvent> events = clip.events();
  for (AnimationEvent& event : events)
    if (isBlank(event.function))
      event.function = dynamic_cast<FXEventData*>(event.object.get()) ? "PlayFXData" : "IgnoreEvent";
  clip.setEvents(std::move(events));
}

}  // namespace

std::vector<AssetReferenceToLoad<AnimationClip>> AnimationPreviewTemplate::GetAssetReferencesToLoad() {
  std::vector<AssetReferenceToLoad<AnimationClip>> references;
  for (AnimationPreviewClip& each : PoseBreakClips) {
    auto& reference = references.emplace_back(each.GetAssetReferenceToLoad(this));
    reference.OnLoad = [onLoad = std::move(reference.OnLoad)](const Ref<AnimationClip>& clip) {
      RouteEvents(*clip);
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
  return _poseClip && std::ranges::all_of(PoseBreakClips, [](auto& each) { return bool(each.Clip); });
}

}  // namespace Tessarin
