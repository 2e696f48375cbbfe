#pragma once
#include "engine/rendering/Material.h"
#include "engine/scene/Component.h"

// What the game says about light. The display's sun has one fixed direction; display/Atmosphere.h tells what shows of
// colours and fog. The rest is only remembered.
namespace engine {

enum class LightKind : std::uint8_t { Directional, Point, Spot };
enum class LightShadows : std::uint8_t { None, Hard, Soft };

struct LightFields {
  LightKind kind = LightKind::Point;
  Color color = Color::white;
  float intensity = 1;
  LightShadows shadows = LightShadows::None;
  std::uint32_t layerMask = ~0U;  // A bit for each layer that it shines on.
};

class Light : public Component, public LightFields {};

enum class AmbientMode : std::uint8_t { Skybox, Flat };
enum class FogMode : std::uint8_t { Linear, Exponential };

struct Fog {
  bool enabled = false;
  FogMode mode = FogMode::Linear;
  Color color{0.5f, 0.5f, 0.5f};
  float start = 0, end = 300;  // Metres from the camera.
};

struct Lightmap {
  Ref<Texture> color, shadowMask;
};

// The light of all scenes together.
struct Lighting {
  static Lighting& current();

  AmbientMode ambientMode = AmbientMode::Skybox;
  Color ambientColor{0.2f, 0.2f, 0.2f};
  Fog fog;
  Ref<Material> skybox;
  std::vector<Lightmap> lightmaps;
};

}  // namespace engine
