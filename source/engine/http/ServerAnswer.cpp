/*
 * Turns an answer into the HTTP/1.1 bytes for the wire; a raw text goes out unchanged instead,
 * without an added Content-Length.
 */
#include "engine/http/ServerAnswer.h"

#include <fmt/format.h>

namespace engine {

std::string answerBytes(const ServerAnswer& answer) {
  if (answer.raw) return *answer.raw;
  std::string bytes =
      fmt::format("HTTP/1.1 {} \r\nContent-Length: {}\r\n", answer.status, answer.body.size());
  for (const auto& [name, value] : answer.headers) bytes += fmt::format("{}: {}\r\n", name, value);
  return bytes + "\r\n" + answer.body;
}

}  // namespace engine
