/*
 * Keeps at most one running timer widget, taken from a pool for each loop, and passes calls and
 * its expiry on. Initialize must come before Begin, since each widget gets the stored services
 * when it is taken. Without an active widget, pausing, resuming and ending do nothing.
 */
#include "View/Mission/BossFightTimerWidgetsContainer.h"

#include "Utilities/Pooling/GameObjectPoolerComponent.h"
#include "View/Mission/BossFightTimerWidget.h"

template struct reflect::Class<Tessarin::BossFightTimerWidgetsContainer, engine::Component,
                               Tessarin::BossFightTimerWidgetsContainerFields>;

namespace Tessarin {

void BossFightTimerWidgetsContainer::Initialize(Ref<const ILocalizationProvider> localizationProvider,
                                                Ref<const Timer::VantorTime> vantorTime) {
  _localizationProvider = std::move(localizationProvider);
  _vantorTime = std::move(vantorTime);
}

void BossFightTimerWidgetsContainer::Begin(float loopDuration, float pointsPerRemainingSecondAtLoopEnd) {
  End();
  _activeBossFightTimerWidget =
      &_timersPooler->SpawnFromPool<BossFightTimerWidget>(_timersParent.get(), true, Vec3{}, Vec3{1, 1, 1});
  _activeBossFightTimerWidget->Initialize(_localizationProvider, _vantorTime);
  _activeBossFightTimerWidget->Begin(loopDuration, pointsPerRemainingSecondAtLoopEnd);
  // Expiry is only passed on. The widget stays the active one until End or the next Begin.
  _activeBossFightTimerWidget->OnTimerExpired.add(this, [this] { OnTimerExpired(); });
}

void BossFightTimerWidgetsContainer::End() {
  // The field is emptied before anything else, so a call that arrives during the ending finds no
  // active timer.
  const Ref<BossFightTimerWidget> ended = std::exchange(_activeBossFightTimerWidget, nullptr);
  if (!ended) return;
  // The pool may hand out the same widget again, so it must not keep this listener.
  ended->OnTimerExpired.remove(this);
  ended->End();
  _timersPooler->ReturnToPool(ended->object());
}

void BossFightTimerWidgetsContainer::Pause() {
  if (_activeBossFightTimerWidget) _activeBossFightTimerWidget->Pause();
}

void BossFightTimerWidgetsContainer::Resume() {
  if (_activeBossFightTimerWidget) _activeBossFightTimerWidget->Resume();
}

float BossFightTimerWidgetsContainer::GetTimeRemaining() const {
  return _activeBossFightTimerWidget ? _activeBossFightTimerWidget->GetTimeRemaining() : 0;
}

}  // namespace Tessarin
