#pragma once
#include "engine/rendering/Material.h"
#include "engine/scene/Component.h"

// The light settings of the game. The display's sun has one fixed direction; display/Atmosphere.h explains
// which colours and what fog are visible. The rest is only remembered.
namespace engine {

enum class LightKind : std::uint8_t { Directional, Point, Spot };
enum class LightShadows : std::uint8_t { None, Hard, Soft };

struct LightFields {
  LightKind kind = LightKind::Point;
  Color color = Color::white;
  float intensity = 1;
  LightShadows shadows = LightShadows::None;
  float shadowStrength = 1;
  std::int32_t shadowResolution = -1;  // -1 leaves it to the quality settings.
  std::uint32_t layerMask = ~0U;       // One bit for each layer that it lights.
};

class Light : public Component, public LightFields {};

// Reflects its surroundings. The display draws no reflections, so this is only remembered.
class ReflectionProbe : public Component {};

enum class AmbientMode : std::uint8_t { Skybox, Flat };
enum class FogMode : std::uint8_t { Linear, Exponential, ExponentialSquared };

struct Fog {
  bool enabled = false;
  FogMode mode = FogMode::Linear;
  Color color{0.5f, 0.5f, 0.5f};
  float start = 0, end = 300;  // Metres from the camera.
  float density = 0.01f;       // Used by the other modes.
};

struct Lightmap {
  Ref<Texture> color, shadowMask;
};

// The light of all scenes.
struct Lighting {
  static Lighting& current();

  AmbientMode ambientMode = AmbientMode::Skybox;
  Color ambientColor{0.2f, 0.2f, 0.2f};
  float ambientIntensity = 1;
  float reflectionIntensity = 1;
  Fog fog;
  Ref<Material> skybox;
  std::vector<Lightmap> lightmaps;
};

}  // namespace engine
