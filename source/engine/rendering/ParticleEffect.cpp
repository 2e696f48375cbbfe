/*
 * Runs the clock of an effect. playing_ says whether it was asked to play, while time_ exists as
 * long as there are sparks, so the two can differ after stop(). Each public command is passed to
 * the effects found below the object.
 */
#include "engine/rendering/ParticleEffect.h"

#include "engine/maths/Scalar.h"
#include "engine/reflection/Class.h"
#include "engine/scene/SceneObject.h"

template struct reflect::Class<engine::ParticleEffect, engine::Component, engine::ParticleEffectFields>;

namespace engine {

void ParticleEffect::play() {
  for (ParticleEffect* effect : object().findAllBelow<ParticleEffect>()) effect->start();
}

void ParticleEffect::stop() {
  for (ParticleEffect* effect : object().findAllBelow<ParticleEffect>()) effect->playing_ = false;
}

void ParticleEffect::stopAndClear() {
  for (ParticleEffect* effect : object().findAllBelow<ParticleEffect>()) effect->clear();
}

void ParticleEffect::pause() {
  for (ParticleEffect* effect : object().findAllBelow<ParticleEffect>()) effect->paused_ = true;
}

std::optional<float> ParticleEffect::progress() const {
  if (!time_) return std::nullopt;
  return inverseLerp(0, duration, *time_);
}

void ParticleEffect::start() {
  paused_ = false;
  // An effect that already plays keeps its time, so play() after pause() resumes it. A stopped one
  // starts again from 0, even if its sparks are still flying.
  if (activeAndEnabled() && !std::exchange(playing_, true)) time_ = 0;
}

void ParticleEffect::clear() {
  playing_ = false;
  time_.reset();
}

void ParticleEffect::onEnabled() {
  if (playsWhenEnabled) start();
}

void ParticleEffect::onDisabled() { clear(); }

void ParticleEffect::onUpdate() {
  if (!time_ || paused_) return;
  *time_ += Loop::delta();
  if (*time_ < duration) return;
  // After stop() playing_ is false, so even a looping effect is cleared once it reaches its
  // duration.
  if (playing_ && loops)
    time_ = repeat(*time_, duration);
  else
    clear();
}

}  // namespace engine
