#pragma once
#include "engine/rendering/Material.h"
#include "engine/scene/Component.h"

namespace engine {

struct ParticleEffectFields {
  float duration = 1;  // Seconds of game time.
  bool loops = false;
  bool playsWhenEnabled = true;

  // The display shows sparks that fly outwards and fade, once in each duration. Lengths are metres. The main
  // camera doesn't show the sparks of effects below a canvas.
  Color color = Color::white;
  std::int32_t count = 8;
  float reach = 1;
  float sparkRadius = 0.08f;
  Ref<Material> material;  // Tints the sparks.
};

// An effect that plays for its duration. Playing and stopping also reach the effects on the active objects below it.
class ParticleEffect : public Component, public ParticleEffectFields {
 public:
  void play();          // Does nothing while it is playing.
  void stop();          // It counts as stopped at once, but its sparks fly to their end.
  void stopAndClear();  // Also removes its sparks.
  void pause();         // Everything stands still until play().
  bool playing() const { return playing_; }

  // Returns how far the sparks have flown, from 0 to 1, or nullopt when there are none.
  std::optional<float> progress() const;

 protected:
  void onEnabled() override;
  void onDisabled() override;
  void onUpdate() override;

 private:
  void start();
  void clear();

  bool playing_ = false;
  bool paused_ = false;
  std::optional<float> time_;  // How long ago the sparks started.
};

}  // namespace engine
