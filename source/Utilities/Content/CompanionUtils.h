#pragma once
#include "GameData/Characters.h"

namespace Tessarin::CompanionUtils {

// For tests: also enables companions that the content has switched off.
inline bool AreAllCompanionsEnabled = false;

// Takes the id of a character, "Raptor", or of its companion, "Comp_Raptor". A companion that the content
// doesn't mention is enabled.
inline bool IsCompanionEnabled(std::string_view characterId,
                               const Map<DataModels::CompanionData>& companions) {
  constexpr std::string_view prefix = "Comp_";
  const std::string id(characterId);
  const auto* companion = companions.find(id.starts_with(prefix) ? id : std::string(prefix) + id);
  return !companion || companion->isEnabled || AreAllCompanionsEnabled;
}

}  // namespace Tessarin::CompanionUtils
