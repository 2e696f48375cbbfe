#pragma once

// What the service that attributes installs is told once for each installation. Later calls do nothing.
namespace Tessarin::AttributionEvents {

void SendInstallOnce();
void SendRegistrationOnce(const std::string& userId, const std::string& providerKey);

}  // namespace Tessarin::AttributionEvents
