#pragma once

// Repairs bytes from outside that claim to be UTF-8.
namespace engine {

bool isUtf8(std::string_view bytes);
std::string mendedUtf8(std::string_view bytes);  // U+FFFD replaces each sequence that is no UTF-8.

}  // namespace engine
