#pragma once

namespace Aldoran::Settings {

// Where the settings of this class lie below assets/resources: "Aldoran.Wallet.Settings". The game's own
// classes stand there without their namespace.
std::string GetDefaultPath(const std::type_info& settings);

}  // namespace Aldoran::Settings
