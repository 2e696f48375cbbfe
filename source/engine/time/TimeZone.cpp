#include "engine/time/TimeZone.h"

#include <cstdlib>
#include <ctime>

namespace engine {

namespace {

std::int64_t offsetSeconds(std::time_t unixSeconds) {
  std::tm local{};
  localtime_r(&unixSeconds, &local);
  return local.tm_gmtoff;
}

}  // namespace

Duration utcOffset(DateTime moment) {
  const std::time_t seconds = (moment - DateTime::unixEpoch).ticks() / Duration::ticksPerSecond;
  if (moment.kind() == DateKind::Utc) return Duration(offsetSeconds(seconds) * Duration::ticksPerSecond);

  // Where the clock is put forward or back, a reading is missing or comes twice. The missing one counts as
  // before the change, the double one as after it.
  constexpr std::time_t day = 86'400;
  const std::int64_t before = offsetSeconds(seconds - day), after = offsetSeconds(seconds + day);
  const bool changed = offsetSeconds(seconds - after) == after;
  return Duration((changed ? after : before) * Duration::ticksPerSecond);
}

void setLocalTimeZone(const std::string& zone) {
  if (zone.empty())
    unsetenv("TZ");
  else
    setenv("TZ", zone.c_str(), 1);
  tzset();
}

}  // namespace engine
