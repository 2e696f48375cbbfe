#pragma once

namespace Aldoran::Vantor::Time {
class VantorTime;
}

// What the service that attributes installs is told once for each installation. Later calls do nothing.
namespace Tessarin::AttributionEvents {

void SendInstallOnce();
// Once the player has come back on the second day, by the backend's time: the key-value store holds when that is.
void SendDayTwoRetentionOnce(const Aldoran::Vantor::Time::VantorTime& vantorTime);
// The second day begins a day after the first call.
void PlanDayTwoRetentionOnce(const Aldoran::Vantor::Time::VantorTime& vantorTime);
void SendTutorialCompletionOnce();
void SendRegistrationOnce(const std::string& userId, const std::string& providerKey);

}  // namespace Tessarin::AttributionEvents
