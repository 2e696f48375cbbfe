/*
 * Controls a particle effect and ends it after a set time or its longest duration.
 */
#include "Game/Presentation/VFX.h"

#include "Utilities/Pooling/Poolable.h"
#include "engine/scene/SceneObject.h"

template struct reflect::Class<Tessarin::VFX, engine::Component, Tessarin::VFXFields>;

namespace Tessarin {

void VFX::onCreated() {
  if (!_particleSystem) _particleSystem = object().find<ParticleEffect>();
}

void VFX::onEnabled() {
  if (_fxRemoveType == FXRemoveTypes::UseTimer) _timeRemaining = _removeTimer;
  if (_fxRemoveType == FXRemoveTypes::UseLongestFXDuration) _timeRemaining = GetLongestDuration();
}

void VFX::onUpdate() {
  // A time of 0 never runs out, so such an effect is not removed here.
  if (_fxRemoveType == FXRemoveTypes::DoNotRemove || _timeRemaining <= 0) return;
  _timeRemaining -= Loop::delta();
  if (_timeRemaining <= 0) RemoveVFX();
}

float VFX::GetLongestDuration() {
  // Measured once and then kept; 0 means that no duration was found yet.
  if (_longestDuration == 0)
    for (const ParticleEffect* effect : object().findAllBelow<ParticleEffect>())
      _longestDuration = std::max(_longestDuration, effect->duration);
  return _longestDuration;
}

void VFX::Play() {
  if (_particleSystem) _particleSystem->play();
}

void VFX::Stop(VFXStopBehavior behavior) {
  if (!_particleSystem) return;
  behavior == VFXStopBehavior::StopEmitting ? _particleSystem->stop() : _particleSystem->stopAndClear();
}

void VFX::RemoveVFX() {
  // Counted before the object goes, so that OwnedFX can tell that this use has ended.
  ++_timesRemoved;
  if (auto* poolable = object().find<Poolable>())
    poolable->ReturnToPool();
  else if (!object().findAbove<Poolable>())
    object().destroy();
}

}  // namespace Tessarin
