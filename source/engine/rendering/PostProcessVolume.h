#pragma once
#include "engine/rendering/PostProcessProfile.h"
#include "engine/scene/Component.h"

namespace engine {

struct PostProcessVolumeFields {
  Ref<PostProcessProfile> sharedProfile;
  bool global = true;  // Only a global volume shows.
};

// Applies the effects of a profile to the picture while it is active and enabled.
class PostProcessVolume : public Component, public PostProcessVolumeFields {
 public:
  // The volume's private copy of the shared profile's effects, made at the first call. From then on the copy counts.
  PostEffects& runtimeProfile();
  void destroyRuntimeProfile() { runtimeProfile_.reset(); }

  // The copy, else the shared profile's effects, else none. It makes no copy.
  PostEffects effects() const;

 private:
  std::optional<PostEffects> runtimeProfile_;
};

}  // namespace engine
