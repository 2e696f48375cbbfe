#pragma once
#include "engine/animation/AnimationClip.h"
#include "engine/scene/Component.h"

namespace Tessarin {

struct ArtViewerAnimationListFields {
  List<Ref<AnimationClip>> Animations;
};

// On a model of the art viewer: the clips that it offers in place of those of the model's graph.
class ArtViewerAnimationList final : public Component, public ArtViewerAnimationListFields {};

}  // namespace Tessarin
