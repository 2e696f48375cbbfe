#include "framework/Notifications/NotificationId.h"

namespace Aldoran::Notifications {

// Notifications that an older version of the game has scheduled bear these numbers.
TEST(NotificationIdTest, NeverChanges) {
  EXPECT_EQ(GetNotificationId(""), 371857150);
  EXPECT_EQ(GetNotificationId("abc"), 1099313834);
  EXPECT_EQ(GetNotificationId(std::string_view("abc\0def", 7)), 1099313834);
}

}  // namespace Aldoran::Notifications
