#pragma once
#include "Utilities/Collections/Weighted.h"
#include "engine/assets/AssetReference.h"
#include "engine/rendering/ParticleEffect.h"

namespace Tessarin {

enum class FXRemoveTypes { UseLongestFXDuration, UseTimer, DoNotRemove };
enum class VFXStopBehavior { StopEmitting, StopEmittingAndClear };

struct VFXFields {
  Ref<ParticleEffect> _particleSystem;  // If null, the one on the same object.
  FXRemoveTypes _fxRemoveType = FXRemoveTypes::UseLongestFXDuration;
  float _removeTimer = -1;  // Seconds, for UseTimer.
};

// Removes the effect on its object when its time is over. The time restarts whenever the object is activated.
// With 0 or less the effect never ends.
class VFX : public Component, VFXFields {
 public:
  const Ref<ParticleEffect>& GetParticleSystem() const { return _particleSystem; }
  void Play();
  void Stop(VFXStopBehavior behavior = VFXStopBehavior::StopEmitting);

  // Returns the object to its pool, or destroys it. An effect that is part of a pooled object is kept.
  void RemoveVFX();
  int GetTimesRemoved() const { return _timesRemoved; }  // Distinguishes the uses of a pooled effect.

 protected:
  void onCreated() override;
  void onEnabled() override;
  void onUpdate() override;

 private:
  float GetLongestDuration();

  float _timeRemaining = 0;
  float _longestDuration = 0;  // 0 if it is not measured yet.
  int _timesRemoved = 0;
};

using WeightedVFX = Weighted<Ref<VFX>>;
using WeightedVFXRef = Weighted<AssetReference>;

}  // namespace Tessarin
