/*
 * Shows one event with its picture, title, badge and a countdown to its next change of status.
 * EventWidget::Setup stores the event and the services, then RefreshEventState works out the
 * status from the time and hands it with the dates to EventTimer::Refresh. An expired timer is
 * reported upwards through the OnTimerExpired events, but the widget doesn't refresh itself, so a
 * listener has to call Setup or RefreshEventState again. Setup must come before a refresh, click
 * or expiry, because these dereference the stored event.
 */
#include "View/Events/EventWidget.h"

#include "Core/Sprites/MultiSourceSpriteController.h"
#include "Data/Player/EventDataController.h"
#include "Data/Rules/UserDataUtils.h"
#include "View/Widgets/ButtonWithNotifier.h"
#include "View/Widgets/LoadableImageWidget.h"
#include "engine/animation/ClipPlayer.h"

template struct reflect::Class<Tessarin::EventTimer, engine::Component, Tessarin::EventTimerFields>;
template struct reflect::Class<Tessarin::EventWidget, engine::Component, Tessarin::EventWidgetFields>;

namespace Tessarin {

void EventTimer::onCreated() {
  _timer->OnTimerExpired.add(this, [this] { OnTimerExpired(); });
}

void EventTimer::Refresh(const EventDates& eventDates, EventStatus eventState,
                         Ref<const Timer::VantorTime> vantorTime,
                         Ref<const ILocalizationProvider> localizationProvider) {
  const bool isPreview = eventState == EventStatus::Preview, isActive = eventState == EventStatus::Active,
             isEnded = eventState == EventStatus::Ended;
  _activeEventTimerBackgroundImage->object().setActive(isActive);
  _previewEventTimerBackgroundImage->object().setActive(isPreview);
  _endedEventTimerBackgroundImage->object().setActive(isEnded);
  // Comes before the return, so that a countdown from an earlier status doesn't run on when the
  // new status has no date to count down to.
  _timer->StopTimer();
  if (!isPreview && !isActive && !isEnded) return;

  _timerIcon->object().setActive(isActive);
  _timerLabelText->object().setActive(!isActive);
  if (!isActive)
    _timerLabelText->setText(
        localizationProvider->GetText(isPreview ? "tle_starts_in_desc" : "tle_ended_desc"));
  // With a start of 100, an end of 200 and an expiration of 300, a preview counts down to 100, an
  // active event to 200 and an ended one to 300. The provider is moved from here, so the label
  // text has to be fetched earlier.
  _timer->Initialize(isPreview  ? eventDates.StartDate
                     : isActive ? eventDates.EndDate
                                : eventDates.ExpirationDate,
                     std::move(localizationProvider), std::move(vantorTime),
                     LocalizationUtils::FormatRemainingTime, LocalizationUtils::kNearestDay);
}

void EventWidget::onCreated() {
  // Has to be read before RefreshEventState changes the alpha. Read later, it could be the
  // inactive value, and a running event would stay pale.
  _originalImageAlpha = _fadingImage->color().a;
  _eventTimer->OnTimerExpired.add(this, [this] { OnTimerExpired(*_eventDefinition); });
  if (!_buttonWithNotifier) return;
  _buttonWithNotifier->OnClick.add(this, [this] {
    _buttonWithNotifier->SetNotifier(false);
    OnClicked(*_eventDefinition);
  });
}

void EventWidget::Setup(const TessarinEvent& event, const Services& services, bool useLargeSprite) {
  _eventDefinition = &event;
  _services = services;
  RefreshEventState();
  _eventImage->Initialize(useLargeSprite ? event.spriteLarge : event.spriteSmall, true,
                          _services.SpritesController);
  if (_titleText) _titleText->setText(_services.LocalizationProvider->GetText(event.nameLocalizationKey));
  if (_buttonWithNotifier)
    _buttonWithNotifier->SetNotifier(_services.EventDataController->ShouldShowNotification(event));
}

void EventWidget::RefreshEventState() {
  const EventStatus status = UserDataUtils::GetEventStatus(_eventDefinition, *_services.VantorTime);
  const bool isActive = status == EventStatus::Active;
  _eventTimer->Refresh(_services.EventDataController->GetEventDates(*_eventDefinition), status,
                       _services.VantorTime, _services.LocalizationProvider);
  Color color = _fadingImage->color();
  color.a = isActive ? _originalImageAlpha : _inactiveEventImageAlpha;
  _fadingImage->setColor(color);
  // Swaps only if both sprites are set, so the picture keeps its own sprite rather than getting a
  // null one.
  if (_backgroundImage && _activeEventBackgroundSprite && _inactiveEventBackgroundSprite)
    _backgroundImage->setSprite(isActive ? _activeEventBackgroundSprite : _inactiveEventBackgroundSprite);
}

void EventWidget::PlayRefreshAnim() {
  if (_animation) _animation->play();
}

}  // namespace Tessarin
