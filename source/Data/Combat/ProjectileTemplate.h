#pragma once
#include "Data/Combat/AttackForeshadowConfiguration.h"
#include "Data/Templates/Database.h"
#include "engine/audio/Audio.h"
#include "engine/maths/Color.h"

namespace Tessarin {

// The names of a projectile's sounds. Posting an empty name does nothing.
struct ProjectileSoundEvents {
  Text FireEvent;        // Played on the attacker.
  Text StartRangeEvent;  // Played at the start of a burst.
  Text StopRangeEvent;
  Text DefaultImpactEvent;  // Played at the impact.

  void PostFireEvent(const Ref<SceneObject>& gameObject) const { Audio::postEvent(FireEvent, gameObject); }
  void PostStartRangeEvent(const Ref<SceneObject>& gameObject) const {
    Audio::postEvent(StartRangeEvent, gameObject);
  }
  void PostStopRangeEvent(const Ref<SceneObject>& gameObject) const {
    Audio::postEvent(StopRangeEvent, gameObject);
  }
  void PostImpactEvent(const Ref<SceneObject>& gameObject) const {
    Audio::postEvent(DefaultImpactEvent, gameObject);
  }
};

// The flash at the muzzle.
struct MuzzleDynamicLight {
  bool IsLightEnabled = false;
  Color LightColor = {1, 0.6f, 0, 1};
  float LightIntensity = 1.5f;
  float IntensityVariation = 0.45f;
  float LightDuration = 0.2f;  // Seconds.
};

struct ProjectileTemplateFields {
  AssetReference ProjectileAssetReference;
  ForeshadowData Foreshadow;
  // Each projectile gets its own warning, instead of one for the whole burst.
  bool IsForeshadowPerProjectile = false;
  std::int32_t InitialProjectilePoolCount = 4;
  ProjectileSoundEvents SoundEvents;
  MuzzleDynamicLight MuzzleLight;
};
struct ProjectileTemplate : Template, ProjectileTemplateFields {};

struct ProjectileDatabase : Database<ProjectileTemplate> {};

}  // namespace Tessarin
