#pragma once

namespace engine {

// Digests as raw bytes: 32 for SHA-256, 20 for SHA-1. Use SHA-1 only for protocols that prescribe it; it is
// not secure any more.
std::string sha256(std::string_view bytes);
std::string sha1(std::string_view bytes);

}  // namespace engine
