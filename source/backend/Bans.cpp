/*
 * Keeps one ban for each player, refuses most requests of those whose ban is still running, and
 * lets them read and confirm it. The checks go through find, so an ended ban stays in the table
 * but counts as none.
 */
#include "backend/Bans.h"

namespace backend {

Bans::Bans(Backend& backend) {
  backend.keep("bans", bans_);
  backend.answer(this, &Bans::tell);
  backend.answer(this, &Bans::confirm);
}

void Bans::add(const std::string& userId, Text reason, Duration length, DateTime now) {
  const std::int64_t start = secondsOf(now);
  const auto period = static_cast<std::int64_t>(length.totalSeconds());
  bans_[userId] = {.banPeriod = period,
                   .banReason = std::move(reason),
                   .banStart = start,
                   .banEnd = period > 0 ? std::optional(start + period) : std::nullopt};
}

void Bans::check(const Aldoran::Network::Endpoint& endpoint, const Call& call) {
  const std::string_view path = endpoint.path;
  // The login is tested first, because find would refuse a call without one, and requests that
  // need no login must still get through.
  if (call.login && find(call) && !path.starts_with("/players/ban/") && !path.starts_with("/auth/"))
    throw Refusal(403, {"ForbiddenException", "banned", "Your account is banned"});
}

Models::BanResponse Bans::tell(const API::Players::GetBan&, Call& call) {
  const Models::BanInfo* ban = find(call);
  if (!ban) return {};
  return {.isBanned = true, .banInfo = *ban};
}

Models::BanInfo Bans::confirm(const API::Players::ConfirmBanMessage&, Call& call) {
  if (!find(call)) throw Refusal::ofUnknown("the player is not banned");
  Models::BanInfo& ban = call.recordIn(bans_);
  ban.confirmed = true;
  return ban;
}

Models::BanInfo* Bans::find(const Call& call) {
  Models::BanInfo* ban = bans_.find(call.userId());
  // With a start at 1000 and a length of 60, the ban holds up to second 1059 and is over at 1060.
  const bool isOver = ban && ban->banEnd && *ban->banEnd <= call.seconds();
  return isOver ? nullptr : ban;
}

}  // namespace backend
