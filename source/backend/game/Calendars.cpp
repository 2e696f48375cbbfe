/*
 * Leads calendars through their cycles. updateCalendars begins free calendars, restarts those that
 * loop and removes finished purchases, while ownCalendar begins a cycle for a purchase and
 * claimDay hands out the next day. The number of claimed days is also the index of the next one,
 * so days are claimed in order and without gaps. Every new cycle goes through beginCycle, which
 * first deals with what the old one left unclaimed.
 */
#include "backend/game/Calendars.h"

#include "Data/Requests/WelcomeBack.h"
#include "Data/Rules/UserDataUtils.h"
#include "Data/Rules/WelcomeBackUtils.h"
#include "backend/game/Game.h"
#include "backend/game/Inbox.h"
#include "backend/game/Rewards.h"

namespace backend::game {
namespace {

List<Reward> rewardsOfDay(const Player& player, const WelcomeBackCalendarDay& day) {
  return UserDataUtils::GetProgressiveMissionRewards(day.progressiveRewardsArrayId, player, player.content,
                                                     {});
}

// A calendar that loops and allows missed days never ends by itself.
bool isOver(const WelcomeBackCalendar& calendar, const WelcomeBackServerData& state, double now) {
  // For a calendar that loops and allows missed days only the claims matter: one of seven days is
  // over after seven claims, however long they took.
  return calendar.isLoopingAfterCompletion && calendar.allowMissedDays
             ? state.claimedDays.size() >= calendar.days.size()
             : WelcomeBackUtils::IsExpired(calendar, state, now);
}

// A calendar that is replaced before its end has days left that nobody has missed.
void sendUnclaimedDays(Player& player, const WelcomeBackCalendar& calendar,
                       const WelcomeBackServerData& state) {
  if (!calendar.sendRewardsToInbox) return;
  // Only decides which letter is sent. The rewards are the same in both cases.
  const bool hasEnded = isOver(calendar, state, player.exactTime());
  List<Reward> rewards;
  // With three of seven days claimed, this starts at index 3 and collects the last four.
  for (std::size_t day = state.claimedDays.size(); day < calendar.days.size(); ++day)
    append(rewards, rewardsOfDay(player, calendar.days[day]));
  if (rewards.empty()) return;
  if (hasEnded)
    send(player, {"inbox_calendar_title", "inbox_calendar_body", rewards});
  else
    send(player, {"inbox_calendarReplaced_title", "inbox_calendarReplaced_body", rewards});
}

// Starts a new cycle. Unclaimed rewards of the old one are sent to the inbox, if the calendar says so.
WelcomeBackServerData& beginCycle(Player& player, const WelcomeBackCalendar& calendar) {
  // Creates an empty part when there is none. Only a part without an object id is new, which the
  // next line relies on.
  WelcomeBackSplinteredState& part = player.record.calendars[calendar.id];
  if (part.objectId) {
    sendUnclaimedDays(player, calendar, part.data);
  } else {
    part = player.newPart<WelcomeBackSplinteredState>("welcomeBack", calendar.id);
    // Set only with a new part, so it keeps the time of the first cycle while later ones move
    // currentCalendarTimestamp.
    part.data.originTimestamp = player.now();
  }
  part.data.currentCalendarTimestamp = player.now();
  part.data.claimedDays = noItems;
  return part.data;
}

void updateCalendar(Player& player, const WelcomeBackCalendar& calendar) {
  const bool isFree = calendar.shopOfferId.empty();
  const WelcomeBackSplinteredState* part = player.record.calendars.find(calendar.id);
  if (!part) {
    // A calendar that has to be bought begins in ownCalendar instead.
    if (isFree && player.meets(calendar.displayRequirements)) beginCycle(player, calendar);
    return;
  }
  const double now = player.exactTime();
  // Waits for the day after the last claim even when all days are claimed. A restart clears the
  // claims, so without this the player could claim twice on one day.
  if (!isOver(calendar, part->data, now) || !WelcomeBackUtils::IsLastClaimBeforeToday(part->data, now))
    return;
  if (!isFree) {
    // Has to come before the erasing, because the state is part of the erased entry.
    sendUnclaimedDays(player, calendar, part->data);
    player.record.calendars.erase(calendar.id);
  } else if (calendar.isLoopingAfterCompletion) {
    beginCycle(player, calendar);
  }
}

void claimDay(const ClaimWelcomeBackDayRequest& asked, Player& player) {
  const auto& calendar = lookUp(player.content.WelcomeBackCalendars, asked.body.calendarId, "calendar");
  WelcomeBackSplinteredState* part = player.record.calendars.find(calendar.id);
  if (!part || !calendar.isEnabled)
    throw Refusal::ofRule("calendarLocked", "the player doesn't have " + calendar.id);
  const double now = player.exactTime();
  const std::size_t day = part->data.claimedDays.size();
  // The first check also keeps the index within the list of days.
  if (day >= calendar.days.size() || isOver(calendar, part->data, now) ||
      !WelcomeBackUtils::IsLastClaimBeforeToday(part->data, now))
    throw Refusal::ofRule("nothingToClaim", calendar.id + " has nothing for today");
  // The key is the index as text: after "0" and "1" comes "2".
  part->data.claimedDays[std::to_string(day)] = {player.now()};
  give(player, rewardsOfDay(player, calendar.days[day]));
}

template <class Asked>
void listCalendars(const Asked&, Player& player) {
  player.repeat(Subject::Calendars);
}

}  // namespace

void answerCalendars(Game& game) {
  game.answer(listCalendars<GetCalendarSplinteredStatesRequest>);
  game.answer(listCalendars<VerifyExpiredCalendarsRequest>);
  game.answer(claimDay);
}

// Disabled calendars are left alone: they neither begin nor end, and keep their state.
void updateCalendars(Player& player) {
  for (const auto& [id, calendar] : player.content.WelcomeBackCalendars)
    if (calendar.isEnabled) updateCalendar(player, calendar);
}

// If the player still has the calendar, its cycle is replaced and the unclaimed days go to the
// inbox, provided that the calendar allows it.
void ownCalendar(Player& player, const Text& calendarId) {
  beginCycle(player, lookUp(player.content.WelcomeBackCalendars, calendarId, "calendar")).isOwned = true;
}

}  // namespace backend::game
