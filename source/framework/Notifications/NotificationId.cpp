#include "framework/Notifications/NotificationId.h"

#include "engine/device/Clock.h"
#include "engine/text/Format.h"
#include "engine/text/Unicode.h"

namespace Aldoran::Notifications {

int GetNotificationId(std::string_view identifier) {
  std::array<std::uint32_t, 2> hashes = {5381, 5381};  // of every other character each
  std::size_t next = 0;
  for (const char16_t unit : toUtf16(identifier)) {
    if (unit == 0) break;
    std::uint32_t& hash = hashes[next++ % 2];
    hash = (hash * 33) ^ unit;
  }
  const std::uint32_t hash = hashes[0] + hashes[1] * 1566083941;
  return std::bit_cast<std::int32_t>(hash >> 31 ? -hash : hash);
}

std::string NewIdentifier() { return format(invariantCulture, "{0:yyMMddHHmmssffffff}", Clock::localNow()); }

}  // namespace Aldoran::Notifications
