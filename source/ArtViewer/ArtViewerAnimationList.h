#pragma once
#include "engine/animation/AnimationClip.h"
#include "engine/scene/Component.h"

namespace Tessarin {

struct ArtViewerAnimationListFields {
  List<Ref<AnimationClip>> Animations;
};

// Stands on a model of the art viewer. These clips are offered in place of those of the model's graph.
class ArtViewerAnimationList final : public Component, public ArtViewerAnimationListFields {};

}  // namespace Tessarin
