#pragma once
#include "GameData/Characters.h"

namespace Tessarin::CompanionUtils {

inline bool AreAllCompanionsEnabled = false;  // for tests: also those that the content has switched off

// By the id of a character, "Raptor", or that of the companion that it is, "Comp_Raptor". Whoever the content
// doesn't mention is enabled.
inline bool IsCompanionEnabled(std::string_view characterId,
                               const Map<DataModels::CompanionData>& companions) {
  constexpr std::string_view prefix = "Comp_";
  const std::string id(characterId);
  const auto* companion = companions.find(id.starts_with(prefix) ? id : std::string(prefix) + id);
  return !companion || companion->isEnabled || AreAllCompanionsEnabled;
}

}  // namespace Tessarin::CompanionUtils
