/*
 * Fills a fixed row of event widgets with the active events and, separately, sorts events for a
 * list. RefreshEvents fetches the active events anew, orders them and sets up one widget per
 * event; it runs on Setup and whenever a widget's timer expires. Setup has to come first, as the
 * refresh reads the services and definitions stored there. EventSorter keeps no state and reorders
 * the caller's vector in place.
 */
#include "View/Events/EventsCollectionWidget.h"

#include "Data/Player/EventDataController.h"
#include "Data/Rules/UserDataUtils.h"
#include "View/Widgets/ButtonWithNotifier.h"

template struct reflect::Class<Tessarin::EventsCollectionWidget, engine::Component,
                               Tessarin::EventsCollectionWidgetFields>;
template struct reflect::Class<Tessarin::EventsPoolingScrollHandler, Tessarin::UniformPoolingScroll>;

namespace Tessarin {

// ---- The strip on the world map

void EventsCollectionWidget::onCreated() {
  for (const Ref<EventWidget>& widget : _eventWidgets) {
    if (!widget) continue;
    widget->OnClicked.add(this, [this](const TessarinEvent& event) { OnEventClicked(event); });
    // The event refers to the content and not to the widget, so it is still the expired one when
    // it is passed on, even if RefreshEvents has just given this widget another event.
    widget->OnTimerExpired.add(this, [this](const TessarinEvent& event) {
      RefreshEvents();
      OnEventExpired(event);
    });
  }
}

void EventsCollectionWidget::Setup(const Map<TessarinEvent>& eventDefinitions,
                                   const EventWidget::Services& services) {
  _eventDefinitions = &eventDefinitions;
  _services = services;
  RefreshEvents();
}

void EventsCollectionWidget::RefreshEvents() {
  const EventDataController& data = *_services.EventDataController;
  EventDataController::Events active = data.GetActiveEvents();
  // Highest priority first and, within the same priority, the latest start first. Priority 5 with
  // start 200 comes before priority 5 with start 100, and both come before priority 3 with start
  // 900.
  std::ranges::sort(active, std::greater<>(), [&](const TessarinEvent* event) {
    return std::pair(event->displayPriority, data.GetEventDates(*event).StartDate);
  });
  for (std::size_t slot = 0; slot < _eventWidgets.size(); ++slot) {
    const Ref<EventWidget>& widget = _eventWidgets[slot];
    if (!widget) continue;
    widget->object().setActive(slot < active.size());
    if (slot < active.size()) widget->Setup(*active[slot], _services);
  }
  _background->object().setActive(!active.empty());
  // Looks at all definitions and not just the active events above, so the badge can also stand for
  // an event that has no widget in the strip.
  _buttonWithNotifier->SetNotifier(HasNewEvent());
}

// Only those that the player also finds on the events screen, which marks them.
bool EventsCollectionWidget::HasNewEvent() const {
  const EventDataController& data = *_services.EventDataController;
  return std::ranges::any_of(*_eventDefinitions, [&](const auto& event) {
    return UserDataUtils::IsVisible(event.value, *_services.VantorTime) &&
           data.IsEventAvailable(event.value) && data.ShouldShowNotification(event.value);
  });
}

// ---- The order on the events screen

namespace {

// Events with a smaller key come first.
std::pair<int, std::int64_t> GetSortKey(EventStatus status, const EventDates& dates) {
  // The first number is the group, the second the order within it. Active events ending at 500 and
  // 300, a preview starting at 100 and an event that ended at 50 get {0,500}, {0,300}, {1,100} and
  // {2,50}, so the order is 300, 500, 100, 50.
  if (status == EventStatus::Active) return {0, dates.EndDate};
  if (status == EventStatus::Preview) return {1, dates.StartDate};
  return {2, dates.EndDate};
}

}  // namespace

void EventSorter::SortEvents(std::vector<const TessarinEvent*>& events, const Timer::VantorTime& vantorTime,
                             const EventDataController& eventDataController) {
  // This sort isn't stable: events with equal keys may end up in either order.
  std::ranges::sort(events, std::less<>(), [&](const TessarinEvent* event) {
    return GetSortKey(UserDataUtils::GetEventStatus(event, vantorTime),
                      eventDataController.GetEventDates(*event));
  });
}

}  // namespace Tessarin
