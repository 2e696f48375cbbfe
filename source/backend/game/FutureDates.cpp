/*
 * Goes through the dates in a player's record and pulls back those that lie further ahead than a
 * correct clock could have put them. It has to run before the other updates, which compare these
 * dates with the present.
 */
#include "backend/game/FutureDates.h"

#include "Utilities/Constants/Time.h"

namespace backend::game {

void forgetFutureDates(Player& player) {
  const std::int64_t now = player.now();
  // A date beyond the limit becomes the present, not the limit. With now at 1000 and a limit of
  // 87400, 90000 turns into 1000 while 80000 stays.
  const auto limit = [now](auto& date, std::int64_t furthest) {
    if (date > furthest) date = static_cast<std::remove_cvref_t<decltype(date)>>(now);
  };
  PlayerRecord& record = player.record;
  // These two are deadlines, so they may properly lie up to one full period ahead.
  limit(record.dailyObjectives.endsAt, now + Constants::Time::kSecondsInDay);
  limit(record.squadMissions.data.refreshTime,
        now + player.content.GetGameConstants().squadRefreshCycleLengthSeconds);

  for (auto& [id, queue] : record.queues)
    for (ActionInstance& action : queue.actions) {
      // These record what has happened or been reached, so nothing after the present is accepted.
      if (action.startDate) limit(*action.startDate, now);
      if (action.endDate) limit(*action.endDate, now);
      if (action.progress)
        action.progress->updatedDate = std::min(action.progress->updatedDate, player.exactTime());
    }
  for (auto& [id, offer] : record.offers) {
    if (offer.purchaseLimitTimestamp) limit(*offer.purchaseLimitTimestamp, now);
    for (auto& tier : offer.tiers) limit(tier.startTimestamp, now);
  }
  for (auto& [id, calendar] : record.calendars) {
    limit(calendar.data.originTimestamp, now);
    limit(calendar.data.currentCalendarTimestamp, now);
    for (auto& [day, claim] : calendar.data.claimedDays) limit(claim.claimedTimestamp, now);
  }
  for (auto& [missionId, part] : record.histories)
    if (const Mission* mission = player.content.TryGetMissionFromId(missionId);
        mission && mission->cycleDuration > 0)
      for (auto& [period, history] : part.data.missionHistories)
        if (history.resetTime > now + mission->cycleDuration)
          // The next ones are counted from this one, so it has to be a true beginning of the mission's day.
          history.resetTime = mission->GetNextResetTime(static_cast<double>(now)) - mission->cycleDuration;
}

}  // namespace backend::game
