#pragma once
#include "engine/rendering/PostProcessProfile.h"
#include "engine/scene/Component.h"

namespace engine {

struct PostProcessVolumeFields {
  Ref<PostProcessProfile> sharedProfile;
  bool global = true;  // The display ignores a volume that is not global.
};

// Applies the effects of a profile to the picture while it is active and enabled.
class PostProcessVolume : public Component, public PostProcessVolumeFields {
 public:
  // Returns the volume's own copy of the shared profile's effects. The first call makes it, and from then on
  // the copy counts.
  PostEffects& runtimeProfile();
  void destroyRuntimeProfile() { runtimeProfile_.reset(); }

  // Returns the copy if there is one, or else the shared profile's effects. Makes no copy.
  PostEffects effects() const;

 private:
  std::optional<PostEffects> runtimeProfile_;
};

}  // namespace engine
