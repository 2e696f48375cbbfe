/*
 * Plays one delayed icon flight at a time through a position tweener. ShowDoober sets the icons
 * and the start, then starts the routine Fly, which waits, checks the target again and hands over
 * to the tweener. The tweener's end event is passed on as the widget's own, and ReportEnd raises
 * it for a flight that didn't get that far. Init must come before ShowDoober, which needs the
 * configuration.
 */
#include "View/Rewards/CollectionDooberWidget.h"

#include "Core/Sound/TriggerSFX.h"
#include "TechnicalArt/Tweeners/DooberPositionTweener.h"
#include "engine/canvas/Picture.h"

template struct reflect::Class<Tessarin::CollectionDooberWidget, engine::Component,
                               Tessarin::CollectionDooberWidgetFields>;

namespace Tessarin {

void CollectionDooberWidget::onCreated() { _tweener->object().setActive(false); }

void CollectionDooberWidget::Init(Ref<const PositionTweenerConfiguration> config) {
  _tweener->SetDooberConfig(std::move(config));
  _tweener->OnDooberFinished.add(this, [this](const Text& id) { OnDooberFinished(id); });
}

void CollectionDooberWidget::Teardown() { _tweener->OnDooberFinished.remove(this); }

bool CollectionDooberWidget::ShowDoober(bool playSFX, Ref<const Transform> startTarget,
                                        Ref<const Transform> endTarget, const Ref<Sprite>& icon) {
  if (IsWaiting() || !_tweener->CanPlayDoober(endTarget.get())) return false;
  for (const Ref<Picture>& picture : _icons) picture->setSprite(icon);
  _tweener->ResetDoober(startTarget.get());
  _flight = startRoutine(Fly(std::move(endTarget)));
  if (playSFX && _flight) _triggerSFX->PostEvent(_tweener->GetConfig()->SoundEventToTrigger);
  return _flight != nullptr;
}

Steps CollectionDooberWidget::Fly(Ref<const Transform> endTarget) {
  co_yield seconds(_delayInSeconds);
  // The counter may have gone meanwhile.
  if (!_tweener->CanPlayDoober(endTarget.get())) {
    ReportEnd();
    co_return;
  }
  _tweener->object().setActive(true);
  _tweener->PlayDoober(_tweener->GetPositions(endTarget.get()));
}

// True only during the delay: Fly ends as soon as it has handed over to the tweener, so an icon in
// the air doesn't count as waiting.
bool CollectionDooberWidget::IsWaiting() const { return _flight && !_flight->ended(); }

void CollectionDooberWidget::KillDoober() {
  // Must be read before the routine is stopped, because _flight is null afterwards and IsWaiting
  // would return false.
  const bool wasWaiting = IsWaiting();
  stopRoutine(std::exchange(_flight, nullptr));
  _tweener->KillDoober();
  _tweener->object().setActive(false);
  if (wasWaiting) ReportEnd();
}

void CollectionDooberWidget::ReportEnd() {
  const PositionTweenerConfiguration& config = *_tweener->GetConfig();
  if (config.ShouldUpdateCurrencyOnCompletion) OnDooberFinished(config.Id);
}

bool CollectionDooberWidget::CanShowDoober(int amount) const { return _tweener->CanShowDoober(amount); }

}  // namespace Tessarin
