#pragma once

namespace engine {

// A new random identifier in its usual text form, "f81d4fae-7dec-41d0-a765-00a0c91e6bf6".
std::string newGuid();

// Whether a text has that form; capital letters are accepted.
[[nodiscard]] bool isGuid(std::string_view text);

}  // namespace engine
