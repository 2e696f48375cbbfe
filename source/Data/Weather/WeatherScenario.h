#pragma once
#include "Data/Tags/TagDatabase.h"
#include "engine/maths/Color.h"
#include "engine/maths/Vec2.h"
#include "engine/rendering/Material.h"
#include "engine/rendering/PostProcessProfile.h"
#include "engine/scene/SceneObject.h"

namespace Tessarin {

struct WeatherScenarioFields {
  std::int32_t Weight = 1;  // The weight among the scenarios that match. With 0 it is never chosen at random.
  // Gives the main light its direction. If the template has a light, its look is used, too.
  Ref<SceneObject> DirectionalLightTemplate;
  Color AmbientColor = {0.3f, 0.15f, 0.3f, 1};
  float CharacterRimIntensity = 0.5f;

  bool IsUsingFog = true;
  Color FogColor = {0, 0, 0, 0};
  float LinearFogStart = 0;
  float LinearFogEnds = 0;
  Ref<Material> FogPlaneMaterial;  // Used only on devices that are fast enough.

  List<Ref<SceneObject>> WeatherPrefabs;  // Objects such as rain and snow.
  bool IsUsingWind = false;
  Vec2 WindDirection;
  float WindSpeed = 0.015f;

  Ref<PostProcessProfile> PostProcessGlobalProfile;
  Color ScreenFilterColorOnVeryLowEnds = Color::white;

  // Values for mixing the ambient sounds.
  float RainIntensityRTCP = 0;
  float ThunderIntensityRTCP = 0;
  float WindIntensityRTCP = 0;
  float DayNightCycleRTCP = 0;
};

// The weather and the light of a mission. The tags say for which biomes it is suitable.
struct WeatherScenario : TaggableTemplate, WeatherScenarioFields {
 protected:
  void validate() override;
};

class WeatherDatabase : public TagDatabase<WeatherScenario> {
 public:
  const WeatherScenario* GetDefaultScenario() const;  // Returns the first one, or null when there are none.

  // Appends the scenarios that have all these tags, or all scenarios when the list is empty then. With an id,
  // scenarios that were in the list before are removed unless they have the tags, too. Without an id, the
  // tags are ignored.
  void GetScenariosByTagMask(std::int32_t tagMask, const Text& maskId,
                             std::vector<const WeatherScenario*>& listToFill) const;
};

}  // namespace Tessarin
