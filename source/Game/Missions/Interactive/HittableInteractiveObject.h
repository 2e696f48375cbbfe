#pragma once
#include "Game/Combat/Attacks/IProjectileWeightProvider.h"
#include "Game/Missions/Interactive/InteractiveObject.h"

namespace Tessarin {

struct HittableInteractiveObjectFields {
  std::uint32_t _hitters = ShiftedLayerIds::Projectile;  // The layers whose colliders count as hits.
  bool _isHeavyDestructible = false;                     // It decides the layer and the navigation area.
};

// An obstacle that can be shot or run down. It needs a collider, and mostly a NavVolume.
class HittableInteractiveObject : public InteractiveObject, HittableInteractiveObjectFields {
 public:
  Event<const IProjectileWeightProvider*> OnHit;  // Null for a hitter without a weight, which isn't counted.

  std::uint32_t GetHitters() const { return _hitters; }
  // Of its whole life; a reset doesn't clear them.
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
