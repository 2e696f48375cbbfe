#pragma once
#include "Data/Configurations/TweenerConfigurations.h"
#include "TechnicalArt/Tweeners/IDooberTweener.h"
#include "engine/tweens/Tween.h"

namespace engine {
class ParticleEffect;
class Rectangle;
}  // namespace engine

namespace Tessarin {

struct DooberPositionTweenerFields {
  Ref<Rectangle> _rectTransform;                // The Rectangle of the icon itself.
  Ref<ParticleEffect> _particleSystemRenderer;  // The trail of the icon; may be null.
};

// Moves its object from its place along a smooth path. It needs a configuration first.
class DooberPositionTweener : public Component, public IDooberTweener, DooberPositionTweenerFields {
 public:
  // Passes the configuration's id, if that is required. It is also raised for a flight that is killed,
  // because counters rely on one event for each flight.
  Event<const Text&> OnDooberFinished;

  void SetDooberConfig(Ref<const PositionTweenerConfiguration> config);
  const Ref<const PositionTweenerConfiguration>& GetConfig() const { return _config; }

  bool CanShowDoober(int amount) const;
  bool CanPlayDoober(const Transform* endTarget) const;  // Whether the icon has a target and isn't flying.
  // Returns the configuration's points, followed by the target's place as an anchored position of the icon.
  std::vector<Vec3> GetPositions(const Transform* endTarget);

  void PlayDoober() override { PlayDoober(GetPositions(nullptr)); }
  void PlayDoober(std::vector<Vec3> positions);  // Ends a running flight.
  void KillDoober() override;
  void ResetDoober() override { ResetDoober(nullptr); }
  void ResetDoober(const Transform* startTarget);  // Null uses the start in the configuration.

 protected:
  void onDestroyed() override { _currentDooberSequence.kill(); }

 private:
  bool MovesInWorld() const;
  float GetDuration(std::span<const Vec3> positions) const;
  void ProcessDooberComplete();
  void ReportEnd();

  Ref<const PositionTweenerConfiguration> _config;
  Tween _currentDooberSequence;
};

}  // namespace Tessarin
