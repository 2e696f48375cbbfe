#pragma once
#include "Game/Combat/Attacks/IProjectileWeightProvider.h"
#include "Game/Missions/Interactive/InteractiveObject.h"

namespace Tessarin {

struct HittableInteractiveObjectFields {
  std::uint32_t _hitters = ShiftedLayerIds::Projectile;  // The layers whose colliders can hit it.
  bool _isHeavyDestructible = false;                     // Determines its layer and its navigation area.
};

// An obstacle that can be destroyed by projectiles or charging characters. It needs a collider, and usually a
// NavVolume.
class HittableInteractiveObject : public InteractiveObject, HittableInteractiveObjectFields {
 public:
  // Passes null for a hit without a weight, which is not counted.
  Event<const IProjectileWeightProvider*> OnHit;

  std::uint32_t GetHitters() const { return _hitters; }
  // Hits since its creation. A reset doesn't clear them.
  int GetNumberOfLightHits() const { return _numberOfLightHits; }
  int GetNumberOfMediumHits() const { return _numberOfMediumHits; }
  int GetNumberOfHeavyHits() const { return _numberOfHeavyHits; }

  bool PrepareForBuild() override;

 protected:
  void onContactEnter(Collider& other) override;

 private:
  bool PrepareColliders();
  bool PrepareNavVolumes();

  int _numberOfLightHits = 0, _numberOfMediumHits = 0, _numberOfHeavyHits = 0;
};

}  // namespace Tessarin
