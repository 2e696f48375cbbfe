#pragma once
#include "View/Events/EventWidget.h"
#include "View/Widgets/Lists/PoolingScrollHandler.h"

namespace Tessarin {

struct EventsCollectionWidgetFields {
  List<Ref<EventWidget>> _eventWidgets;  // Any may be null.
  Ref<ButtonWithNotifier> _buttonWithNotifier;
  Ref<Picture> _background;
};

// The strip of live events on the world map, the most important one first. Events beyond the number of its
// widgets are left out.
class EventsCollectionWidget final : public Component, EventsCollectionWidgetFields {
 public:
  Event<const DataModels::TessarinEvent&> OnEventClicked;
  Event<const DataModels::TessarinEvent&> OnEventExpired;  // Raised after the strip has been updated.

  // Takes all events of the content.
  void Setup(const Map<DataModels::TessarinEvent>& eventDefinitions, const EventWidget::Services& services);
  void RefreshEvents();

 protected:
  void onCreated() override;

 private:
  bool HasNewEvent() const;

  // Points into the content, which outlives the strip.
  const Map<DataModels::TessarinEvent>* _eventDefinitions = nullptr;
  EventWidget::Services _services;
};

// The list of the events screen, whose owner fills the entries when they are shown.
class EventsPoolingScrollHandler final : public PoolingScrollHandler<EventWidget> {
 public:
  Event<EventWidget&, int> OnShowEventWidget, OnHideEventWidget;  // Passes the item and its index.

 protected:
  void UpdateShownItem(EventWidget& item, int index) override { OnShowEventWidget(item, index); }
  void UpdateHiddenItem(EventWidget& item, int index) override { OnHideEventWidget(item, index); }
};

namespace EventSorter {

// Sorts them for the events screen: running events first, by their end; then announced ones, by their start;
// then finished ones.
void SortEvents(std::vector<const DataModels::TessarinEvent*>& events, const Timer::VantorTime& vantorTime,
                const EventDataController& eventDataController);

}  // namespace EventSorter
}  // namespace Tessarin
