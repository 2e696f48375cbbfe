#pragma once

namespace engine {

// Returns a new random identifier in its usual form, "f81d4fae-7dec-41d0-a765-00a0c91e6bf6".
std::string newGuid();

// Whether a text has that form; capital letters are accepted.
[[nodiscard]] bool isGuid(std::string_view text);

}  // namespace engine
