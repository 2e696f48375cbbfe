#pragma once
#include "engine/scene/Component.h"

namespace engine {

// Stands beside a camera. While it is switched off, the camera's picture has no post-processing.
class PostProcessLayer : public Component {};

}  // namespace engine
