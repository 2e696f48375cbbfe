#pragma once
#include <cstdlib>

namespace Tessarin {

// How much a run plays is set in its environment; scripts/playthroughs lists the variables.
inline int readNumber(const char* variable, int usual) {
  const char* text = std::getenv(variable);
  return text ? std::atoi(text) : usual;
}

}  // namespace Tessarin
