#pragma once
#include "Data/Combat/AttackForeshadowConfiguration.h"
#include "Data/Templates/Database.h"
#include "engine/maths/Color.h"

namespace Tessarin {

// AudioController::PostEvent() posts them; without a name it is silent.
struct ProjectileSoundEvents {
  Text FireEvent;        // on the attacker
  Text StartRangeEvent;  // of a burst
  Text StopRangeEvent;
  Text DefaultImpactEvent;  // on what has hit
};

// The flash at the muzzle.
struct MuzzleDynamicLight {
  bool IsLightEnabled = false;
  Color LightColor = {1, 0.6f, 0, 1};
  float LightIntensity = 1.5f;
  float IntensityVariation = 0.45f;
  float LightDuration = 0.2f;  // seconds
};

struct ProjectileTemplateFields {
  AssetReference ProjectileAssetReference;
  ForeshadowData Foreshadow;
  bool IsForeshadowPerProjectile = false;  // instead of one for a burst
  std::int32_t InitialProjectilePoolCount = 4;
  ProjectileSoundEvents SoundEvents;
  MuzzleDynamicLight MuzzleLight;
};
struct ProjectileTemplate : Template, ProjectileTemplateFields {};

struct ProjectileDatabase : Database<ProjectileTemplate> {};

}  // namespace Tessarin
