#pragma once

namespace Aldoran::Settings {

// Returns the path below assets/resources of the settings of this class: "Aldoran.Wallet.Settings". The
// game's own classes are there without their namespace.
std::string GetDefaultPath(const std::type_info& settings);

}  // namespace Aldoran::Settings
