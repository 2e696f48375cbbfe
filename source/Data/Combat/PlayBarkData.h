#pragma once
#include "engine/reflection/Text.h"

namespace Tessarin {

// What a character says in a speech bubble.
struct PlayBarkData {
  enum class BarkMode { RandomlyChosenFromCharacterBarks, RandomlyChosenFromBarksArrayId, SpecificBarkId };

  BarkMode Mode = BarkMode::RandomlyChosenFromCharacterBarks;
  Text Id;  // The id of a list of barks, or of one bark.
  bool IsDurationOverridden = false;
  float OverriddenDuration = -1;  // Seconds; negative: until it is hidden.
};

}  // namespace Tessarin
