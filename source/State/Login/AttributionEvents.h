#pragma once

namespace Aldoran::Vantor::Time {
class VantorTime;
}

// Events for the service that attributes installs. Each is sent only once for an installation; later calls do
// nothing.
namespace Tessarin::AttributionEvents {

void SendInstallOnce();
// Sends the event when the player comes back on the second day, by the backend's time. The key-value store
// has the beginning of that day.
void SendDayTwoRetentionOnce(const Aldoran::Vantor::Time::VantorTime& vantorTime);
// The second day begins 24 hours after the first call.
void PlanDayTwoRetentionOnce(const Aldoran::Vantor::Time::VantorTime& vantorTime);
void SendTutorialCompletionOnce();
void SendRegistrationOnce(const std::string& userId, const std::string& providerKey);

}  // namespace Tessarin::AttributionEvents
