/*
 * Counts down a random delay and then triggers lightning with one or two flashes. Each flash is a
 * stretch of one tween sequence: a thunder event, a quick rise of _exposureValue and a slower fall
 * to zero. At each tween update the value is copied to the post exposure of the global volume's
 * colour grading.
 */
#include "Game/Presentation/Weather/LightningController.h"

#include "Core/Sound/AudioController.h"
#include "Core/Sound/AudioUtils.h"
#include "Game/Presentation/Weather/WeatherScenarioUtils.h"
#include "engine/maths/Random.h"
#include "engine/rendering/PostProcessVolume.h"
#include "engine/tweens/Tweens.h"

template struct reflect::Class<Tessarin::LightningController, engine::Component,
                               Tessarin::LightningControllerFields>;

namespace Tessarin {
namespace {

// A flash of 0.2 seconds rises for 0.04 seconds and fades for 0.16.
constexpr float kRisingShareOfFlash = 0.2f;

float DrawFromRange(Vec2 range) { return Random::cosmetic().floatIn(range.x, range.y); }

}  // namespace

void LightningController::onStart() {
  _volume = WeatherScenarioUtils::GetGlobalPostProcessVolumeInScene();
  if (ColorGrading* grading = FindColorGrading()) {
    grading->postExposure.overridden = true;
    _remainingTime = DrawFromRange(_minMaxDelayBetweenFlashes);
  }
}

void LightningController::onUpdate() {
  // A negative delay switches the timer off: a range of -1 to -1 draws -1, and later updates stop
  // here. Overshooting zero in the countdown doesn't have this effect, because a new delay is
  // drawn in the same call.
  if (_remainingTime < 0) return;
  _remainingTime -= Loop::delta();
  if (_remainingTime > 0) return;
  TriggerLightning();
  _remainingTime = DrawFromRange(_minMaxDelayBetweenFlashes);
}

void LightningController::onDestroyed() {
  // Has to come before the override is released. Killing a tween calls OnFlashCompleted(), which
  // would turn the override on again.
  _currentLightingSequence.kill();
  if (ColorGrading* grading = FindColorGrading()) grading->postExposure.overridden = false;
}

void LightningController::TriggerLightning() {
  OnFlashCompleted();
  // The old sequence is finished before it is replaced, so that two sequences don't write the
  // exposure at the same time.
  _currentLightingSequence.complete();
  _currentLightingSequence = Tween::sequence(*this);
  AppendFlash(DrawFlash());
  // With a probability of 0.66, a draw of 0.7 ends here with one flash and a draw of 0.5 adds a
  // second. With 0 there is never a second one.
  if (DrawFromRange({0, 1}) >= _doubleFlashesProbability) return;
  const Flash second = DrawFlash();
  _currentLightingSequence.appendPause(DrawFromRange(_doubleFlashesMinMaxInterval));
  AppendFlash(second);
}

LightningController::Flash LightningController::DrawFlash() const {
  // Values in braces are evaluated from left to right, so the duration is drawn before the
  // intensity.
  return {DrawFromRange(_lightningMinMaxDuration), DrawFromRange(_minMaxFlashesIntensity)};
}

void LightningController::AppendFlash(Flash flash) {
  _currentLightingSequence
      .appendCall([this] { AudioController::PostEvent(AudioUtils::GetEvent().Thunder, &object()); })
      .append(TweenExposure(flash.Intensity, kRisingShareOfFlash * flash.Duration))
      .append(TweenExposure(0, (1 - kRisingShareOfFlash) * flash.Duration).onCompleted([this] {
        OnFlashCompleted();
      }));
}

Tween LightningController::TweenExposure(float to, float seconds) {
  return tweenValue<float>(
             *this, [this] { return _exposureValue; }, [this](float value) { _exposureValue = value; }, to,
             seconds)
      .onUpdated([this] { UpdateFlashAnimation(); })
      .onKilled([this] { OnFlashCompleted(); });
}

void LightningController::UpdateFlashAnimation() { SetPostExposure(_exposureValue); }

void LightningController::OnFlashCompleted() { SetPostExposure(0); }

void LightningController::SetPostExposure(float value) {
  // Sets the override along with the value, because a replaced colour grading doesn't have the
  // flag from onStart().
  if (ColorGrading* grading = FindColorGrading())
    grading->postExposure = {.value = value, .overridden = true};
}

// Searched for each use, because the volume's effects are replaced whenever the weather is applied.
ColorGrading* LightningController::FindColorGrading() const {
  if (!_volume) return nullptr;
  std::optional<ColorGrading>& grading = _volume->runtimeProfile().colorGrading;
  // The pointer leads into the volume's profile and must not be kept beyond the current use.
  return grading ? &*grading : nullptr;
}

}  // namespace Tessarin
