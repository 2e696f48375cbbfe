/*
 * Derives the path of a settings asset from the name of its class.
 */
#include "framework/Settings/SettingsUtils.h"

#include "engine/core/TypeName.h"
#include "engine/text/Unicode.h"

namespace Aldoran::Settings {

std::string GetDefaultPath(const std::type_info& settings) {
  constexpr std::string_view game = "Tessarin::";
  const std::string name = typeName(settings);
  // Tessarin::Shop::Settings becomes "Shop.Settings", while Aldoran::Wallet::Settings keeps its
  // namespace.
  return replaceAll(name.starts_with(game) ? name.substr(game.size()) : name, "::", ".");
}

}  // namespace Aldoran::Settings
