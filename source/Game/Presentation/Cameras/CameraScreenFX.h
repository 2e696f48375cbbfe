#pragma once
#include "engine/maths/Color.h"
#include "engine/scene/Component.h"
#include "engine/tweens/Tween.h"

namespace engine {
class Material;
class Picture;
}  // namespace engine

namespace Tessarin {

class CamerasManager;

struct TweenTransition {
  float EndValue = 0;
  float Duration = 0;  // Seconds.
  engine::Ease Ease = engine::Ease::OutQuad;
};

struct CameraScreenFXFields {
  Ref<Picture> _healthFXImage;
  Color _healthColor{1, 0, 0, 1};
  bool _isHitFXActive = true;
  Color _hitInColor{1, 0, 0, 1};
  TweenTransition _hitIn, _hitOut;

  // Initialize() replaces these two by the content's values.
  float _minimumHeroHealthRatioBeforeDesaturation = 0.3f;
  float _finalDesaturationAmount = 50;
  Text _lowHealthEnterSoundEvent, _lowHealthExitSoundEvent;

  bool _isCompanionFXActive = true;
  Text _companionEnterSoundEvent, _companionExitSoundEvent;
  Ref<Picture> _companionFXImage;
  TweenTransition _companionIn, _companionOut;
  float _companionPerformDuration = 2;  // Seconds between the two.

  bool _isBlizzardFXActive = true;
  Text _blizzardEnterSoundEvent, _blizzardExitSoundEvent;
  Ref<Picture> _blizzardFXImage;
  float _blizzardTransitionSpeed = 1;  // The share of the transition per second.
};

// Effects on the whole screen during a fight: a flash when the hero is hit, colours that fade when he has
// little health, an overlay when a companion is summoned, and a blizzard. Effects without an image are
// skipped.
class CameraScreenFX : public Component, CameraScreenFXFields {
 public:
  // The saturation at full health. Call ReapplyCurrentHealthRatio() after changing it.
  float DefaultSaturationValue = 0;

  void Initialize(Ref<CamerasManager> camerasManager, bool isDesaturationFXEnabled);

  // Shown only if the hero is alive. With the desaturation disabled this is not known, so nothing is shown.
  void PlayHitFX();

  void UpdateHealthRatio(float heroHealthRatio, bool isHeroInvincible);
  // Call it when other code has changed the saturation. Does nothing before the first update.
  void ReapplyCurrentHealthRatio();
  // A warning that can only be heard. The hero's health doesn't switch it.
  bool IsInLowHealthWarning() const { return _isInLowHealthWarning; }
  void SetIsInLowHealthWarning(bool isInLowHealthWarning);  // A change plays a sound.

  void PlayCompanionFX();
  bool IsCompanionFXPlaying() const { return _isCompanionFXPlaying; }

  // These play their sound at the end of the transition, even if nothing has changed. While the screen is hidden, the
  // transition waits.
  void PlayBlizzardFX();
  void StopBlizzardFX();
  bool IsBlizzardFXPlaying() const { return _isBlizzardFXPlaying; }  // Returns true only during a transition.

 protected:
  void onCreated() override;
  void onEnabled() override;
  void onDestroyed() override;

 private:
  struct HeroHealth {
    float Ratio = 0;
    bool IsInvincible = false;
    bool operator==(const HeroHealth&) const = default;
  };

  // Returns false if the effect has no image.
  bool PrepareHealthMaterial();
  bool PrepareCompanionMaterial();
  bool PrepareBlizzardMaterial();

  void HandleHitInCompleted();
  void HandleHitOutCompleted();
  void HandleCompanionSequenceCompleted();
  float GetSaturation(const HeroHealth& health) const;
  void MoveBlizzardTo(float dissolution);
  Steps FadeBlizzard();
  void PlaySound(const Text& soundEvent);

  Ref<CamerasManager> _camerasManager;
  Ref<Material> _healthMaterialInstance, _companionMaterialInstance, _blizzardMaterialInstance;

  Tween _hitTweener;
  bool _isHitTweenCancelled = false;

  bool _isDesaturationFXActive = true;
  std::optional<HeroHealth> _heroHealth;
  bool _isInLowHealthWarning = false;

  Tween _companionSequence;
  bool _isCompanionSequenceCancelled = false;
  bool _isCompanionFXPlaying = false;

  float _currentBlizzardDissolution = 0, _targetedBlizzardDissolution = 1;
  bool _isBlizzardFXPlaying = false;
};

}  // namespace Tessarin
