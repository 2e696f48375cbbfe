#pragma once
#include "Data/Models/SplinteredStates.h"
#include "Data/Rules/EventDates.h"
#include "framework/IDisposable.h"
#include "framework/Names.h"
#include "framework/Notifications/INotificationSource.h"
#include "framework/Vantor/Core/VantorResponseDataDistributor.h"

namespace Aldoran {
namespace Network {
class IJSONSerializer;
}
namespace Vantor::Core {
class VantorCore;
}
namespace Vantor::Time {
class VantorTime;
}
}  // namespace Aldoran

namespace Tessarin {

class GameDefinitions;

// The live events of the content as they are for this player now, by the backend's time. Their status, and whether they
// are visible or active, is in Data/Rules/UserDataUtils.h.
class EventDataController final : public Tracked,
                                  public Aldoran::Vantor::Core::IVantorDataHandler,
                                  public Aldoran::Notifications::INotificationsSource,
                                  public IDisposable {
 public:
  using Events = std::vector<const TessarinEvent*>;

  // Until Dispose() it hears who may take part, which the backend adds to any of its answers.
  EventDataController(Aldoran::Vantor::Core::VantorCore& core, const GameDefinitions& gameDefinitions,
                      const Aldoran::Network::IJSONSerializer& serializer,
                      const Aldoran::Vantor::Time::VantorTime& time,
                      const ILocalizationProvider& localization);
  void Dispose() override;
  void ReceiveUpdatedData(const Json& data) override;
  void ReceiveDeletedData(const Json& data) override;

  // Of the present run, or else the next or the last one.
  EventDates GetEventDates(const TessarinEvent& event) const;
  // An event with triggers or requirements is available only when the backend has said so for this very run.
  bool IsEventAvailable(const TessarinEvent& event) const;

  // Only available events, in the content's order.
  Events GetVisibleEvents() const;
  Events GetActiveEvents() const;
  bool HasVisibleEvents() const { return !GetVisibleEvents().empty(); }
  // Null when there is none.
  const TessarinEvent* TryGetSoonestEndingActiveEvent() const;
  const TessarinEvent* TryGetSoonestStartingPreviewEvent() const;
  const TessarinEvent* TryGetSoonestExpiringEndedEvent() const;

  // Whether its widget shows the "new" badge: the player hasn't looked at this run in its present status.
  bool ShouldShowNotification(const TessarinEvent& event) const;

  // The coming starts and ends of all events that ask for them, available or not.
  std::vector<Aldoran::Notifications::NotificationData> GetNotificationsData() override;

 private:
  Events FindAvailable(const std::function<bool(const TessarinEvent&)>& condition) const;
  Events FindAvailable(EventStatus status) const;
  const TessarinEvent* FindSoonest(const Events& events, std::int64_t EventDates::* date) const;

  Aldoran::Vantor::Core::VantorCore& _core;
  const GameDefinitions& _gameDefinitions;
  const Aldoran::Network::IJSONSerializer& _serializer;
  const Aldoran::Vantor::Time::VantorTime& _time;
  const ILocalizationProvider& _localization;
  Map<EventRequirementState> _requirementStates;  // By the event's id.
};

}  // namespace Tessarin
