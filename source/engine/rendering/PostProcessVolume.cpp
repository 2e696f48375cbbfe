/*
 * Chooses which effects a volume shows: its runtime copy, else the shared profile's, else none.
 */
#include "engine/rendering/PostProcessVolume.h"

#include "engine/reflection/Class.h"
#include "engine/rendering/PostProcessLayer.h"

template struct reflect::Class<engine::PostProcessProfile, engine::Asset, engine::PostEffects>;
template struct reflect::Class<engine::PostProcessLayer, engine::Component>;
template struct reflect::Class<engine::PostProcessVolume, engine::Component, engine::PostProcessVolumeFields>;

namespace engine {

PostEffects& PostProcessVolume::runtimeProfile() {
  // effects() still reads the shared profile here, because the copy is empty. Later changes to
  // that profile no longer reach this volume until the copy is destroyed.
  if (!runtimeProfile_) runtimeProfile_ = effects();
  return *runtimeProfile_;
}

PostEffects PostProcessVolume::effects() const {
  if (runtimeProfile_) return *runtimeProfile_;
  if (sharedProfile) return static_cast<const PostEffects&>(*sharedProfile);
  return {};
}

}  // namespace engine
