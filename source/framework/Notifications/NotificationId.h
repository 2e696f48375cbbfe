#pragma once
#include "framework/Names.h"

namespace Aldoran::Notifications {

// Returns the number under which Android knows the notifications of a template. It is the same in every run,
// so that those of an earlier run can be cancelled.
int GetNotificationId(std::string_view identifier);

// Returns an identifier for a notification without a template: the local time, down to the microsecond.
std::string NewIdentifier();

}  // namespace Aldoran::Notifications
