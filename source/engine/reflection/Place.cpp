#include "engine/reflection/Place.h"

namespace reflect {

void failAt(const Place* place, const std::string& what, std::uint32_t line) {
  std::string message = place ? place->text() + ": " + what : what;
  if (line > 0) message += " (line " + std::to_string(line) + ")";
  throw engine::FormatError(message);
}

}  // namespace reflect
