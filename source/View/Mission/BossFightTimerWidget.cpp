/*
 * Runs the countdown of one loop and shows the time, a gauge and the bonus points still to be had.
 * The Timer component holds the deadline; each update reads the remaining time from it, and
 * ShowTime brings all the displays in line. A pause stores the remaining time, and resuming makes
 * a new deadline from it. Initialize must come before Begin, because the deadline is taken from
 * the clock it stores.
 */
#include "View/Mission/BossFightTimerWidget.h"

#include "Utilities/Constants/Time.h"
#include "Utilities/Scene/ComponentLinks.h"
#include "Utilities/Time/VantorTimeExtensions.h"
#include "engine/animation/ClipPlayer.h"
#include "engine/canvas/CanvasGroup.h"
#include "engine/canvas/Label.h"
#include "engine/canvas/Picture.h"
#include "engine/scene/SceneObject.h"
#include "framework/Localization/ILocalizationProvider.h"

template struct reflect::Class<Tessarin::BossFightTimerWidget, engine::Component,
                               Tessarin::BossFightTimerWidgetFields>;

namespace Tessarin {

void BossFightTimerWidget::validate() {
  LinkRequired(*this, _timer, "_timer");
  // ChooseBackground takes the first entry that fits, so the shortest times must come first.
  std::ranges::sort(_warningBackgrounds, {}, &WarningBackground::TimeRemaining);
}

void BossFightTimerWidget::Initialize(Ref<const ILocalizationProvider> localizationProvider,
                                      Ref<const Timer::VantorTime> vantorTime) {
  _localizationProvider = std::move(localizationProvider);
  _vantorTime = std::move(vantorTime);
  object().setActive(false);
}

void BossFightTimerWidget::Begin(float loopDuration, float pointsPerRemainingSecondAtLoopEnd) {
  ShowGauge(/*isWarning=*/false);
  _pointsPerRemainingSecondAtLoopEnd = pointsPerRemainingSecondAtLoopEnd;
  StartTimer(loopDuration);
  // The gauge is measured against what the timer really got, so that it starts full. At 100.7 on
  // the clock, 60 seconds give the deadline 160 and not 160.7, which leaves about 59.3.
  _totalTimerDurationSeconds = _timer->GetTimeRemaining();

  // Removing the old listeners first keeps a second Begin from being told of everything twice.
  ClearEvents();
  _timer->OnTimerExpired.add(this, [this] { OnTimerExpired(); });
  TimeController::Instance().OnStateUpdated.add(this, &BossFightTimerWidget::HandleGameClock);
  if (_timerInAnimation) _timerInAnimation->play();
  if (_timerWarningAnimation) _timerWarningAnimation->play();
}

// The timer's end is rounded down to a whole second, so it may start with up to a second less.
void BossFightTimerWidget::StartTimer(double seconds) {
  const double deadline = VantorTimeExtensions::NowInSeconds(*_vantorTime) + seconds;
  _timer->Initialize(static_cast<std::int64_t>(deadline), _vantorTime);
  if (_pointsCanvas) _pointsCanvas->alpha = 1;
}

void BossFightTimerWidget::Pause() {
  // Resume counts on from this value, so time spent in the pause costs the player nothing.
  _timeRemainingAtPause = _timer->GetTimeRemaining();
  // onUpdate shows nothing while the timer is stopped, so the exact time of the pause is written
  // here.
  if (_pointsText && _timeRemainingAtPause > 0) ShowTime(_timeRemainingAtPause);
  _timer->StopTimer();
  if (_pointsCanvas) _pointsCanvas->alpha = _onPausedAlpha;
}

void BossFightTimerWidget::Resume() { StartTimer(_timeRemainingAtPause); }

void BossFightTimerWidget::End() {
  // The listeners go first, so that clearing the timer can't reach them.
  ClearEvents();
  _timer->ClearTimer();
}

void BossFightTimerWidget::ClearEvents() {
  if (_timer) _timer->OnTimerExpired.remove(this);
  TimeController::Instance().OnStateUpdated.remove(this);
}

// A timer that was paused before the game belongs to a paused loop, and must not go on with the game.
void BossFightTimerWidget::HandleGameClock(TimeController::State state) {
  if (!IsInitialized()) return;
  if (state == TimeController::State::Paused && _timer->IsTimerRunning()) {
    // The flag tells this pause from one made by a caller. Only with it does the return to Normal
    // resume the timer, and it is cleared at the same moment.
    _isPausedWithGame = true;
    Pause();
  } else if (state == TimeController::State::Normal && std::exchange(_isPausedWithGame, false)) {
    Resume();
  }
}

void BossFightTimerWidget::onUpdate() {
  if (!_timer->IsTimerRunning() || !_pointsText) return;
  _timer->ForceUpdateTimer();  // This may end it.
  if (_timer->IsTimerRunning()) ShowTime(_timer->GetTimeRemaining());
}

// The background is chosen first, since it decides which set of gauge and counter is filled. The
// bonus uses whole seconds: at 2.5 points per second, 10.9 seconds left are worth 25.
void BossFightTimerWidget::ShowTime(double remaining) {
  const bool isWarning = ChooseBackground(remaining);
  // Within a loop the gauge only changes to the warning; Begin brings back the standard one.
  if (isWarning) ShowGauge(true);
  (isWarning ? _timerGaugeImageWarning : _timerGaugeImageStandard)
      ->setFillAmount(static_cast<float>(remaining / _totalTimerDurationSeconds));

  // Only whole seconds count, as on the clock.
  _pointsText->setText(_localizationProvider->GetInt(
      roundToInt(_pointsPerRemainingSecondAtLoopEnd * std::floor(static_cast<float>(remaining)))));
  (isWarning ? _timerCounterTextWarning : _timerCounterTextStandard)
      ->setText(_localizationProvider->GetTimeSpan(Duration::fromSeconds(remaining),
                                                   Constants::Time::kMinutesSecondsStringFormat));
}

void BossFightTimerWidget::ShowGauge(bool isWarning) const {
  _timerGaugeContainerStandard->setActive(!isWarning);
  _timerGaugeContainerWarning->setActive(isWarning);
}

// Returns whether one of the warning backgrounds is shown.
bool BossFightTimerWidget::ChooseBackground(double remaining) const {
  bool isWarning = false;
  for (const auto& [background, timeRemaining] : _warningBackgrounds) {
    // Only the first fitting entry is shown, and the loop goes on to hide the others. With entries
    // at 10 and 30 seconds, 20 left shows the second, and 8 left shows the first although both
    // fit.
    const bool isShown = !isWarning && timeRemaining >= remaining;
    // An entry without an object still counts as a warning, so the gauge changes and the normal
    // background is hidden.
    if (background) background->setActive(isShown);
    isWarning |= isShown;
  }
  if (_normalBackground) _normalBackground->setActive(!isWarning);
  return isWarning;
}

}  // namespace Tessarin
