#pragma once
#include "engine/reflection/Text.h"

namespace Tessarin {

// A speech bubble of a character.
struct PlayBarkData {
  enum class BarkMode { RandomlyChosenFromCharacterBarks, RandomlyChosenFromBarksArrayId, SpecificBarkId };

  BarkMode Mode = BarkMode::RandomlyChosenFromCharacterBarks;
  Text Id;  // The id of a list of barks, or of one bark.
  bool IsDurationOverridden = false;
  float OverriddenDuration = -1;  // Seconds. A negative number shows it until it is hidden.
};

}  // namespace Tessarin
