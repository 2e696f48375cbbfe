/*
 * Works out which of the content's live events the player can see or join, which of them comes
 * first by a given date, and which notifications to schedule. Events and their dates come from the
 * game content, while the backend's requirement states arrive through the handler that the
 * constructor registers. Dates and statuses are computed anew from the backend's time at each
 * call, so there is nothing to refresh when an event starts or ends. The list getters all go
 * through FindAvailable, and the "soonest" getters pass its result on to FindSoonest.
 */
#include "Data/Player/EventDataController.h"

#include "Data/Models/NotificationGoToData.h"
#include "Data/Rules/UserDataUtils.h"
#include "GameData/GameContent.h"
#include "GameData/GameDefinitions.h"
#include "Utilities/Constants/StoredValues.h"
#include "Utilities/Device/KeyValueStoreUtils.h"
#include "Utilities/Time/VantorTimeExtensions.h"
#include "engine/text/Parse.h"
#include "framework/Localization/ILocalizationProvider.h"
#include "framework/NetworkService/IJSONSerializer.h"

namespace Tessarin {

using Aldoran::Notifications::NotificationData;

namespace {

constexpr const char* kEventRequirementsDataKey = "eventRequirements";

}  // namespace

EventDataController::EventDataController(Aldoran::Vantor::Core::VantorCore& core,
                                         const GameDefinitions& gameDefinitions,
                                         const Aldoran::Network::IJSONSerializer& serializer,
                                         const Aldoran::Vantor::Time::VantorTime& time,
                                         const ILocalizationProvider& localization)
    : _core(core),
      _gameDefinitions(gameDefinitions),
      _serializer(serializer),
      _time(time),
      _localization(localization) {
  // Dispose() must use the same key and object to undo this.
  _core.GetResponseDataDistributor().RegisterVantorDataHandler(kEventRequirementsDataKey, *this);
}

void EventDataController::Dispose() {
  _core.GetResponseDataDistributor().UnregisterVantorDataHandler(kEventRequirementsDataKey, *this);
}

void EventDataController::ReceiveUpdatedData(const Json& data) {
  // The new table replaces the old one as a whole. An event that is missing from it is no longer
  // confirmed.
  if (auto state = _serializer.TryDeserialize<EventRequirementsSplinteredState>(data))
    _requirementStates = std::move(state->data.eventRequirementStates);
  else
    logWarning("The backend's \"eventRequirements\" can't be read; the former ones stay");
}

// From here until the next update, events with triggers or requirements are unavailable.
void EventDataController::ReceiveDeletedData(const Json&) { _requirementStates.clear(); }

EventDates EventDataController::GetEventDates(const TessarinEvent& event) const {
  return EventDates::At(event, VantorTimeExtensions::NowInSeconds(_time));
}

bool EventDataController::IsEventAvailable(const TessarinEvent& event) const {
  if (!event.eventTriggers.enabled && event.requirements.empty()) return true;
  const EventRequirementState* state = _requirementStates.find(event.id);
  // The start date ties the confirmation to one run. If the backend confirmed the run that starts
  // at 1000 and the present run starts at 2000, the old confirmation doesn't count.
  return state && state->areRequirementsMet && state->startDate == GetEventDates(event).StartDate;
}

EventDataController::Events EventDataController::GetVisibleEvents() const {
  return FindAvailable([this](const TessarinEvent& event) { return UserDataUtils::IsVisible(event, _time); });
}

EventDataController::Events EventDataController::GetActiveEvents() const {
  return FindAvailable([this](const TessarinEvent& event) { return UserDataUtils::IsActive(event, _time); });
}

const TessarinEvent* EventDataController::TryGetSoonestEndingActiveEvent() const {
  return FindSoonest(GetActiveEvents(), &EventDates::EndDate);
}

const TessarinEvent* EventDataController::TryGetSoonestStartingPreviewEvent() const {
  return FindSoonest(FindAvailable(EventStatus::Preview), &EventDates::StartDate);
}

const TessarinEvent* EventDataController::TryGetSoonestExpiringEndedEvent() const {
  return FindSoonest(FindAvailable(EventStatus::Ended), &EventDates::ExpirationDate);
}

bool EventDataController::ShouldShowNotification(const TessarinEvent& event) const {
  const auto getStored = [&](std::string_view key) {
    return KeyValueStoreUtils::GetString(format(key, event.id), {});
  };
  // Parsed with the invariant culture, so that the device's language doesn't change how the number
  // is read.
  const auto lastViewed = parseDouble(
      getStored(Constants::PlayerPrefStrings::kPlayerPrefEventViewedUnixSeconds), invariantCulture);
  // A view before this run's preview belongs to an earlier run. With a preview date of 800, a view
  // at 500 shows the badge at once, while a view at 900 leaves the decision to the status below.
  if (!lastViewed || *lastViewed < static_cast<double>(GetEventDates(event).PreviewDate)) return true;
  // The status is compared by its name, so renaming an EventStatus value makes the stored name
  // differ and brings the badge back.
  return getStored(Constants::PlayerPrefStrings::kPlayerPrefLastSeenState) !=
         reflect::nameOf(UserDataUtils::GetEventStatus(&event, _time));
}

std::vector<NotificationData> EventDataController::GetNotificationsData() {
  std::vector<NotificationData> notifications;
  for (const auto& entry : _gameDefinitions.GetGameContent().Events) {
    const TessarinEvent& event = entry.value;
    const auto announce = [&](const char* identifier, std::int64_t date) {
      const auto time = static_cast<double>(date);
      // Drops dates that have passed. This also covers events whose last run is over, because
      // GetEventDates then returns the dates of that run.
      if (time <= VantorTimeExtensions::NowInSeconds(_time)) return;
      NotificationData& added = notifications.emplace_back(
          CreateGoToNotification(identifier, DateTime::fromUnixSeconds(time).toLocal(), "Event"));
      added.TitleParams = added.MessageParams = {_localization.GetText(event.nameLocalizationKey)};
    };
    const EventDates dates = GetEventDates(event);
    // With a start at 1000, an end at 5000 and a delta of 600, the last call is at 4400. A delta
    // of 4500 would put it at 500, before the start, and then it isn't announced.
    const std::int64_t lastCall = dates.EndDate - event.endingLocNotifTimeDelta;
    if (event.showStartedLocNotif) announce("LiveEventStartedTemplate", dates.StartDate);
    if (event.showEndingLocNotif && dates.StartDate < lastCall) announce("LiveEventEndingTemplate", lastCall);
    if (event.showEndedLocNotif) announce("LiveEventEndedTemplate", dates.EndDate);
  }
  return notifications;
}

// The pointers lead into the game content, so they are valid only as long as its events stay in
// place.
EventDataController::Events EventDataController::FindAvailable(
    const std::function<bool(const TessarinEvent&)>& condition) const {
  Events found;
  for (const auto& [id, event] : _gameDefinitions.GetGameContent().Events)
    if (condition(event) && IsEventAvailable(event)) found.push_back(&event);
  return found;
}

EventDataController::Events EventDataController::FindAvailable(EventStatus status) const {
  return FindAvailable(
      [&](const TessarinEvent& event) { return UserDataUtils::GetEventStatus(&event, _time) == status; });
}

// The member pointer chooses which date is compared. On a tie the earlier event in the list wins,
// because the comparison is strict: of the dates 300, 200 and 200, the second is returned.
const TessarinEvent* EventDataController::FindSoonest(const Events& events,
                                                      std::int64_t EventDates::* date) const {
  const TessarinEvent* soonest = nullptr;
  std::int64_t soonestDate = std::numeric_limits<std::int64_t>::max();
  for (const TessarinEvent* event : events)
    if (const std::int64_t candidate = GetEventDates(*event).*date; candidate < soonestDate) {
      soonest = event;
      soonestDate = candidate;
    }
  return soonest;
}

}  // namespace Tessarin
