#pragma once
#include "engine/scene/Component.h"

namespace engine {

// Stands beside a camera. While it is switched off, that camera's picture stays without post-processing.
class PostProcessLayer : public Component {};

}  // namespace engine
