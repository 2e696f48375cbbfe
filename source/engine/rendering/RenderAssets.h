#pragma once
#include "engine/rendering/Material.h"
#include "engine/rendering/Mesh.h"
#include "engine/rendering/PostProcessProfile.h"

namespace engine {

class CameraNoiseProfile : public Asset {};  // how a camera shakes

}  // namespace engine
