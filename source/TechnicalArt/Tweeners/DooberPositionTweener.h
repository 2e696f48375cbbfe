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
  Ref<Rectangle> _rectTransform;                // The icon's own.
  Ref<ParticleEffect> _particleSystemRenderer;  // Its trail; may be none.
};

// Flies its object from where it stands along a smooth path. Give it a configuration first.
class DooberPositionTweener : public Component, public IDooberTweener, DooberPositionTweenerFields {
 public:
  // With the configuration's id, if that asks for it. A flight that is killed reports too: counters rely on one
  // report for each flight.
  Event<const Text&> OnDooberFinished;

  void SetDooberConfig(Ref<const PositionTweenerConfiguration> config);
  const Ref<const PositionTweenerConfiguration>& GetConfig() const { return _config; }

  bool CanShowDoober(int amount) const;
  bool CanPlayDoober(const Transform* endTarget) const;  // It has somewhere to go, and is not flying.
  // The configuration's points, and then the target's place as an anchored position of the icon.
  std::vector<Vec3> GetPositions(const Transform* endTarget);

  void PlayDoober() override { PlayDoober(GetPositions(nullptr)); }
  void PlayDoober(std::vector<Vec3> positions);  // Kills a running flight.
  void KillDoober() override;
  void ResetDoober() override { ResetDoober(nullptr); }
  void ResetDoober(const Transform* startTarget);  // None: the configuration's start.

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
