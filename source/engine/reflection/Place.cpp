/*
 * Builds the messages of reading errors and throws them. failInside() joins a place to an inner
 * message and leaves the line and the throw to failAt().
 */
#include "engine/reflection/Place.h"

namespace reflect {

void failAt(const Place* place, const std::string& what, std::uint32_t line) {
  std::string message = place ? place->text() + ": " + what : what;
  if (line > 0) message += " (line " + std::to_string(line) + ")";
  throw engine::FormatError(message);
}

void failInside(const std::string& place, const std::string& message, std::uint32_t line) {
  // The inner line is closer to the error, so 0 keeps failAt() from adding a second one.
  const bool hasLine = message.ends_with(')') && message.find("(line ") != std::string::npos;
  // "/a" and "/b: wrong" join to "/a/b: wrong".
  const char* joint = place.empty() || message.starts_with('/') ? "" : ": ";
  failAt(nullptr, place + joint + message, hasLine ? 0 : line);
}

}  // namespace reflect
