/*
 * Takes a player through the occurrences of each live event. updateEvents compares the stored
 * EventRecord with the dates that apply now, settles an occurrence that has ended, starts the
 * record of a new one and joins the player once the event is open to him. triggerEvents sets a
 * flag in the same record, which isEventAvailable reads for events that must be triggered. The
 * other queries only read the record and the dates, so they depend on updateEvents having run
 * before.
 */
#include "backend/game/Events.h"

#include "Data/Requests/Player.h"
#include "Data/Rules/EventDates.h"
#include "backend/game/Achievements.h"
#include "backend/game/Game.h"
#include "backend/game/Inbox.h"
#include "backend/game/Leaderboards.h"
#include "backend/game/Store.h"

namespace backend::game {
namespace {

// Their button leads to the event, so they go with what they are about.
void sendEventMessages(Player& player, const TessarinEvent& event, const List<EventMessage>& messages,
                       std::int64_t expiryDate) {
  // Without this, a player who returns long after the end would get messages with a zero or
  // negative lifetime.
  if (expiryDate <= player.now()) return;
  for (const EventMessage& message : messages)
    send(player, {.title = message.titleLocalizationKey,
                  .body = message.bodyLocalizationKey,
                  .presentation = {.goToData = GoToData{"MissionSelection", event.id},
                                   .messagePreview = message.summaryLocalizationKey,
                                   .buttonText = "inbox_event_button",
                                   .headerImageLink = message.headerImageLink,
                                   .footerImageLink = message.footerImageLink},
                  .secondsUntilExpiry = expiryDate - player.now()});
}

// Whether a fight that the player began before the end may still be won.
bool isLastFightOn(const Player& player, const TessarinEvent& event) {
  // The run must belong to a chapter group of this event, and the record must still hold the
  // occurrence that the dates describe. Once the next occurrence has begun, the start dates differ
  // and the old one is no longer kept open.
  const std::optional<MissionRun>& run = player.record.run;
  const ChapterGroup* group =
      run ? player.content.TryGetChapterGroupFromChapterId(run->info.chapterId) : nullptr;
  if (!group || group->eventId != event.id) return false;
  const EventDates dates = EventDates::At(event, player.exactTime());
  const EventRecord* occurrence = player.record.events.find(event.id);
  return occurrence && occurrence->startDate == dates.StartDate && !occurrence->isSettled &&
         player.now() > dates.EndDate && player.now() <= dates.GetEndOfLastFights();
}

// The flag is set even for a player who never joined, so that the next update doesn't come here
// again. Only those who joined get messages, achievements and a place settled.
void settle(Player& player, const TessarinEvent& event, EventRecord& occurrence) {
  occurrence.isSettled = true;
  if (!occurrence.hasJoined) return;
  // The shop stays open as long after this end as it did after the first one. With a first end at
  // 100, a first expiration at 150 and this end at 1000, it closes at 1050.
  const std::int64_t shopClosing = occurrence.endDate + event.initialExpirationDate - event.initialEndDate;
  sendEventMessages(player, event, event.endEventMessages, shopClosing);
  settleAchievementsOfEvent(player, event.id);
  settleLeaderboard(player, event.leaderboardId);
}

// Either a score on the event's leaderboard or progress in its achievements is enough.
bool hasPlayedFor(Player& player, const TessarinEvent& event) {
  return player.record.scores.contains(event.leaderboardId) || hasProgressInEvent(player, event.id);
}

void updateEvent(Player& player, const TessarinEvent& event) {
  const EventDates dates = EventDates::At(event, player.exactTime());
  EventRecord& occurrence = player.record.events[event.id];
  // When the computer's clock is some days slow, it shows the occurrence before this one, which goes on once it is right.
  // If the player has nothing in this one, the clock was fast before, and the earlier one is his.
  if (dates.StartDate < occurrence.startDate &&
      occurrence.startDate <= dates.StartDate + event.repetitionOffset && hasPlayedFor(player, event))
    return;
  // Settling has to come before the block below, which erases the scores and the achievement
  // progress of the old occurrence. It uses the stored end date, since the new dates may already
  // belong to the next occurrence. An unfinished last fight postpones it.
  if (!occurrence.isSettled && player.now() > occurrence.endDate && !isLastFightOn(player, event))
    settle(player, event, occurrence);
  if (occurrence.startDate != dates.StartDate) {
    // The whole record is replaced, so wasTriggered and hasJoined also return to their defaults,
    // and an event with triggers has to be triggered again.
    occurrence = {.startDate = dates.StartDate};
    player.record.scores.erase(event.leaderboardId);
    resetAchievementsOfEvent(player, event.id);
    resetOffersOfEvent(player, event.id);
  }
  occurrence.endDate = dates.EndDate;
  // A player who doesn't meet the requirements yet stops here without joining. A later update
  // during the same occurrence can still let him in.
  if (!isEventOpen(player, event.id)) return;
  // A clock that was fast may have ended it already. Whoever had played for it then has got his reward.
  if (!occurrence.hasJoined || !hasPlayedFor(player, event)) occurrence.isSettled = false;
  // The exchange returns the old value, so the start messages are sent on the first update that
  // finds the event open, and not again in this occurrence.
  if (!std::exchange(occurrence.hasJoined, true))
    sendEventMessages(player, event, event.startEventMessages, dates.EndDate);
}

void describeEvent(const GetEventDataRequest& asked, Player& player) {
  // The answer isn't limited to the event asked for: it repeats the three subjects as a whole.
  const Text& eventId = asked.path.eventId;
  lookUp(player.content.Events, eventId, "event");
  for (const Subject subject : {Subject::Events, Subject::GeneratedMissions, Subject::Achievements})
    player.repeat(subject);
}

}  // namespace

void answerEvents(Game& game) { game.answer(describeEvent); }

void updateEvents(Player& player) {
  for (const auto& [id, event] : player.content.Events) updateEvent(player, event);
}

// Only the flag is set here. The player joins in the next updateEvents, which for a usual request
// follows before the answer is finished.
void triggerEvents(Player& player, const Deed& deed) {
  for (const auto& [id, event] : player.content.Events)
    if (deed.fires(event.eventTriggers)) player.record.events[id].wasTriggered = true;
}

// The dates play no part here, so an event can be available before it begins or after it ends.
bool isEventAvailable(const Player& player, const TessarinEvent& event) {
  const EventRecord* occurrence = player.record.events.find(event.id);
  return event.isEnabled && (!event.eventTriggers.enabled || (occurrence && occurrence->wasTriggered)) &&
         player.meets(event.requirements);
}

bool isEventOpen(const Player& player, const Text& eventId) {
  const TessarinEvent* event = player.content.Events.find(eventId);
  if (!event) return false;
  // Both limits are inclusive: an event is still open in the second of its end date, and
  // isLastFightOn takes over after it.
  const EventDates dates = EventDates::At(*event, player.exactTime());
  return dates.StartDate <= player.now() && player.now() <= dates.EndDate && isEventAvailable(player, *event);
}

bool isEventCounting(const Player& player, const Text& eventId) {
  const TessarinEvent* event = player.content.Events.find(eventId);
  return event && (isEventOpen(player, eventId) || isLastFightOn(player, *event));
}

EventRequirementsSplinteredState describeEventRequirements(const Player& player) {
  auto state = player.newPart<EventRequirementsSplinteredState>("eventRequirements", "eventRequirements");
  state.data.eventRequirementStates = noItems;
  for (const auto& [id, event] : player.content.Events)
    if (event.eventTriggers.enabled || !event.requirements.empty())
      state.data.eventRequirementStates[id] = {isEventAvailable(player, event),
                                               EventDates::At(event, player.exactTime()).StartDate};
  return state;
}

}  // namespace backend::game
