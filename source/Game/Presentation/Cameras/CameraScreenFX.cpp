/*
 * Each overlay is a picture with its own material, in which one property is animated from
 * invisible and back. The hit flash and the companion overlay run on tweens: a new run first
 * completes the old one, under a flag that tells the completion handlers only to clean up. The
 * blizzard runs on a routine that chases a target value, so it can turn round halfway.
 * UpdateHealthRatio() stores the hero's health, which sets the saturation and also decides whether
 * PlayHitFX() shows anything.
 */
#include "Game/Presentation/Cameras/CameraScreenFX.h"

#include "Core/ActionModeGameConstants.h"
#include "Game/Presentation/Cameras/CamerasManager.h"
#include "Game/Presentation/FxHelper.h"
#include "engine/canvas/Picture.h"
#include "engine/rendering/Material.h"
#include "engine/tweens/Tweens.h"

template struct reflect::Class<Tessarin::CameraScreenFX, engine::Component, Tessarin::CameraScreenFXFields>;

namespace Tessarin {
namespace {

constexpr std::string_view kColorPropertyName = "_Color", kDissolutionPropertyName = "_MainTexDissolution",
                           kAlphaPropertyName = "_Alpha";

// Creates a new material for the image, in which the effect is invisible at first.
Material& GiveOwnMaterial(Picture& image, std::string_view opacityProperty) {
  // A copy keeps the changes away from other users of the same material. The caller stores the
  // result, and onDestroyed() destroys it.
  Material& own = image.material() ? image.material()->copy() : Material::fromShader(nullptr);
  own.setNumber(opacityProperty, 0);
  image.setMaterial(&own);
  return own;
}

// The callbacks keep a reference to the material and a view of the property name, so both must
// outlive the tween.
Tween TweenProperty(Material& material, std::string_view property, const TweenTransition& transition) {
  return tweenValue<float>(
             material, [&material, property] { return material.number(property); },
             [&material, property](float value) { material.setNumber(property, value); }, transition.EndValue,
             transition.Duration)
      .ease(transition.Ease);
}

// The completion function is still called, and checks the flag.
void CutShort(const Tween& tween, bool& isCancelled) {
  // Completing instead of killing lets the handler hide the picture. The flag is set only during
  // complete(), so a tween that ends by itself finds it false.
  isCancelled = true;
  tween.complete();
  isCancelled = false;
}

void SetShown(const Ref<Picture>& image, bool isShown) {
  if (image) image->object().setActive(isShown);
}

}  // namespace

void CameraScreenFX::onCreated() {
  PrepareHealthMaterial();
  PrepareCompanionMaterial();
  PrepareBlizzardMaterial();
}

void CameraScreenFX::onDestroyed() {
  // The tweens go first, because their callbacks refer to the materials destroyed below.
  _hitTweener.kill();
  _companionSequence.kill();
  for (const Ref<Material>& material :
       {_healthMaterialInstance, _companionMaterialInstance, _blizzardMaterialInstance})
    if (material) material->destroy();
}

void CameraScreenFX::Initialize(Ref<CamerasManager> camerasManager, bool isDesaturationFXEnabled) {
  _camerasManager = std::move(camerasManager);
  _isDesaturationFXActive = isDesaturationFXEnabled;
  _minimumHeroHealthRatioBeforeDesaturation =
      ActionModeGameConstants::GetMinimumHeroHealthRatioBeforeCameraDesaturationFX();
  _finalDesaturationAmount = ActionModeGameConstants::GetCameraDesaturationFXFinalAmount();
}

void CameraScreenFX::PlaySound(const Text& soundEvent) { FxHelper::TriggerSoundEvent(soundEvent, &object()); }

// ---- The hit flash

bool CameraScreenFX::PrepareHealthMaterial() {
  if (_healthFXImage && !_healthMaterialInstance) {
    _healthMaterialInstance = &GiveOwnMaterial(*_healthFXImage, kDissolutionPropertyName);
    _healthMaterialInstance->setColor(kColorPropertyName, _healthColor);
  }
  return static_cast<bool>(_healthMaterialInstance);
}

void CameraScreenFX::PlayHitFX() {
  if (!PrepareHealthMaterial()) return;
  // Comes before the conditions, so a running flash ends even if no new one may follow.
  CutShort(_hitTweener, _isHitTweenCancelled);
  if (!_isHitFXActive || !_heroHealth || !(_heroHealth->Ratio > 0)) return;
  SetShown(_healthFXImage, true);
  _healthMaterialInstance->setColor(kColorPropertyName, _hitInColor);
  _hitTweener = TweenProperty(*_healthMaterialInstance, kDissolutionPropertyName, _hitIn).onCompleted([this] {
    HandleHitInCompleted();
  });
}

void CameraScreenFX::HandleHitInCompleted() {
  // A cut flash must not go on to its second half, which would compete with the tween that
  // PlayHitFX() starts next.
  if (_isHitTweenCancelled) return SetShown(_healthFXImage, false);
  _hitTweener =
      TweenProperty(*_healthMaterialInstance, kDissolutionPropertyName, _hitOut).onCompleted([this] {
        HandleHitOutCompleted();
      });
}

void CameraScreenFX::HandleHitOutCompleted() {
  // After a cut the colour can stay, because PlayHitFX() sets it before the next flash.
  if (!_isHitTweenCancelled) _healthMaterialInstance->setColor(kColorPropertyName, _healthColor);
  SetShown(_healthFXImage, false);
}

// ---- Low health

void CameraScreenFX::UpdateHealthRatio(float heroHealthRatio, bool isHeroInvincible) {
  if (!_isDesaturationFXActive) return;
  const HeroHealth health{clamp01(heroHealthRatio), isHeroInvincible};
  // The first update always counts as a change, since the stored health is still empty. Ratios are
  // compared after clamping, so going from 1.2 to 1 alone changes nothing.
  if (std::exchange(_heroHealth, health) != health) ReapplyCurrentHealthRatio();
}

void CameraScreenFX::ReapplyCurrentHealthRatio() {
  PrepareHealthMaterial();
  if (_camerasManager && _heroHealth) _camerasManager->SetPostProcessSaturation(GetSaturation(*_heroHealth));
}

// The loss grows linearly below the threshold. With threshold 0.3, final amount 50 and default 0,
// a ratio of 0.15 gives -(1 - 0.5) * 50 = -25, and 0 gives -50. Invincibility is tested first, so
// it keeps the default saturation even at 0.
float CameraScreenFX::GetSaturation(const HeroHealth& health) const {
  const float threshold = _minimumHeroHealthRatioBeforeDesaturation;
  if (health.IsInvincible) return DefaultSaturationValue;
  if (health.Ratio <= 0) return DefaultSaturationValue - _finalDesaturationAmount;
  // The ratio is above 0 here, so a threshold of 0 never reaches the division.
  if (health.Ratio < threshold)
    return DefaultSaturationValue - (1 - health.Ratio / threshold) * _finalDesaturationAmount;
  return DefaultSaturationValue;
}

void CameraScreenFX::SetIsInLowHealthWarning(bool isInLowHealthWarning) {
  if (std::exchange(_isInLowHealthWarning, isInLowHealthWarning) != isInLowHealthWarning)
    PlaySound(isInLowHealthWarning ? _lowHealthEnterSoundEvent : _lowHealthExitSoundEvent);
}

// ---- A companion's arrival

bool CameraScreenFX::PrepareCompanionMaterial() {
  if (_companionFXImage && !_companionMaterialInstance)
    _companionMaterialInstance = &GiveOwnMaterial(*_companionFXImage, kAlphaPropertyName);
  return static_cast<bool>(_companionMaterialInstance);
}

void CameraScreenFX::PlayCompanionFX() {
  if (!PrepareCompanionMaterial()) return;
  // Must precede setting the playing flag, which the handler of the cut sequence clears.
  CutShort(_companionSequence, _isCompanionSequenceCancelled);
  if (!_isCompanionFXActive) return;
  _isCompanionFXPlaying = true;
  SetShown(_companionFXImage, true);
  PlaySound(_companionEnterSoundEvent);
  _companionSequence =
      Tween::sequence(*this)
          .append(TweenProperty(*_companionMaterialInstance, kAlphaPropertyName, _companionIn))
          .appendPause(_companionPerformDuration)
          .append(TweenProperty(*_companionMaterialInstance, kAlphaPropertyName, _companionOut))
          .onCompleted([this] { HandleCompanionSequenceCompleted(); });
}

void CameraScreenFX::HandleCompanionSequenceCompleted() {
  if (!_isCompanionSequenceCancelled) {
    // Lets the next run start from invisible, whatever the end value of _companionOut is.
    _companionMaterialInstance->setNumber(kAlphaPropertyName, 0);
    PlaySound(_companionExitSoundEvent);
  }
  SetShown(_companionFXImage, false);
  _isCompanionFXPlaying = false;
}

// ---- The blizzard

bool CameraScreenFX::PrepareBlizzardMaterial() {
  if (_blizzardFXImage && !_blizzardMaterialInstance)
    _blizzardMaterialInstance = &GiveOwnMaterial(*_blizzardFXImage, kDissolutionPropertyName);
  return static_cast<bool>(_blizzardMaterialInstance);
}

void CameraScreenFX::PlayBlizzardFX() {
  if (_isBlizzardFXActive && PrepareBlizzardMaterial()) MoveBlizzardTo(1);
}

void CameraScreenFX::StopBlizzardFX() {
  // Unlike PlayBlizzardFX(), this doesn't create a missing material, since without one there is
  // nothing to fade out.
  if (_isBlizzardFXActive && _blizzardMaterialInstance) MoveBlizzardTo(0);
}

void CameraScreenFX::MoveBlizzardTo(float dissolution) {
  _targetedBlizzardDissolution = dissolution;
  // A running routine reads the target in each frame, so a second one isn't needed. If the stop
  // comes at 0.4 on the way in, the same routine goes back to 0 and plays only the exit sound. On
  // a disabled component only the flag is set, and onEnabled() starts the routine.
  if (!std::exchange(_isBlizzardFXPlaying, true) && activeAndEnabled()) startRoutine(FadeBlizzard());
}

// The pause menu and scenes hide the screen, which ends its routines.
void CameraScreenFX::onEnabled() {
  // An interrupted routine leaves the flag set and its progress in _currentBlizzardDissolution, so
  // the fade goes on from there.
  if (_isBlizzardFXPlaying) startRoutine(FadeBlizzard());
}

Steps CameraScreenFX::FadeBlizzard() {
  SetShown(_blizzardFXImage, true);
  // The exact comparison relies on moveTowards() landing on the target rather than passing it. At
  // a speed of 0.5, a full fade takes two seconds.
  while (_currentBlizzardDissolution != _targetedBlizzardDissolution) {
    _currentBlizzardDissolution = moveTowards(_currentBlizzardDissolution, _targetedBlizzardDissolution,
                                              _blizzardTransitionSpeed * Loop::delta());
    _blizzardMaterialInstance->setNumber(kDissolutionPropertyName, _currentBlizzardDissolution);
    co_yield frame;
  }
  _isBlizzardFXPlaying = false;
  // An exact test is enough, because MoveBlizzardTo() is only given 0 or 1.
  const bool isIn = _targetedBlizzardDissolution == 1;
  PlaySound(isIn ? _blizzardEnterSoundEvent : _blizzardExitSoundEvent);
  if (!isIn) SetShown(_blizzardFXImage, false);
}

}  // namespace Tessarin
