#pragma once
#include "framework/Names.h"

namespace Aldoran::Notifications {

// The number under which Android knows the notifications of a template. It is the same on every run: what an
// earlier one has scheduled can be cancelled.
int GetNotificationId(std::string_view identifier);

// An identifier for a notification without a template: the local time, down to the microsecond.
std::string NewIdentifier();

}  // namespace Aldoran::Notifications
