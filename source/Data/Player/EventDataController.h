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

// The state of the content's live events for this player, by the backend's time. Data/Rules/UserDataUtils.h
// has the rules for their status, and for when they are visible or active.
class EventDataController final : public Tracked,
                                  public Aldoran::Vantor::Core::IVantorDataHandler,
                                  public Aldoran::Notifications::INotificationsSource,
                                  public IDisposable {
 public:
  using Events = std::vector<const TessarinEvent*>;

  // Until Dispose(), it receives the requirements for taking part, which may be in any answer of the backend.
  EventDataController(Aldoran::Vantor::Core::VantorCore& core, const GameDefinitions& gameDefinitions,
                      const Aldoran::Network::IJSONSerializer& serializer,
                      const Aldoran::Vantor::Time::VantorTime& time,
                      const ILocalizationProvider& localization);
  void Dispose() override;
  void ReceiveUpdatedData(const Json& data) override;
  void ReceiveDeletedData(const Json& data) override;

  // Returns the dates of the present run, or else those of the next or the last one.
  EventDates GetEventDates(const TessarinEvent& event) const;
  // An event with triggers or requirements is available only when the backend has confirmed that for the
  // present run.
  bool IsEventAvailable(const TessarinEvent& event) const;

  // Returns only available events, in the content's order.
  Events GetVisibleEvents() const;
  Events GetActiveEvents() const;
  bool HasVisibleEvents() const { return !GetVisibleEvents().empty(); }
  // Returns null when there is none.
  const TessarinEvent* TryGetSoonestEndingActiveEvent() const;
  const TessarinEvent* TryGetSoonestStartingPreviewEvent() const;
  const TessarinEvent* TryGetSoonestExpiringEndedEvent() const;

  // Whether its widget shows the "new" badge, because the player hasn't looked at this run in its present
  // status.
  bool ShouldShowNotification(const TessarinEvent& event) const;

  // Returns the next starts and ends of all events that request notifications, whether they are available or
  // not.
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
