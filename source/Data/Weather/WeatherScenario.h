#pragma once
#include "Data/Tags/TagDatabase.h"
#include "engine/maths/Color.h"
#include "engine/maths/Vec2.h"
#include "engine/rendering/Material.h"
#include "engine/rendering/PostProcessProfile.h"
#include "engine/scene/SceneObject.h"

namespace Tessarin {

struct WeatherScenarioFields {
  std::int32_t Weight = 1;  // Its weight among the scenarios that fit; with 0 it is never drawn at random.
  // Gives the main light its direction and, with a light, its look.
  Ref<SceneObject> DirectionalLightTemplate;
  Color AmbientColor = {0.3f, 0.15f, 0.3f, 1};
  float CharacterRimIntensity = 0.5f;

  bool IsUsingFog = true;
  Color FogColor = {0, 0, 0, 0};
  float LinearFogStart = 0;
  float LinearFogEnds = 0;
  Ref<Material> FogPlaneMaterial;  // For devices that can afford it.

  List<Ref<SceneObject>> WeatherPrefabs;  // Rain, snow …
  bool IsUsingWind = false;
  Vec2 WindDirection;
  float WindSpeed = 0.015f;

  Ref<PostProcessProfile> PostProcessGlobalProfile;
  Color ScreenFilterColorOnVeryLowEnds = Color::white;

  // What the sounds of the surroundings are mixed by.
  float RainIntensityRTCP = 0;
  float ThunderIntensityRTCP = 0;
  float WindIntensityRTCP = 0;
  float DayNightCycleRTCP = 0;
};

// The weather and light of a mission. Its tags say which biomes it fits.
struct WeatherScenario : TaggableTemplate, WeatherScenarioFields {
 protected:
  void validate() override;
};

class WeatherDatabase : public TagDatabase<WeatherScenario> {
 public:
  const WeatherScenario* GetDefaultScenario() const;  // The first one; null when there is none.

  // Appends the scenarios that have all these tags, or all there are when the list is empty then. With an id,
  // those that were in the list before have to have them, too; without one, tags don't matter.
  void GetScenariosByTagMask(std::int32_t tagMask, const Text& maskId,
                             std::vector<const WeatherScenario*>& listToFill) const;
};

}  // namespace Tessarin
