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

  // Initialize replaces these two with the content's values.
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
  float _blizzardTransitionSpeed = 1;  // Of the way from clear to covered, in a second.
};

// The effects that cover the whole picture of a fight: a flash when the hero is hit, colours that fade with his health,
// an overlay when a companion is summoned, and a blizzard. An effect whose image is missing is skipped.
class CameraScreenFX : public Component, CameraScreenFXFields {
 public:
  float DefaultSaturationValue = 0;  // At full health. Whoever changes it calls ReapplyCurrentHealthRatio.

  void Initialize(Ref<CamerasManager> camerasManager, bool isDesaturationFXEnabled);

  // It shows only while the hero is known to be alive, which he never is with the desaturation disabled.
  void PlayHitFX();

  void UpdateHealthRatio(float heroHealthRatio, bool isHeroInvincible);
  // After something else has set the saturation. Before the first update it does nothing.
  void ReapplyCurrentHealthRatio();
  // Below this part of his health the hero is in danger: the picture turns grey, and his heart is heard.
  float GetLowHealthRatio() const { return _minimumHeroHealthRatioBeforeDesaturation; }
  bool IsInLowHealthWarning() const { return _isInLowHealthWarning; }
  void SetIsInLowHealthWarning(bool isInLowHealthWarning);  // A change plays its sound.

  void PlayCompanionFX();
  bool IsCompanionFXPlaying() const { return _isCompanionFXPlaying; }

  // Each plays its sound when the overlay has arrived, even if it was there already.
  void PlayBlizzardFX();
  void StopBlizzardFX();
  bool IsBlizzardFXPlaying() const { return _isBlizzardFXPlaying; }  // While it fades in or out.

 protected:
  void onCreated() override;
  void onDestroyed() override;

 private:
  struct HeroHealth {
    float Ratio = 0;
    bool IsInvincible = false;
    bool operator==(const HeroHealth&) const = default;
  };

  // False when the effect has no image.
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
