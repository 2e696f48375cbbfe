#pragma once
#include <cstdlib>

namespace Tessarin {

// Returns a number from the environment, which sets how much a run plays. scripts/playthroughs lists the
// variables.
inline int readNumber(const char* variable, int usual) {
  const char* text = std::getenv(variable);
  return text ? std::atoi(text) : usual;
}

}  // namespace Tessarin
