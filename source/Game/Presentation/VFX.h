#pragma once
#include "Utilities/Collections/Weighted.h"
#include "engine/assets/AssetReference.h"
#include "engine/rendering/ParticleEffect.h"

namespace Tessarin {

enum class FXRemoveTypes { UseLongestFXDuration, UseTimer, DoNotRemove };
enum class VFXStopBehavior { StopEmitting, StopEmittingAndClear };

struct VFXFields {
  Ref<ParticleEffect> _particleSystem;  // Null: the one on its own object.
  FXRemoveTypes _fxRemoveType = FXRemoveTypes::UseLongestFXDuration;
  float _removeTimer = -1;  // Seconds, for UseTimer.
};

// Stands on an effect's object and removes it when its time is up. The time starts anew whenever the object is
// switched on; one of 0 or less never ends.
class VFX : public Component, VFXFields {
 public:
  const Ref<ParticleEffect>& GetParticleSystem() const { return _particleSystem; }
  void Play();
  void Stop(VFXStopBehavior behavior = VFXStopBehavior::StopEmitting);

  // Returns the object to its pool, or destroys it. An effect that is a part of a pooled object stays.
  void RemoveVFX();
  int GetTimesRemoved() const { return _timesRemoved; }  // Tells one use of a pooled effect from the next.

 protected:
  void onCreated() override;
  void onEnabled() override;
  void onUpdate() override;

 private:
  float GetLongestDuration();

  float _timeRemaining = 0;
  float _longestDuration = 0;  // 0: not measured yet.
  int _timesRemoved = 0;
};

using WeightedVFX = Weighted<Ref<VFX>>;
using WeightedVFXRef = Weighted<AssetReference>;

}  // namespace Tessarin
