#pragma once
#include "engine/assets/Asset.h"

namespace engine {

// What a renderer would take. Nothing is drawn here: the game only hands these on.
class Mesh : public Asset {};
class Shader : public Asset {};
class Material : public Asset {};
class PostProcessProfile : public Asset {};
class CameraNoiseProfile : public Asset {};  // how a camera shakes

}  // namespace engine
